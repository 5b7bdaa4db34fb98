import type { GeoPoint } from '../../src/core/map/geometry.ts';

/** Metres east and north of the city's middle. The city is built on this flat sheet and bent when it is shown. */
export type Point = readonly [x: number, y: number];

export const CENTRE: GeoPoint = { latitude: 31.9539, longitude: 35.9106 };
const NORTH = 110_900;
const EAST = 111_320 * Math.cos((CENTRE.latitude * Math.PI) / 180);

/** The hills: one gentle wave bends every street alike, so that crossings stay crossings. */
const wave = ([x, y]: Point): Point => [
  30 * Math.sin(y / 210 + 1.4 * Math.sin(x / 700)),
  30 * Math.sin(x / 230 + 1.2 * Math.sin(y / 620)),
];

const rounded = (degrees: number): number => Math.round(degrees * 1e6) / 1e6;

export function toPlace(point: Point): GeoPoint {
  const [x, y] = wave(point);
  return {
    latitude: rounded(CENTRE.latitude + (point[1] + y) / NORTH),
    longitude: rounded(CENTRE.longitude + (point[0] + x) / EAST),
  };
}

export function toPlane({ latitude, longitude }: GeoPoint): Point {
  const bent: Point = [(longitude - CENTRE.longitude) * EAST, (latitude - CENTRE.latitude) * NORTH];
  let flat = bent;
  // The wave is so gentle that taking it off a few times ends within centimetres.
  for (let round = 0; round < 8; round++) flat = minus(bent, wave(flat));
  return flat;
}

export const minus = (a: Point, b: Point): Point => [a[0] - b[0], a[1] - b[1]];
export const cross = (a: Point, b: Point): number => a[0] * b[1] - a[1] * b[0];
export const gap = (a: Point, b: Point): number => Math.hypot(a[0] - b[0], a[1] - b[1]);
export const between = (a: Point, b: Point, part: number): Point => [
  a[0] + (b[0] - a[0]) * part,
  a[1] + (b[1] - a[1]) * part,
];

/** Each point of a closed shape with the one after it. */
export const sides = (shape: readonly Point[]): [Point, Point][] =>
  shape.map((point, index) => [point, shape[(index + 1) % shape.length] ?? point]);

export const areaOf = (shape: readonly Point[]): number =>
  sides(shape).reduce((sum, [a, b]) => sum + cross(a, b), 0) / 2;

export const middleOf = (shape: readonly Point[]): Point => [
  shape.reduce((sum, [x]) => sum + x, 0) / shape.length,
  shape.reduce((sum, [, y]) => sum + y, 0) / shape.length,
];

export function contains(shape: readonly Point[], [x, y]: Point): boolean {
  let inside = false;
  for (const [a, b] of sides(shape)) {
    if (a[1] > y !== b[1] > y && x < ((b[0] - a[0]) * (y - a[1])) / (b[1] - a[1]) + a[0]) inside = !inside;
  }
  return inside;
}

export const circle = (centre: Point, radius: number, corners = 20): Point[] =>
  Array.from({ length: corners }, (_, corner) => {
    const angle = (corner * 2 * Math.PI) / corners;
    return [centre[0] + radius * Math.cos(angle), centre[1] + radius * Math.sin(angle)];
  });

/** The line as it lies in the hills, with a point at least every 50 metres so that it can bend. */
export function bent(line: readonly Point[]): GeoPoint[] {
  return line.flatMap((from, index) => {
    const to = line[index + 1];
    if (!to) return [toPlace(from)];
    const steps = Math.max(1, Math.ceil(gap(from, to) / 50));
    return Array.from({ length: steps }, (_, step) => toPlace(between(from, to, step / steps)));
  });
}

/** The same numbers in the same order at every start, so that the city never changes. */
export function numbersFrom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}
