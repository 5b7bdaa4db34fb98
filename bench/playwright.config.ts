import { defineConfig } from '@playwright/test';
import journeys from '../playwright.config';

const PORT = Number(process.env.PORT ?? 4190);

/** One measure after the other, on the phone of the journeys, with a map that is really drawn. */
export default defineConfig({
  testDir: '.',
  testMatch: '*.bench.ts',
  workers: 1,
  timeout: 600_000,
  expect: { timeout: 60_000 },
  reporter: './table.ts',
  outputDir: '../test-results',
  use: {
    ...journeys.use,
    baseURL: `http://localhost:${PORT}`,
    locale: 'ar-JO',
    launchOptions: {
      ...journeys.use?.launchOptions,
      args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
    },
  },
  webServer: {
    command: `npx --no-install vite preview --outDir node_modules/.bench --port ${PORT} --strictPort`,
    cwd: '..',
    url: `http://localhost:${PORT}`,
  },
});
