/** A place on the earth, in degrees. */
export interface GeoPoint {
  latitude: number;
  longitude: number;
}

export interface GeoBounds {
  southWest: GeoPoint;
  northEast: GeoPoint;
}

const EARTH_RADIUS = 6_371_000;
const radians = (degrees: number): number => (degrees * Math.PI) / 180;
const degrees = (angle: number): number => (angle * 180) / Math.PI;

export const clamp = (value: number, low: number, high: number): number => Math.min(high, Math.max(low, value));

/** The same place with its latitude within −90 to 90 and its longitude from −180 up to, not including, 180. */
export const normalizePoint = ({ latitude, longitude }: GeoPoint): GeoPoint => ({
  latitude: clamp(latitude, -90, 90),
  longitude: longitude >= -180 && longitude < 180 ? longitude : ((((longitude + 180) % 360) + 360) % 360) - 180,
});

/** Metres along the earth's surface. */
export function distanceBetween(from: GeoPoint, to: GeoPoint): number {
  const north = Math.sin(radians(to.latitude - from.latitude) / 2) ** 2;
  const east = Math.sin(radians(to.longitude - from.longitude) / 2) ** 2;
  const half = north + Math.cos(radians(from.latitude)) * Math.cos(radians(to.latitude)) * east;
  return 2 * EARTH_RADIUS * Math.atan2(Math.sqrt(half), Math.sqrt(1 - half));
}

/** The direction in which one sets out, in degrees clockwise from north: 0 up to, not including, 360. */
export function bearingBetween(from: GeoPoint, to: GeoPoint): number {
  const [start, end] = [radians(from.latitude), radians(to.latitude)];
  const turn = radians(to.longitude - from.longitude);
  const east = Math.sin(turn) * Math.cos(end);
  const north = Math.cos(start) * Math.sin(end) - Math.sin(start) * Math.cos(end) * Math.cos(turn);
  return (degrees(Math.atan2(east, north)) + 360) % 360;
}

/** The place that lies so many metres away in a direction. */
export function pointAhead(from: GeoPoint, bearing: number, meters: number): GeoPoint {
  const [start, course, way] = [radians(from.latitude), radians(bearing), meters / EARTH_RADIUS];
  const end = Math.asin(Math.sin(start) * Math.cos(way) + Math.cos(start) * Math.sin(way) * Math.cos(course));
  const turn = Math.atan2(
    Math.sin(course) * Math.sin(way) * Math.cos(start),
    Math.cos(way) - Math.sin(start) * Math.sin(end),
  );
  return normalizePoint({ latitude: degrees(end), longitude: from.longitude + degrees(turn) });
}

/** The bearing `to`, written so that turning from `from` takes the short way: from 350 to 10 ends at 370. */
export function turnShortWay(from: number, to: number): number {
  const turn = (((to - from) % 360) + 360) % 360;
  return from + (turn > 180 ? turn - 360 : turn);
}

/** The smallest rectangle around the points; nothing for none. */
export function boundsOf(points: readonly GeoPoint[]): GeoBounds | undefined {
  const [first] = points;
  if (!first) return undefined;
  const southWest = { ...first };
  const northEast = { ...first };
  for (const { latitude, longitude } of points) {
    southWest.latitude = Math.min(southWest.latitude, latitude);
    southWest.longitude = Math.min(southWest.longitude, longitude);
    northEast.latitude = Math.max(northEast.latitude, latitude);
    northEast.longitude = Math.max(northEast.longitude, longitude);
  }
  return { southWest, northEast };
}
