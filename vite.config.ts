import { readFileSync } from 'node:fs';
import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';
import { sandbox } from './sandbox/index.ts';
import { mapEngine } from './scripts/map-engine.ts';
import { serviceWorker } from './scripts/service-worker.ts';
import { startWeight } from './scripts/start-weight.ts';

const { version } = JSON.parse(readFileSync(new URL('package.json', import.meta.url), 'utf8'));

// Tests see the clock of the captains' country.
if (process.env.VITEST) process.env.TZ = 'Asia/Amman';

export default defineConfig({
  // A missing file is answered with 404, never with the page: the offline copy would keep that page as a script.
  appType: 'mpa',
  plugins: [react(), tailwindcss(), mapEngine(), sandbox(), startWeight(), serviceWorker()],
  define: {
    __APP_VERSION__: JSON.stringify(version),
    __APP_BUILD__: JSON.stringify(process.env.APP_BUILD ?? '1'),
  },
  build: {
    // Preloading would put a list of all later files into the first one. The worker fetches them beforehand anyway.
    modulePreload: false,
    target: 'es2022',
    assetsInlineLimit: 1024,
    // The map's engine is one large file, loaded late.
    chunkSizeWarningLimit: 700,
  },
  json: { stringify: true },
  test: {
    // Starting a document takes longer than most tests; those that need one say so in their first line.
    environment: 'node',
    include: ['src/**/*.test.{ts,tsx}', 'sandbox/**/*.test.ts'],
    setupFiles: ['src/test-setup.ts'],
    testTimeout: 30_000,
  },
});
