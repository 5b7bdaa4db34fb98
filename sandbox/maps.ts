/*
 * Answers requests for directions, geocoding and street tiles from the invented city, in the shape
 * of the Google Maps web services where JSON is sent. Query texts are parsed into points, handed
 * to the city's modules for a route, an address or a tile, and the results are wrapped for the
 * reply. Input that can't be used is reported by a status inside the body.
 */
import type { GeoPoint } from '../src/core/map/geometry.ts';
import { type Address, addressOf, findAddresses, type Language } from './city/addresses.ts';
import { encodePolyline } from './city/encode-polyline.ts';
import { routeBetween } from './city/routes.ts';
import { cityTile } from './city/tiles.ts';
import type { Call, Reply, Sandbox } from './sandbox.ts';

/** "31.95,35.91" */
function pointIn(text = ''): GeoPoint | undefined {
  // Number('') is 0, so a blank part is turned into NaN; otherwise "31.95," would pass as
  // longitude 0.
  const [latitude, longitude, ...more] = text.split(',').map((part) => (part.trim() ? Number(part) : Number.NaN));
  if (latitude === undefined || longitude === undefined || more.length > 0) return undefined;
  // Comparisons with NaN are false, so this refuses unreadable numbers along with those out of
  // range.
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180 ? { latitude, longitude } : undefined;
}

const location = ({ latitude, longitude }: GeoPoint) => ({ lat: latitude, lng: longitude });

/**
 * The query goes before the header. Only the beginning counts: "ar-JO" is Arabic, "en,ar" English.
 */
export const languageOf = ({ query, headers }: Pick<Call, 'query' | 'headers'>): Language =>
  (query.language ?? headers['accept-language'] ?? '').startsWith('ar') ? 'ar' : 'en';

const UNITS = { ar: { km: 'كم', meters: 'م', minutes: 'دقيقة' }, en: { km: 'km', meters: 'm', minutes: 'mins' } };

/**
 * 999 becomes "999 m" and 1540 "1.5 km"; value stays in metres.
 */
function distance(meters: number, language: Language) {
  const { km, meters: m } = UNITS[language];
  return { value: meters, text: meters < 1000 ? `${meters} ${m}` : `${(meters / 1000).toFixed(1)} ${km}` };
}

function duration(seconds: number, language: Language) {
  // At least one minute is shown, so 20 seconds don't read as 0. The value stays in seconds.
  return { value: seconds, text: `${Math.max(1, Math.round(seconds / 60))} ${UNITS[language].minutes}` };
}

function directions(call: Call): Reply {
  const [from, to] = [pointIn(call.query.origin), pointIn(call.query.destination)];
  if (!from || !to) return { body: { status: 'INVALID_REQUEST', routes: [] } };
  const language = languageOf(call);
  const { points, meters, seconds } = routeBetween(from, to);
  // The leg starts and ends where the route does, which may differ from the points asked for;
  // those stand in if the route is empty. Traffic adds 15 percent: 600 seconds become 690, shown
  // as 12 minutes instead of 10.
  const leg = {
    distance: distance(meters, language),
    duration: duration(seconds, language),
    duration_in_traffic: duration(Math.round(seconds * 1.15), language),
    start_address: addressOf(from, language).address,
    end_address: addressOf(to, language).address,
    start_location: location(points[0] ?? from),
    end_location: location(points.at(-1) ?? to),
    steps: [],
  };
  return { body: { status: 'OK', routes: [{ overview_polyline: { points: encodePolyline(points) }, legs: [leg] }] } };
}

function geocode(call: Call): Reply {
  const { latlng, address } = call.query;
  const point = pointIn(latlng);
  // An unreadable latlng is no error as long as there is an address to search for.
  if (!point && !address) return { body: { status: 'INVALID_REQUEST', results: [] } };
  const language = languageOf(call);
  // A point takes precedence over an address and gives exactly one result, so ZERO_RESULTS can
  // come only from a search by text.
  const found = point ? [addressOf(point, language)] : findAddresses(address ?? '', language);
  const result = ({ point: at, address: formatted_address, kind }: Address) => ({
    formatted_address,
    geometry: { location: location(at), location_type: 'GEOMETRIC_CENTER' },
    types: [kind],
  });
  return { body: { status: found.length > 0 ? 'OK' : 'ZERO_RESULTS', results: found.map(result) } };
}

/** Stands in for the maps' services: the streets to draw, directions and addresses, all of one invented city. */
export function answerMaps(sandbox: Sandbox): void {
  sandbox.on('GET', '/maps/api/directions/json', directions);
  sandbox.on('GET', '/maps/api/geocode/json', geocode);
  sandbox.on('GET', '/maps/streets/:z/:x/:y', ({ params }) => ({
    raw: {
      type: 'application/x-protobuf',
      data: cityTile(Number(params.z), Number(params.x), Number(params.y)),
    },
  }));
}
