import { gzipSync } from 'node:zlib';
import type { Plugin, Rolldown } from 'vite';

const LIMIT = 100;

/** What a phone has loaded when the sign-in page can be used. */
const PAGES = ['src/main.tsx', 'system-initialization-screen.tsx', 'auth-module.ts', 'sign-in-screen.tsx'];

/** Prints the compressed JavaScript before the sign-in page can be used, and fails the build above the limit. */
export function startWeight(): Plugin {
  return {
    name: 'start-weight',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const chunks = Object.values(bundle).filter((file): file is Rolldown.OutputChunk => file.type === 'chunk');
        const loaded = new Set<Rolldown.OutputChunk>();
        const load = (chunk: Rolldown.OutputChunk | undefined): void => {
          if (!chunk || loaded.has(chunk)) return;
          loaded.add(chunk);
          for (const name of chunk.imports) load(chunks.find(({ fileName }) => fileName === name));
        };
        for (const page of PAGES) {
          const chunk = chunks.find(({ moduleIds }) => moduleIds.some((id) => id.endsWith(page)));
          if (!chunk) this.error(`No chunk holds ${page}`);
          load(chunk);
        }
        const size = [...loaded].reduce((sum, { code }) => sum + gzipSync(code).length, 0) / 1024;
        const figure = `JavaScript before the sign-in page can be used: ${size.toFixed(1)} KB compressed (limit ${LIMIT})`;
        if (size > LIMIT) this.error(figure);
        console.log(figure);
      },
    },
  };
}
