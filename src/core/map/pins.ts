import type { Map as Engine } from 'maplibre-gl';
import { pairOf } from './drawings';
import type { GeoPoint } from './geometry';

interface Pin {
  element: HTMLElement;
  position: GeoPoint;
  rotation: number;
  flat: boolean;
  shown: boolean;
  /** As they were written last: whatever is written again makes the browser work. */
  place?: string;
  turn?: string;
}

/** How far outside the map a marker may stand and still be seen, in pixels. */
const MARGIN = 120;

/** Holds the markers' page elements on their places, in the very frame in which the map is drawn. */
export class Pins {
  /** Where the elements belong. Inside the engine's own box, so that a gesture may begin on a marker. */
  readonly layer = document.createElement('div');
  private readonly pins = new Map<string, Pin>();
  private engine?: Engine;
  /** Kept, since asking the page for it between two moves makes it lay itself out anew. */
  private size = { width: 0, height: 0 };

  constructor() {
    this.layer.className = 'pointer-events-none absolute inset-0 overflow-hidden';
  }

  attach(engine: Engine): void {
    this.engine = engine;
    engine.getCanvasContainer().append(this.layer);
    const measure = () => {
      const { clientWidth, clientHeight } = engine.getCanvas();
      this.size = { width: clientWidth, height: clientHeight };
    };
    measure();
    engine.on('resize', measure);
    engine.on('render', () => this.place(this.pins.values()));
  }

  /** The engine is gone; whoever still moves a marker moves nothing. */
  detach(): void {
    this.engine = undefined;
  }

  add(id: string, element: HTMLElement, flat: boolean): () => void {
    this.pins.set(id, { element, flat, position: { latitude: 0, longitude: 0 }, rotation: 0, shown: true });
    return () => {
      this.pins.delete(id);
    };
  }

  move(id: string, position: GeoPoint, rotation?: number): void {
    const pin = this.pins.get(id);
    if (!pin) return;
    pin.position = position;
    pin.rotation = rotation ?? pin.rotation;
    this.place([pin]);
  }

  private place(pins: Iterable<Pin>): void {
    if (!this.engine) return;
    const { width, height } = this.size;
    const bearing = this.engine.getBearing();
    for (const pin of pins) {
      const { x, y } = this.engine.project(pairOf(pin.position));
      const shown = x > -MARGIN && x < width + MARGIN && y > -MARGIN && y < height + MARGIN;
      const { style } = pin.element;
      if (shown !== pin.shown) style.visibility = shown ? '' : 'hidden';
      pin.shown = shown;
      if (!shown) continue;
      const place = `translate(${sharp(x)}px,${sharp(y)}px)`;
      if (place !== pin.place) style.transform = place;
      pin.place = place;
      const turn = `${Math.round(pin.rotation - (pin.flat ? bearing : 0))}deg`;
      if (turn !== pin.turn) style.setProperty('--turn', turn);
      pin.turn = turn;
    }
  }
}

/** On a pixel of the screen: between two of them a picture is blurred, and each frame would be drawn anew. */
const sharp = (value: number): number => Math.round(value * devicePixelRatio) / devicePixelRatio;
