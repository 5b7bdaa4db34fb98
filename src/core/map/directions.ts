/*
 * Asks the maps service for a driving route and reduces the reply to a line of points with its
 * length and duration. `route` sends the question, and `readRoute` picks the answer apart without
 * trusting its shape, so a reply with missing parts gives nothing instead of throwing.
 */
import { type Json, objectOf, textIn } from '../format/json';
import { decimalOf, realText } from '../format/numbers';
import { settings } from '../platform/settings';
import type { GeoPoint } from './geometry';
import { askMaps } from './maps-service';
import { decodePolyline } from './polyline';

export interface RoadRoute {
  points: GeoPoint[];
  meters?: number;
  /** With the present traffic, where the service knows it. */
  seconds?: number;
  /** The service's own words for both. */
  distanceText?: string;
  durationText?: string;
}

/**
 * Latitude comes first here, the reverse of the GeoJSON order that `pairOf` uses for drawing.
 */
const pair = ({ latitude, longitude }: GeoPoint): string => `${realText(latitude)},${realText(longitude)}`;

/** The way along the roads. */
export class Directions {
  /** Nothing when there is no such way or the service can't be asked. */
  async route(from: GeoPoint, to: GeoPoint): Promise<RoadRoute | undefined> {
    const reply = await askMaps(`${settings.mapsBaseUrl}/directions/json`, {
      origin: pair(from),
      destination: pair(to),
      mode: 'driving',
      departure_time: 'now',
      traffic_model: 'best_guess',
      avoid: 'tolls',
      alternatives: 'false',
      key: settings.mapsKey,
    });
    return reply && readRoute(reply);
  }
}

/**
 * An empty list and a value that is no list both end as a missing entry.
 */
const firstIn = (value: unknown): Json | undefined => objectOf(Array.isArray(value) ? value[0] : undefined);

export function readRoute(reply: Json): RoadRoute | undefined {
  const route = firstIn(reply.routes);
  const leg = firstIn(route?.legs);
  // A missing polyline is read as an empty text, which decodes to no points and so counts as no
  // route below.
  const points = decodePolyline(textIn(objectOf(route?.overview_polyline)?.points) ?? '');
  if (!leg || points.length === 0) return undefined;
  const distance = objectOf(leg.distance);
  // Number and text are both taken from the one object chosen here, so they can't disagree about
  // traffic.
  const duration = objectOf(leg.duration_in_traffic) ?? objectOf(leg.duration);
  return {
    points,
    meters: decimalOf(distance?.value),
    seconds: decimalOf(duration?.value),
    distanceText: textIn(distance?.text),
    durationText: textIn(duration?.text),
  };
}
