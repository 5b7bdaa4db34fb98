import { defineConfig } from '@playwright/test';
import { findBrowser } from './scripts/install.mjs';

const PORT = Number(process.env.PORT ?? 4180);

/** Journeys through the built app and the sandbox, as the captain sees them on his phone. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // Only what fails takes so long. A busy machine may need minutes for a whole ride.
  timeout: 180_000,
  expect: { timeout: 20_000 },
  reporter: [['list']],
  use: {
    baseURL: `http://localhost:${PORT}`,
    viewport: { width: 393, height: 852 },
    hasTouch: true,
    isMobile: true,
    timezoneId: 'Asia/Amman',
    geolocation: { latitude: 31.9539, longitude: 35.9106 },
    permissions: ['geolocation'],
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findBrowser() },
  },
  projects: [
    { name: 'arabic', use: { locale: 'ar-JO' } },
    { name: 'english', use: { locale: 'en-US' }, grep: /@both/ },
  ],
  webServer: {
    command: `npx --no-install vite preview --port ${PORT} --strictPort`,
    url: `http://localhost:${PORT}`,
    reuseExistingServer: !process.env.CI,
  },
});
