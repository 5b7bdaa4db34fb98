import { firstOf, isObject, objectOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import type { GeoPoint } from '../../../core/map/geometry';

const LISTS = ['data', 'heatmap', 'locations', 'customers', 'points'];
const INNER_LISTS = ['clients', 'locations', 'data', 'heatmap'];
const LATITUDES = ['lat', 'latitude', 'pickup_latitude', 'start_lat'];
const LONGITUDES = ['lng', 'lon', 'longitude', 'pickup_longitude', 'start_lng'];
/** Where an element may keep its place when it has none of its own. */
const HOLDERS = ['location', 'client', 'user'];

function listIn(reply: unknown): unknown[] {
  if (Array.isArray(reply)) return reply;
  const found = firstOf(objectOf(reply) ?? {}, LISTS);
  const list = isObject(found) ? (firstOf(found, INNER_LISTS) ?? Object.values(found).find(Array.isArray)) : found;
  return Array.isArray(list) ? list : [];
}

function pointOf(latitude: unknown, longitude: unknown): GeoPoint | undefined {
  const [lat, lng] = [decimalOf(latitude), decimalOf(longitude)];
  if (lat === undefined || lng === undefined) return undefined;
  const isOnEarth = Math.abs(lat) <= 90 && Math.abs(lng) <= 180 && (lat !== 0 || lng !== 0);
  return isOnEarth ? { latitude: lat, longitude: lng } : undefined;
}

function readPoint(element: unknown): GeoPoint | undefined {
  if (Array.isArray(element)) return pointOf(element[0], element[1]);
  if (!isObject(element)) return undefined;
  const places = [element, ...HOLDERS.map((holder) => objectOf(element[holder]) ?? {})];
  const first = (...keys: string[]) => places.map((place) => firstOf(place, keys)).find((value) => value !== undefined);
  const [latitude, longitude] = [first(...LATITUDES), first(...LONGITUDES)];
  if (decimalOf(latitude) !== undefined && decimalOf(longitude) !== undefined) return pointOf(latitude, longitude);
  // Written as maps store it: the longitude comes first.
  const pair = element.coordinates ?? objectOf(element.geometry)?.coordinates;
  return Array.isArray(pair) ? pointOf(pair[1], pair[0]) : undefined;
}

/** The places where people ask for rides. The backend words them in many ways; what can't be read is left out. */
export const readHeatmapPoints = (reply: unknown): GeoPoint[] =>
  listIn(reply)
    .map(readPoint)
    .filter((point) => point !== undefined);
