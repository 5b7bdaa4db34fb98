// Everything that a change must pass: lint, types, unit tests, and journeys through the built app.
import { installBrowser, installPackages, run } from './install.mjs';

installPackages();
installBrowser();

const steps = {
  lint: ['biome', 'check', '--error-on-warnings', '.'],
  types: ['tsc', '--noEmit'],
  'unit tests': ['vitest', 'run'],
  build: ['vite', 'build', '--logLevel', 'warn'],
  journeys: ['playwright', 'test'],
};

for (const [name, [tool, ...args]] of Object.entries(steps)) {
  const started = Date.now();
  console.log(`\n── ${name}`);
  const status = run('npx', ['--no-install', tool, ...args], { shell: process.platform === 'win32' });
  if (status !== 0) {
    console.error(`\n${name} failed.`);
    process.exit(status);
  }
  console.log(`   ${name}: ${((Date.now() - started) / 1000).toFixed(1)} s`);
}
