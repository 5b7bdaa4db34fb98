import type { PositionSource } from '../../../../core/location/position-source';
import {
  bearingBetween,
  clamp,
  distanceBetween,
  type GeoPoint,
  normalizePoint,
  pointAhead,
} from '../../../../core/map/geometry';
import type { MapCamera, MapController } from '../../../../core/map/map-types';
import { type DrawnCar, SmoothCar } from '../../../../core/map/smooth-car';

export const CAR = 'car_location';
export const HALO = 'current_location';
/** The middle of Amman, until the phone knows better. */
const AMMAN: GeoPoint = { latitude: 31.9539, longitude: 35.9106 };

const STREET = { tilt: 20, zoom: 17 };
const GLIDE = 600;
const CAMERA_TIME = 500;
/** Metres in front of the car that the camera looks at: what comes matters more than what was. */
const LOOK_AHEAD = 80;
/** Metres between two fixes; less may be the phone's own doubt. */
const MOVEMENT = 3;
/** Metres a second from which the phone's own heading is worth something. */
const HEADING_SPEED = 0.5;
const PAUSE = 5000;
const ZOOM_DELAY = 250;

/** The zoom at which a circle of so many metres fills a phone's width. */
export function calculateZoomForRadius(meters: number, latitude: number): number {
  const scale = (Math.cos((latitude * Math.PI) / 180) * 156_543.033_928_040_62 * 370) / (meters * 2.3);
  return scale > 0 ? clamp(Math.log2(scale), 7, 16.5) : 12;
}

/** The captain's car on the home map, and the camera that follows it until he moves the map himself. */
export class CarTracker {
  private map?: MapController;
  private position: GeoPoint;
  private previous?: GeoPoint;
  private bearing = 0;
  /** From the first real movement on. */
  private isFollowing = false;
  private isTouched = false;
  private isFocused = false;
  private reception = 10;
  private isResting = false;
  private stopWatching?: () => void;
  private pauseTimer?: ReturnType<typeof setTimeout>;
  private zoomTimer?: ReturnType<typeof setTimeout>;
  /** Until then the camera is on its way, and following would tear it off. */
  private arrivesAt = 0;
  private readonly car: SmoothCar;

  constructor(
    private readonly positions: Pick<PositionSource, 'permission' | 'watch' | 'lastKnown'>,
    cached?: GeoPoint,
  ) {
    this.position = cached ? normalizePoint(cached) : AMMAN;
    this.previous = cached && this.position;
    this.car = new SmoothCar(this.position, {
      milliseconds: GLIDE,
      onMove: (car) => this.drawCar(car),
      onFollow: (car) => this.follow(car),
    });
  }

  get start(): Pick<MapCamera, 'target' | 'zoom'> {
    return { target: this.position, zoom: 15 };
  }

  get place(): GeoPoint {
    return this.car.drawn.position;
  }

  attach(map: MapController): void {
    this.map = map;
    this.drawCar(this.car.drawn);
    if (this.positions.lastKnown) map.move(this.viewOf(this.position));
  }

  /** Follows the phone, once it may be asked: a watch without permission would raise the phone's question unexplained. */
  async startGpsTracking(): Promise<void> {
    const isAllowed = (await this.positions.permission()) === 'granted';
    if (!isAllowed || this.isResting || this.stopWatching) return;
    const tell = (fix: { speed?: number; heading?: number } & GeoPoint) => {
      if ((fix.speed ?? 0) > HEADING_SPEED && fix.heading !== undefined && fix.heading >= 0) this.bearing = fix.heading;
      this.applyLocationUpdate(fix);
    };
    this.stopWatching = this.positions.watch(tell, { distanceFilter: 1 });
  }

