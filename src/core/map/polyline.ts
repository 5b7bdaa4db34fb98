import type { GeoPoint } from './geometry';

/**
 * Reads a line in the encoded polyline format: differences in hundred-thousandths of a degree, each in pieces of five
 * bits. A piece that is cut off at the end is left out.
 */
export function decodePolyline(encoded: string): GeoPoint[] {
  const points: GeoPoint[] = [];
  let at = 0;
  const next = (): number => {
    let value = 0;
    for (let shift = 0; at < encoded.length; shift += 5) {
      const piece = encoded.charCodeAt(at++) - 63;
      value |= (piece & 0x1f) << shift;
      if (piece < 0x20) return value & 1 ? ~(value >> 1) : value >> 1;
    }
    return Number.NaN;
  };
  let [latitude, longitude] = [0, 0];
  while (at < encoded.length) {
    latitude += next();
    longitude += next();
    if (!Number.isNaN(latitude + longitude)) points.push({ latitude: latitude / 1e5, longitude: longitude / 1e5 });
  }
  return points;
}
