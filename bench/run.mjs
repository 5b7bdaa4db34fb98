// Builds the app and the references beside it, then measures both in a real browser and prints the table.
import { join } from 'node:path';
import { installBrowser, installPackages, root, run } from '../scripts/install.mjs';

installPackages();
installBrowser();

const folder = join(root, 'node_modules', '.bench');
const vite = (...args) => ['--no-install', 'vite', 'build', '--logLevel', 'warn', '--outDir', folder, ...args];
const references = ['empty', 'map-library', 'alert', 'moving-marker'];
const steps = [
  [vite('--emptyOutDir')],
  ...references.map((REFERENCE) => [vite('--config', 'bench/vite.config.ts'), { REFERENCE }]),
  [['--no-install', 'playwright', 'test', '--config', 'bench/playwright.config.ts', ...process.argv.slice(2)]],
];
for (const [step, settings] of steps) {
  const status = run('npx', step, { shell: process.platform === 'win32', env: { ...process.env, ...settings } });
  if (status !== 0) process.exit(status);
}
