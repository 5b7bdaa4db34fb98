import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig, type Plugin } from 'vite';
import app from '../vite.config.ts';

const name = String(process.env.REFERENCE);
const file = fileURLToPath(new URL(`references/${name}.html`, import.meta.url));
const page = readFileSync(new URL('references/page.html', import.meta.url), 'utf8');

/** All references have the same page; only its script differs. */
const referencePage: Plugin = {
  name: 'reference-page',
  resolveId: (id) => (id === file ? id : undefined),
  load: (id) => (id === file ? page.replaceAll('%REFERENCE%', name) : undefined),
};

/**
 * One of the pages that the app is measured against, built as the app is and laid beside it. Each is built by itself:
 * what it shared with the others would lie in files of its own, and take longer to load.
 */
export default defineConfig({
  plugins: [react(), tailwindcss(), referencePage],
  define: app.define,
  json: app.json,
  publicDir: false,
  build: {
    ...app.build,
    emptyOutDir: false,
    rolldownOptions: {
      input: file,
      output: { codeSplitting: false },
    },
  },
});
