import 'maplibre-gl/dist/maplibre-gl.css';
import { Map as Engine, setWorkerUrl } from 'maplibre-gl';
import workerUrl from 'maplibre-gl/dist/maplibre-gl-worker.mjs?worker&url';
import { frame } from './frame';

/** The map library and nothing else. The source makes it fetch its worker, as any map does. */
setWorkerUrl(workerUrl);
const container = frame();
container.style.height = '100vh';
new Engine({
  container,
  style: {
    version: 8,
    sources: { spot: { type: 'geojson', data: { type: 'Point', coordinates: [35.9106, 31.9539] } } },
    layers: [{ id: 'spot', type: 'circle', source: 'spot' }],
  },
}).once('idle', () => document.body.setAttribute('data-ready', ''));