  applyLocationUpdate(location: GeoPoint, { forceRecenter = false } = {}): void {
    const place = normalizePoint(location);
    const { previous } = this;
    this.previous = place;
    this.position = place;
    if (!previous) {
      this.car.jumpTo(place);
      this.animate({ target: place, bearing: 0, ...STREET });
      return;
    }
    if (forceRecenter) {
      this.endPause();
      this.animate(this.viewOf(place));
    }
    if (distanceBetween(previous, place) > MOVEMENT) {
      this.bearing = bearingBetween(previous, place);
      if (!this.isFollowing && !this.isTouched) this.animate(this.viewOf(place));
      this.isFollowing = true;
    }
    this.car.driveTo(place, this.bearing);
  }

  /** Back to the car. What the phone has told since it was asked is newer than what it answers. */
  recenter(location: GeoPoint): void {
    this.applyLocationUpdate(this.positions.lastKnown ?? location, { forceRecenter: true });
  }

  private viewOf(place: GeoPoint, bearing = this.bearing): Partial<MapCamera> {
    return { target: pointAhead(place, bearing, LOOK_AHEAD), bearing, ...STREET };
  }

  private drawCar({ position }: DrawnCar): void {
    this.map?.moveMarker(HALO, position);
    this.map?.moveMarker(CAR, position);
  }

  private follow({ position, bearing }: DrawnCar): void {
    if (!this.isFollowing || this.isTouched || this.isFocused || performance.now() < this.arrivesAt) return;
    this.map?.move(this.viewOf(position, bearing));
  }

  private animate(camera: Partial<MapCamera>): void {
    if (this.isResting || !this.map) return;
    this.arrivesAt = performance.now() + CAMERA_TIME;
    this.map.animate(camera, CAMERA_TIME);
  }

  // The captain's own moves

  zoomBy(levels: number): void {
    if (!this.map) return;
    this.touch();
    this.animate({ zoom: this.map.camera.zoom + levels });
  }

  /** The streets around, as far as he would drive for a ride. */
  lookAround(): void {
    this.touch();
    this.animate({ target: this.position, tilt: 0, zoom: 14 });
  }

  /** He looks around: the camera waits until the map has been at rest for a while. */
  touch(): void {
    this.isTouched = true;
    clearTimeout(this.pauseTimer);
  }

  rested(): void {
    if (!this.isTouched) return;
    clearTimeout(this.pauseTimer);
    this.pauseTimer = setTimeout(() => this.endPause(), PAUSE);
  }

  private endPause(): void {
    this.isTouched = false;
    clearTimeout(this.pauseTimer);
  }

  // The reception area

  setReceptionDistance(kilometers: number): void {
    const hasChanged = Math.abs(kilometers - this.reception) > 0.01;
    this.reception = kilometers;
    if (!this.isFocused || !hasChanged) return;
    clearTimeout(this.zoomTimer);
    this.zoomTimer = setTimeout(() => this.showReceptionArea(), ZOOM_DELAY);
  }

  /** Shows how far requests may come from, until the reset. */
  focusOnReceptionArea(kilometers: number): void {
    this.isFocused = true;
    this.reception = kilometers;
    this.showReceptionArea();
  }

  private showReceptionArea(): void {
    const { position } = this;
    const zoom = calculateZoomForRadius(this.reception * 1000, position.latitude);
    this.animate({ target: position, bearing: 0, tilt: 0, zoom });
  }

  resetFromReceptionArea(): void {
    this.isFocused = false;
    clearTimeout(this.zoomTimer);
    this.endPause();
    const view = this.isFollowing ? STREET : { tilt: 0, zoom: 15 };
    this.animate({ target: this.position, bearing: this.bearing, ...view });
  }

  /** While nobody sees the map, nothing is asked of the phone or drawn. Afterwards the car stands at its latest fix. */
  rest(isResting: boolean): void {
    this.isResting = isResting;
    if (isResting) {
      this.stopWatching?.();
      this.stopWatching = undefined;
      clearTimeout(this.zoomTimer);
      this.endPause();
    } else void this.startGpsTracking();
    this.car.rest(isResting);
  }

  close(): void {
    this.rest(true);
    this.map = undefined;
    this.car.close();
  }
}
