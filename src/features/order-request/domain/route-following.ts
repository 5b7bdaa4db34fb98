import { bearingBetween, distanceBetween, type GeoPoint, turnShortWay } from '../../../core/map/geometry';

/** A captain this near the route, in metres, is on it. */
const ON_ROUTE = 40;
/** Slower than this, in metres a second, the phone's heading says nothing. */
const SLOW = 0.5;
/** Each fix turns the car this part of the way to its new heading. */
const TURN = 0.4;

export interface Fix {
  point: GeoPoint;
  speed: number;
  /** In degrees, while the phone knows it. */
  heading?: number;
}

export interface Snapped {
  /** Where the car is drawn: on the route when it is near, else where it is. */
  point: GeoPoint;
  bearing: number;
  /** The part of the route before it lies behind the captain. */
  segment: number;
  isOnRoute: boolean;
}

function closestOnSegment(p: GeoPoint, a: GeoPoint, b: GeoPoint): GeoPoint {
  const [x, y] = [b.latitude - a.latitude, b.longitude - a.longitude];
  const length = x * x + y * y;
  if (length === 0) return a;
  const along = ((p.latitude - a.latitude) * x + (p.longitude - a.longitude) * y) / length;
  const part = Math.min(1, Math.max(0, along));
  return { latitude: a.latitude + part * x, longitude: a.longitude + part * y };
}

/** Lays a position on the route. `bearing` is the car's present one, for want of a better. */
export function snapToRoute({ point, speed, heading }: Fix, route: readonly GeoPoint[], bearing: number): Snapped {
  const ownHeading = speed > SLOW ? heading : undefined;
  let best: Snapped = { point, bearing: ownHeading ?? bearing, segment: 0, isOnRoute: false };
  let nearest = Number.POSITIVE_INFINITY;
  for (let segment = 0; segment + 1 < route.length; segment++) {
    const [from, to] = [route[segment], route[segment + 1]] as [GeoPoint, GeoPoint];
    const closest = closestOnSegment(point, from, to);
    const distance = distanceBetween(point, closest);
    if (distance >= nearest) continue;
    nearest = distance;
    const isOnRoute = distance <= ON_ROUTE;
    best = {
      point: isOnRoute ? closest : point,
      bearing: isOnRoute ? bearingBetween(from, to) : (ownHeading ?? bearingBetween(from, to)),
      segment,
      isOnRoute,
    };
  }
  return best;
}

/** Metres along the route from a place on its part `segment` to its end. */
export function metresAhead(route: readonly GeoPoint[], from: GeoPoint, segment: number): number {
  let metres = 0;
  let last = from;
  for (const point of route.slice(segment + 1)) {
    metres += distanceBetween(last, point);
    last = point;
  }
  return metres;
}

/** The heading after one fix: it comes round in a few of them, by the short way. */
export function smoothBearing(current: number, target: number): number {
  const turn = turnShortWay(current, target) - current;
  return (((current + turn * TURN) % 360) + 360) % 360;
}

/** The camera's zoom for a speed in metres a second: the faster, the further ahead one must see. */
export function zoomForSpeed(speed: number): number {
  const kmh = speed * 3.6;
  if (kmh < 5) return 18;
  if (kmh < 30) return 17.5;
  if (kmh < 60) return 17;
  return kmh < 90 ? 16 : 15.5;
}

const ROADS_ARE_LONGER = 1.4;
const POINTS = 15;

/** A gently bowed line that reads as an estimate, not as a road. */
function bowedLine(from: GeoPoint, to: GeoPoint, kilometres: number): GeoPoint[] {
  const bow = Math.min(0.002, kilometres * 0.0001);
  return Array.from({ length: POINTS + 1 }, (_, index) => {
    const part = index / POINTS;
    return {
      latitude: from.latitude + (to.latitude - from.latitude) * part + Math.sin(part * Math.PI) * bow,
      longitude: from.longitude + (to.longitude - from.longitude) * part,
    };
  });
}

function speedAt(hour: number): number {
  if ((hour >= 7 && hour <= 9) || (hour >= 17 && hour <= 19)) return 18;
  if (hour >= 10 && hour <= 16) return 35;
  return hour === 20 || hour === 21 ? 40 : 50;
}

/** Minutes for so many kilometres by road, with the town's rush hours. */
export function realisticTravelTime(kilometres: number, hour: number): number {
  const buffer = kilometres < 2 ? 3 : kilometres < 5 ? Math.max(2, kilometres * 0.8) : Math.max(3, kilometres * 0.6);
  return Math.max(1, Math.round((kilometres / speedAt(hour)) * 60 + buffer));
}

/** What stands in for the road while the directions can't be asked. */
export function estimatedRoute(from: GeoPoint, to: GeoPoint, hour: number) {
  const straight = distanceBetween(from, to) / 1000;
  const kilometres = straight * ROADS_ARE_LONGER;
  return { points: bowedLine(from, to, straight), kilometres, minutes: realisticTravelTime(kilometres, hour) };
}
