/*
 * Packs a line of points into short printable text by storing each point as its rounded step from
 * the one before.
 */
import type { GeoPoint } from '../../src/core/map/geometry.ts';

function encodeNumber(value: number): string {
  // The sign moves into the lowest bit: 1 becomes 2 and −1 becomes 1.
  let rest = value < 0 ? ~(value << 1) : value << 1;
  let text = '';
  while (rest >= 0x20) {
    text += String.fromCharCode((0x20 | (rest & 0x1f)) + 63);
    rest >>= 5;
  }
  return text + String.fromCharCode(rest + 63);
}

/** A line in the encoded polyline format. */
export function encodePolyline(points: readonly GeoPoint[]): string {
  let [latitude, longitude] = [0, 0];
  return points
    .map((point) => {
      const [north, east] = [Math.round(point.latitude * 1e5), Math.round(point.longitude * 1e5)];
      const text = encodeNumber(north - latitude) + encodeNumber(east - longitude);
      // Keeping the rounded values stops rounding errors from adding up along the line.
      [latitude, longitude] = [north, east];
      return text;
    })
    .join('');
}
