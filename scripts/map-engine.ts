import { fileURLToPath } from 'node:url';
import { type Plugin, type Rolldown, transformWithOxc } from 'vite';

const SOURCES = fileURLToPath(new URL('../node_modules/maplibre-gl/src/', import.meta.url));
const WORKER = '\0map-engine-worker';

/**
 * Builds the map's engine from its sources. As published, the engine and its worker are two files that hold the same
 * code twice; built together they share it, and a phone loads a fifth less before its first map.
 */
export function mapEngine(): Plugin {
  return {
    name: 'map-engine',
    apply: 'build',
    enforce: 'pre',
    resolveId(id) {
      if (id === 'maplibre-gl') return `${SOURCES}index.ts`;
      return id === 'maplibre-gl/dist/maplibre-gl-worker.mjs?worker&url' ? WORKER : undefined;
    },
    load(id) {
      if (id !== WORKER) return undefined;
      const file = this.emitFile({ type: 'chunk', id: `${SOURCES}source/worker.ts`, name: 'map-worker' });
      return `export default import.meta.ROLLUP_FILE_URL_${file};`;
    },
    // Its sources declare fields that the constructors above them have filled already.
    transform(code, id) {
      if (!id.startsWith(SOURCES)) return undefined;
      return transformWithOxc(code, id, {
        typescript: { removeClassFieldsWithoutInitializer: true },
        assumptions: { setPublicClassFields: true },
      });
    },
    generateBundle(_options, bundle) {
      const chunks = Object.values(bundle).filter((file): file is Rolldown.OutputChunk => file.type === 'chunk');
      const worker = chunks.find(({ name }) => name === 'map-worker');
      const shared = chunks.filter(({ fileName }) => worker?.imports.includes(fileName));
      const foreign = [worker, ...shared]
        .flatMap((chunk) => chunk?.moduleIds ?? [])
        .find((id) => id.includes('/src/') && !id.includes('node_modules'));
      if (!worker || foreign) this.error(`The map's worker would run code of the app: ${foreign}`);
    },
  };
}
