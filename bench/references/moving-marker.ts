/*
 * Moves a car marker and the camera over a map with the app's street style, using the library
 * directly, as the yardstick for the app's own trip view. Positions come from the browser's
 * geolocation, and `glideTo` turns each into a short animation. Watching starts once the map is
 * idle, so its first drawing stays out of the measurement.
 */
import 'maplibre-gl/dist/maplibre-gl.css';
import { Map as Engine, Marker, setWorkerUrl } from 'maplibre-gl';
import workerUrl from 'maplibre-gl/dist/maplibre-gl-worker.mjs?worker&url';
import carPicture from '../../assets/images/gps.svg';
import rules from '../../assets/map_style/light_map.json';
import { streetStyle } from '../../src/core/map/street-style';
import { frame } from './frame';

/** One step of the car, as the app draws it: the marker in each frame, the camera ten times a second. */
const GLIDE = 800;
const CAMERA_EVERY = 100;

setWorkerUrl(workerUrl);
const container = frame();
container.style.height = '100vh';
const style = JSON.stringify(streetStyle(rules, { language: 'ar', traffic: false }));
const map = new Engine({
  container,
  // The library's own way to its squares.
  style: JSON.parse(style.replaceAll('steady://', '')),
  center: [35.9106, 31.9539],
  zoom: 16,
  pitch: 50,
  fadeDuration: 0,
  attributionControl: false,
});
const car = document.createElement('img');
car.src = carPicture;
car.width = 52;
const marker = new Marker({ element: car, rotationAlignment: 'map' }).setLngLat(map.getCenter()).addTo(map);

let step = 0;
function glideTo(longitude: number, latitude: number, bearing: number): void {
  // A new position ends the glide under way. The next one starts from where the marker is now, so
  // the car doesn't jump.
  cancelAnimationFrame(step);
  const from = marker.getLngLat();
  const start = performance.now();
  let followed = Number.NEGATIVE_INFINITY;
  const draw = () => {
    const now = performance.now();
    // After 200 of 800 ms `part` is 0.25, a quarter of the way; the cap keeps a late frame from
    // overshooting.
    const part = Math.min(1, (now - start) / GLIDE);
    const at: [number, number] = [from.lng + (longitude - from.lng) * part, from.lat + (latitude - from.lat) * part];
    marker.setLngLat(at);
    // The first frame moves the camera since `followed` starts at minus infinity, and the last one
    // does so whatever the interval, so the camera ends on the car.
    if (part === 1 || now - followed >= CAMERA_EVERY) {
      followed = now;
      map.jumpTo({ center: at, bearing });
    }
    if (part < 1) step = requestAnimationFrame(draw);
  };
  step = requestAnimationFrame(draw);
}

map.once('idle', () => {
  navigator.geolocation.watchPosition(
    ({ coords: { longitude, latitude, heading } }) => glideTo(longitude, latitude, heading ?? 0),
    null,
    { enableHighAccuracy: true },
  );
  document.body.setAttribute('data-ready', '');
});
