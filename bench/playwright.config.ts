import { defineConfig } from '@playwright/test';
import { findBrowser } from '../scripts/install.mjs';

const PORT = Number(process.env.PORT ?? 4190);

/** One measure after the other, on a phone's screen, with a map that is really drawn. */
export default defineConfig({
  testDir: '.',
  testMatch: '*.bench.ts',
  workers: 1,
  timeout: 600_000,
  expect: { timeout: 60_000 },
  reporter: './table.ts',
  outputDir: '../test-results',
  use: {
    baseURL: `http://localhost:${PORT}`,
    viewport: { width: 393, height: 852 },
    hasTouch: true,
    isMobile: true,
    locale: 'ar-JO',
    timezoneId: 'Asia/Amman',
    geolocation: { latitude: 31.9539, longitude: 35.9106 },
    permissions: ['geolocation'],
    launchOptions: {
      executablePath: findBrowser(),
      args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
    },
  },
  webServer: {
    command: `npx --no-install vite preview --outDir node_modules/.bench --port ${PORT} --strictPort`,
    cwd: '..',
    url: `http://localhost:${PORT}`,
  },
});
