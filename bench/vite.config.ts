import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import app from '../vite.config.ts';

/**
 * One of the pages that the app is measured against, built as the app is and laid beside it. Each is built by itself:
 * what it shared with the others would lie in files of its own, and take longer to load.
 */
export default defineConfig({
  plugins: [react(), tailwindcss()],
  define: app.define,
  json: app.json,
  publicDir: false,
  build: {
    ...app.build,
    emptyOutDir: false,
    rolldownOptions: {
      input: `bench/references/${process.env.REFERENCE}.html`,
      output: { codeSplitting: false },
    },
  },
});
