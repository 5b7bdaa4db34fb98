/*
 * Gives the app its service worker in two ways. The development server rewrites the request so
 * that Vite serves the TypeScript source, while a build compiles that source separately into a
 * single script. Compiled in is a copy of the finished page, the list of asset paths and a version
 * made from both, which is why it runs after the other plugins have settled the bundle.
 */
import { createHash } from 'node:crypto';
import { build, type Plugin, type Rolldown } from 'vite';

const ENTRY = 'src/native/worker/service-worker.ts';

/** The service worker at "/sw.js", in development and in the build, where it knows the app's files. */
export function serviceWorker(): Plugin {
  return {
    name: 'service-worker',
    configureServer(server) {
      server.middlewares.use((request, _response, next) => {
        if (request.url === '/sw.js') request.url = `/${ENTRY}`;
        next();
      });
    },
    generateBundle: {
      order: 'post',
      async handler(_options, bundle) {
        const html = bundle['index.html'];
        if (html?.type !== 'asset') this.error('The build has no index.html');
        const page = String(html.source);
        const files = Object.keys(bundle)
          .filter((file) => file.startsWith('assets/') && !file.endsWith('.map'))
          .map((file) => `/${file}`);
        // Depends only on the asset paths and the page: the same build output gives the same 12
        // hex digits, and a renamed asset gives new ones.
        const version = createHash('sha256')
          .update(files.join() + page)
          .digest('hex')
          .slice(0, 12);
        this.emitFile({ type: 'asset', fileName: 'sw.js', source: await buildWorker({ version, files, page }) });
      },
    },
  };
}

async function buildWorker(copy: { version: string; files: string[]; page: string }): Promise<string> {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    define: { __OFFLINE_COPY__: JSON.stringify(copy) },
    build: { write: false, target: 'es2022', rolldownOptions: { input: ENTRY, output: { format: 'iife' } } },
  });
  // Vite returns one result or an array of them; flattening a one-element array around it covers
  // both.
  const { output } = [result].flat()[0] as Rolldown.RolldownOutput;
  return output[0].code;
}
