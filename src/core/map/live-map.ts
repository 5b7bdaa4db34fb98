import {
  addProtocol,
  type CameraOptions,
  Map as Engine,
  type GeoJSONSource,
  LngLat,
  type StyleSpecification,
  setWorkerUrl,
} from 'maplibre-gl';
import workerUrl from 'maplibre-gl/dist/maplibre-gl-worker.mjs?worker&url';
import { logger } from '../platform/logger';
import { collect, type Drawings, pairOf, withDrawings } from './drawings';
import { boundsOf, clamp, type GeoBounds, type GeoPoint } from './geometry';
import type { MapCamera, MapController, MapPadding, MapViewProps } from './map-types';
import { Pins } from './pins';
import { STEADY } from './steady';
import { loadTile } from './tile-loader';

setWorkerUrl(workerUrl);
addProtocol(STEADY, loadTile);

/** The engine's tiles have 512 pixels, so its levels are one lower than everybody else's. */
const LEVEL = 1;

export interface LiveMapOptions extends Pick<MapViewProps, 'initial' | 'limits' | 'zoomLimits' | 'still'> {
  ground: StyleSpecification;
}

export type LiveMapEvents = Pick<MapViewProps, 'onTap' | 'onMove' | 'onGestureStart' | 'onRest'>;

const engineCamera = ({ target, zoom, bearing, tilt }: Partial<MapCamera>): CameraOptions => ({
  ...(target && { center: pairOf(target) }),
  ...(zoom !== undefined && { zoom: zoom - LEVEL }),
  ...(bearing !== undefined && { bearing }),
  ...(tilt !== undefined && { pitch: tilt }),
});

/**
 * One map and what is drawn on it. It remembers everything that it was told, because the engine under it can be lost:
 * browsers take the oldest of many maps its drawing context and never give it back. While the map rests, nothing
 * reaches the engine; what was said meanwhile is done when it wakes.
 */
export class LiveMap implements MapController {
  readonly pins = new Pins();
  camera: MapCamera;
  private engine?: Engine;
  private ground: StyleSpecification;
  private drawings: Drawings = { lines: [], areas: [], circles: [] };
  private padding: MapPadding = {};
  private resting = false;
  private lost = false;
  private byGesture = false;

  constructor(
    private readonly box: HTMLElement,
    private readonly options: LiveMapOptions,
    private readonly events: () => LiveMapEvents,
  ) {
    this.camera = { bearing: 0, tilt: 0, ...options.initial };
    this.ground = options.ground;
    this.build();
  }

  private build(): void {
    const { limits, zoomLimits: [least, most] = [1, 21], still } = this.options;
    const engine = new Engine({
      container: this.box,
      style: withDrawings(this.ground, this.drawings),
      ...engineCamera(this.camera),
      minZoom: least - LEVEL,
      maxZoom: most - LEVEL,
      maxPitch: 60,
      interactive: !still,
      attributionControl: false,
      fadeDuration: 0,
      // A car seldom comes back to the streets behind it, and what is kept of them fills the phone.
      maxTileCacheZoomLevels: 1,
      // Sharper than this costs a mid-range phone more than the eye gains.
      pixelRatio: Math.min(devicePixelRatio, 2),
      transformConstrain: limits ? withinLimits(limits, [least - LEVEL, most - LEVEL]) : null,
    });
    this.engine = engine;
    this.lost = false;
    engine.setPadding({ top: 0, bottom: 0, left: 0, right: 0, ...this.padding });
    this.pins.attach(engine);
    this.listen(engine);
  }

  private listen(engine: Engine): void {
    engine.on('movestart', ({ originalEvent }) => {
      if (!originalEvent || this.byGesture) return;
      this.byGesture = true;
      this.events().onGestureStart?.();
    });
    engine.on('move', () => {
      const { lat, lng } = engine.getCenter();
      this.camera = {
        target: { latitude: lat, longitude: lng },
        zoom: engine.getZoom() + LEVEL,
        bearing: engine.getBearing(),
        tilt: engine.getPitch(),
      };
      this.events().onMove?.(this.camera);
    });
    engine.on('moveend', () => {
      const { byGesture } = this;
      this.byGesture = false;
      this.events().onRest?.(byGesture);
    });
    engine.on('click', ({ lngLat, originalEvent: { target } }) => {
      const isMarker = target instanceof Node && this.pins.layer.contains(target);
      if (!isMarker) this.events().onTap?.({ latitude: lngLat.lat, longitude: lngLat.lng });
    });
    engine.on('error', ({ error }) => logger.error('The map failed: ', error.message));
    engine.on('webglcontextlost', () => {
      this.lost = true;
      // Not while a page lies above: two maps would keep taking each other's context.
      setTimeout(() => !this.resting && this.restore());
    });
  }

