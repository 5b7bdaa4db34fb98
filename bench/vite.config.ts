import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import app from '../vite.config.ts';

/** The pages that the app is measured against, built as the app is and laid beside it. */
export default defineConfig({
  plugins: [react(), tailwindcss()],
  define: app.define,
  json: app.json,
  publicDir: false,
  build: {
    ...app.build,
    emptyOutDir: false,
    rolldownOptions: {
      input: ['empty', 'map-library', 'alert', 'moving-marker'].map((page) => `bench/references/${page}.html`),
    },
  },
});
