import { type GeoPoint, turnShortWay } from './geometry';

/** Where the car is drawn. The bearing goes on past 360, so that the next turn is the short one. */
export interface DrawnCar {
  position: GeoPoint;
  bearing: number;
}

export interface SmoothCarOptions {
  /** How long the way from one fix to the next takes. */
  milliseconds: number;
  /** Steady without it. */
  ease?: (part: number) => number;
  /** In every frame of the way: move what stands on the map. */
  onMove(car: DrawnCar): void;
  /** For the camera, which costs a drawing of the whole map: ten times a second at most, and at the end. */
  onFollow(car: DrawnCar): void;
}

/** Starts and ends gently. */
export const easeInOut = (part: number): number => part * part * (3 - 2 * part);

const FOLLOW_EVERY = 100;

/** Glides from fix to fix instead of jumping. While nobody looks it goes along without drawing anything. */
export class SmoothCar {
  private from: DrawnCar;
  private to: DrawnCar;
  private started = 0;
  private followed = Number.NEGATIVE_INFINITY;
  private frame = 0;
  private resting = false;
  /** The car as it is drawn now. */
  drawn: DrawnCar;

  constructor(
    start: GeoPoint,
    private readonly options: SmoothCarOptions,
  ) {
    this.drawn = { position: start, bearing: 0 };
    this.from = this.drawn;
    this.to = this.drawn;
  }

  /** A new fix: the car sets out from where it is drawn now, turning the short way. */
  driveTo(position: GeoPoint, bearing = this.drawn.bearing): void {
    this.from = this.drawn;
    this.to = { position, bearing: turnShortWay(this.drawn.bearing, bearing) };
    this.started = performance.now();
    if (this.resting) this.drawn = this.to;
    else if (!this.frame) this.frame = requestAnimationFrame(this.step);
  }

  /** Puts the car somewhere at once. */
  jumpTo(position: GeoPoint, bearing = this.drawn.bearing): void {
    this.to = { position, bearing: turnShortWay(this.drawn.bearing, bearing) };
    this.arrive();
  }

  /** Call it with true while the map can't be seen; afterwards the car stands at its latest fix. */
  rest(resting: boolean): void {
    if (resting === this.resting) return;
    this.resting = resting;
    this.arrive();
  }

  close(): void {
    this.resting = true;
    cancelAnimationFrame(this.frame);
  }

  private arrive(): void {
    cancelAnimationFrame(this.frame);
    this.frame = 0;
    this.drawn = this.to;
    if (!this.resting) this.tell(true);
  }

  private readonly step = (): void => {
    const part = Math.min(1, (performance.now() - this.started) / this.options.milliseconds);
    if (part === 1) {
      this.arrive();
      return;
    }
    const done = this.options.ease?.(part) ?? part;
    const between = (from: number, to: number) => from + (to - from) * done;
    const { from, to } = this;
    this.drawn = {
      position: {
        latitude: between(from.position.latitude, to.position.latitude),
        longitude: between(from.position.longitude, to.position.longitude),
      },
      bearing: between(from.bearing, to.bearing),
    };
    this.frame = requestAnimationFrame(this.step);
    this.tell(false);
  };

  private tell(atEnd: boolean): void {
    this.options.onMove(this.drawn);
    const now = performance.now();
    if (!atEnd && now - this.followed < FOLLOW_EVERY) return;
    this.followed = now;
    this.options.onFollow(this.drawn);
  }
}