  private restore(): void {
    if (!this.lost || !this.engine) return;
    this.engine.remove();
    this.build();
  }

  /** The engine, unless it can't or shouldn't draw. */
  private get active(): Engine | undefined {
    return this.resting || this.lost ? undefined : this.engine;
  }

  rest(resting: boolean): void {
    if (resting === this.resting) return;
    if (resting) this.engine?.stop();
    this.resting = resting;
    if (resting) return;
    if (this.lost) this.restore();
    else {
      this.active?.setStyle(withDrawings(this.ground, this.drawings));
      this.pad(this.padding);
      this.move(this.camera);
    }
  }

  showGround(ground: StyleSpecification): void {
    if (ground === this.ground) return;
    this.ground = ground;
    this.active?.setStyle(withDrawings(ground, this.drawings));
  }

  draw(drawings: Drawings): void {
    const before = this.drawings;
    this.drawings = drawings;
    const { active } = this;
    if (!active) return;
    const all = collect(drawings);
    const show = (collections: Partial<typeof all>) => {
      for (const [id, data] of Object.entries(collections)) active.getSource<GeoJSONSource>(id)?.setData(data);
    };
    // The style that is still loading was given the drawings of before.
    if (!active.getSource('lines')) {
      active.once('styledata', () => this.drawings === drawings && show(all));
      return;
    }
    // A route is shortened at every position, while the ground beneath it stays.
    const { lines, ...ground } = all;
    if (drawings.lines !== before.lines) show({ lines });
    if (drawings.areas !== before.areas || drawings.circles !== before.circles) show(ground);
  }

  pad(padding: MapPadding): void {
    this.padding = padding;
    this.active?.setPadding({ top: 0, bottom: 0, left: 0, right: 0, ...padding });
  }

  move(camera: Partial<MapCamera>): void {
    this.camera = { ...this.camera, ...camera };
    this.active?.jumpTo(engineCamera(camera));
    // Else the streets follow one frame behind the markers.
    this.active?.redraw();
  }

  animate(camera: Partial<MapCamera>, milliseconds = 500): void {
    if (this.active) this.active.easeTo({ ...engineCamera(camera), duration: milliseconds });
    else this.move(camera);
  }

  fit(points: readonly GeoPoint[], padding = 48): void {
    const bounds = boundsOf(points);
    if (!bounds || !this.engine) return;
    const { clientWidth, clientHeight } = this.box;
    const { top = 0, bottom = 0 } = this.padding;
    // With more padding than map the engine would do nothing.
    const space = Math.max(0, Math.min(padding, clientWidth * 0.4, (clientHeight - top - bottom) * 0.4));
    const camera = this.engine.cameraForBounds([pairOf(bounds.southWest), pairOf(bounds.northEast)], {
      padding: space,
      bearing: 0,
      pitch: 0,
      maxZoom: Math.min(17, this.options.zoomLimits?.[1] ?? 17) - LEVEL,
    });
    if (!camera?.center || camera.zoom === undefined) return;
    const { lat, lng } = LngLat.convert(camera.center);
    this.animate({ target: { latitude: lat, longitude: lng }, zoom: camera.zoom + LEVEL, bearing: 0, tilt: 0 });
  }

  moveMarker(id: string, position: GeoPoint, rotation?: number): void {
    this.pins.move(id, position, rotation);
  }

  /** What of the earth can be seen. */
  get view(): GeoBounds | undefined {
    const bounds = this.engine?.getBounds();
    if (!bounds) return undefined;
    return {
      southWest: { latitude: bounds.getSouth(), longitude: bounds.getWest() },
      northEast: { latitude: bounds.getNorth(), longitude: bounds.getEast() },
    };
  }

  close(): void {
    this.pins.detach();
    this.engine?.remove();
    this.engine = undefined;
  }
}

/** The engine's own limits hold the whole picture inside; these are about its centre. */
function withinLimits({ southWest, northEast }: GeoBounds, [least, most]: [number, number]) {
  return ({ lng, lat }: LngLat, zoom: number) => ({
    center: new LngLat(
      clamp(lng, southWest.longitude, northEast.longitude),
      clamp(lat, southWest.latitude, northEast.latitude),
    ),
    zoom: clamp(zoom, least, most),
  });
}
