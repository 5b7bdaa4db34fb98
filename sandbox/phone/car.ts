import { bearingBetween, distanceBetween, type GeoPoint } from '../../src/core/map/geometry.ts';
import { CENTRE } from '../city/plane.ts';

/** One position as a phone in the car tells it. */
export interface Fix extends GeoPoint {
  /** Metres a second. */
  speed: number;
  /** Degrees clockwise from north; a standing phone has none. */
  heading: number | null;
}

/** Where the car goes, and how. */
export interface Errand {
  /** The car plans its way anew when it gets another one. */
  name: string;
  /** The streets from where it is; nothing to stand. */
  way?: (from: GeoPoint) => readonly GeoPoint[];
  /** Metres a second. */
  speed: number;
  /** How much faster than real its time runs. */
  haste: number;
  /** Sets out again at the end. */
  isEndless?: boolean;
}

/** A point for every metre, so that a fix can lie anywhere on the way. */
function fine(way: readonly GeoPoint[]): GeoPoint[] {
  return way.flatMap((to, index) => {
    const from = way[index - 1];
    if (!from) return [to];
    const steps = Math.ceil(distanceBetween(from, to));
    return Array.from({ length: steps }, (_, step) => {
      const part = (step + 1) / steps;
      return {
        latitude: from.latitude + (to.latitude - from.latitude) * part,
        longitude: from.longitude + (to.longitude - from.longitude) * part,
      };
    });
  });
}

/** One fix for each second. The car slows down in the bends, so that the line from fix to fix stays on the street. */
export function fixesAlong(way: readonly GeoPoint[], { speed, haste }: Pick<Errand, 'speed' | 'haste'>): Fix[] {
  const points = fine(way);
  const fixes: Fix[] = [];
  let last = points[0];
  let before = last;
  let driven = 0;
  const stop = (from: GeoPoint, to: GeoPoint) =>
    fixes.push({ ...to, speed: driven / haste, heading: bearingBetween(from, to) });
  for (const point of points) {
    if (!last || !before) break;
    const step = distanceBetween(before, point);
    const detour = driven + step - distanceBetween(last, point);
    if (driven + step > speed * haste || detour > 3) {
      stop(last, before);
      last = before;
      driven = 0;
    }
    driven += step;
    before = point;
  }
  if (last && before && driven > 0) stop(last, before);
  return fixes;
}

/** The captain's car. It stands in the centre until it has something to do. */
export class Car {
  private at: GeoPoint = CENTRE;
  private errand?: string;
  private ahead: Fix[] = [];

  /** Where it is a second later. */
  drive(errand: Errand): Fix {
    if (errand.name !== this.errand || (errand.isEndless && this.ahead.length === 0)) {
      this.errand = errand.name;
      this.ahead = errand.way ? fixesAlong(errand.way(this.at), errand) : [];
    }
    const { latitude, longitude } = this.at;
    const fix = this.ahead.shift() ?? { latitude, longitude, speed: 0, heading: null };
    this.at = fix;
    return fix;
  }
}
