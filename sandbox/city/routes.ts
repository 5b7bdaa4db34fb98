import type { GeoPoint } from '../../src/core/map/geometry.ts';
import { distanceBetween } from '../../src/core/map/geometry.ts';
import { city, type Street } from './city.ts';
import { bent, between, gap, minus, type Point, toPlane } from './plane.ts';
import { cellsOf, gridOf, type Segment } from './street-network.ts';

export interface Route {
  points: GeoPoint[];
  meters: number;
  seconds: number;
}

/** A street between two crossings. */
interface Piece extends Segment {
  from: number;
  to: number;
}

/** The nearest place on a street. */
export interface OnStreet {
  piece: Piece;
  at: Point;
  /** How far away the street is. */
  meters: number;
}

/** Kilometres an hour by a street's rank, lights and corners included. */
const SPEEDS = [80, 55, 42, 36, 30, 20];
const metersPerSecond = (street: number): number => (SPEEDS[city().streets[street]?.rank ?? 5] ?? 20) / 3.6;
/** No way is quicker than a straight one along the widest street. */
const FASTEST = 55 / 3.6;

/** Beyond this distance from any street a place counts as outside the city. */
export const OUTSIDE = 1500;

let index: { pieces: Piece[]; grid: Map<string, number[]> } | undefined;

function pieces() {
  if (index) return index;
  const { network } = city();
  const all = network.edges.flatMap((edges, from) =>
    edges
      .filter(({ to }) => to > from)
      .map(({ to, street }): Piece => ({ a: network.node(from), b: network.node(to), street, from, to })),
  );
  index = { pieces: all, grid: gridOf(all) };
  return index;
}

function nearestOn(piece: Piece, point: Point): OnStreet {
  const [way, rest] = [minus(piece.b, piece.a), minus(point, piece.a)];
  const part = (way[0] * rest[0] + way[1] * rest[1]) / (way[0] ** 2 + way[1] ** 2);
  const at = between(piece.a, piece.b, Math.min(1, Math.max(0, part)));
  return { piece, at, meters: gap(at, point) };
}

/** The street that is nearest to a place, among those that count. */
export function streetNear(place: GeoPoint, counts: (street: Street) => boolean = () => true): OnStreet {
  const point = toPlane(place);
  const { pieces: all, grid } = pieces();
  const around = new Set(cellsOf({ a: point, b: point, street: -1 }, 250).flatMap((cell) => grid.get(cell) ?? []));
  const search = (candidates: Iterable<Piece | undefined>): OnStreet | undefined => {
    let best: OnStreet | undefined;
    for (const piece of candidates) {
      const street = piece && city().streets[piece.street];
      if (!street || !counts(street)) continue;
      const found = nearestOn(piece, point);
      if (!best || found.meters < best.meters) best = found;
    }
    return best;
  };
  const close = search([...around].map((piece) => all[piece]));
  const found = close && close.meters <= 250 ? close : search(all);
  if (!found) throw new Error('The city has no such street');
  return found;
}

/** The quickest way along the streets. Outside the city it goes straight to the nearest one. */
export function routeBetween(from: GeoPoint, to: GeoPoint): Route {
  const [start, end] = [streetNear(from), streetNear(to)];
  const { line, seconds } = quickest(start, end);
  const points = bent(line);
  if (start.meters > OUTSIDE) points.unshift(from);
  if (end.meters > OUTSIDE) points.push(to);
  const meters = points.reduce((sum, point, step) => sum + distanceBetween(points[step - 1] ?? point, point), 0);
  const beyond = [start, end].filter((place) => place.meters > OUTSIDE);
  const highway = beyond.reduce((sum, place) => sum + place.meters / ((SPEEDS[0] ?? 80) / 3.6), 0);
  return { points, meters: Math.round(meters), seconds: Math.round(seconds + highway) };
}

/** Looks at the crossings in the order of the shortest possible journey through them, second by second. */
function quickest(start: OnStreet, end: OnStreet): { line: Point[]; seconds: number } {
  const { network } = city();
  const direct = gap(start.at, end.at);
  if (start.piece === end.piece) {
    return { line: [start.at, end.at], seconds: direct / metersPerSecond(start.piece.street) };
  }
  const times = new Map<number, number>();
  const before = new Map<number, number>();
  const queue: number[][] = [];
  const reach = (node: number, seconds: number, last?: number) => {
    if (seconds >= (times.get(node) ?? Number.POSITIVE_INFINITY)) return;
    times.set(node, seconds);
    if (last !== undefined) before.set(node, last);
    const turn = Math.floor(seconds + gap(network.node(node), end.at) / FASTEST);
    queue[turn] ??= [];
    queue[turn].push(node);
  };
  const along = ({ piece, at }: OnStreet, node: number) => gap(network.node(node), at) / metersPerSecond(piece.street);
  for (const node of [start.piece.from, start.piece.to]) reach(node, along(start, node));

  let best = { node: -1, seconds: Number.POSITIVE_INFINITY };
  for (let second = 0; second < queue.length && second <= best.seconds; second++) {
    // The list grows while it is read.
    for (const node of queue[second] ?? []) {
      const soFar = times.get(node) ?? 0;
      if (node === end.piece.from || node === end.piece.to) {
        const seconds = soFar + along(end, node);
        if (seconds < best.seconds) best = { node, seconds };
      }
      for (const { to, street, meters, closed } of network.from(node)) {
        if (!closed) reach(to, soFar + meters / metersPerSecond(street), node);
      }
    }
  }
  const line = [end.at];
  for (let node: number | undefined = best.node; node !== undefined; node = before.get(node)) {
    line.unshift(network.node(node));
  }
  return { line: [start.at, ...line], seconds: best.seconds };
}
