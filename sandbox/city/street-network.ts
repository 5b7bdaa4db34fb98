import { areaOf, between, cross, gap, minus, type Point } from './plane.ts';

/** A straight piece of a street. */
export interface Segment {
  a: Point;
  b: Point;
  /** The street's place in the city's list; −1 for the edge of the sketch. */
  street: number;
  /** Driven from a to b only. */
  oneWay?: boolean;
}

export interface Edge {
  to: number;
  street: number;
  meters: number;
  /** Against the one way. */
  closed?: boolean;
}

const CELL = 250;

/** The squares of a grid that a segment may touch. */
export function cellsOf({ a, b }: Segment, margin = 1): string[] {
  const cells: string[] = [];
  const from = (axis: 0 | 1) => Math.floor((Math.min(a[axis], b[axis]) - margin) / CELL);
  const to = (axis: 0 | 1) => Math.floor((Math.max(a[axis], b[axis]) + margin) / CELL);
  for (let x = from(0); x <= to(0); x++) for (let y = from(1); y <= to(1); y++) cells.push(`${x},${y}`);
  return cells;
}

export function gridOf(segments: readonly Segment[]): Map<string, number[]> {
  const grid = new Map<string, number[]>();
  segments.forEach((segment, index) => {
    for (const cell of cellsOf(segment)) {
      const known = grid.get(cell);
      if (known) known.push(index);
      else grid.set(cell, [index]);
    }
  });
  return grid;
}

/** How far along each of the two they cross, from 0 to 1. An end that misses by less than a metre counts. */
function crossing(one: Segment, other: Segment): [number, number] | undefined {
  const [u, v, w] = [minus(one.b, one.a), minus(other.b, other.a), minus(other.a, one.a)];
  const spread = cross(u, v);
  if (Math.abs(spread) < 1e-6) return undefined;
  const [p, q] = [cross(w, v) / spread, cross(w, u) / spread];
  const [slackP, slackQ] = [1 / Math.hypot(...u), 1 / Math.hypot(...v)];
  if (p <= -slackP || p >= 1 + slackP || q <= -slackQ || q >= 1 + slackQ) return undefined;
  return [Math.min(1, Math.max(0, p)), Math.min(1, Math.max(0, q))];
}

/** The same streets, cut wherever they cross or touch, so that the pieces share their ends. */
export function cutAtCrossings(segments: readonly Segment[]): Segment[] {
  const cuts = segments.map(() => [0, 1]);
  const seen = new Set<number>();
  for (const cell of gridOf(segments).values()) {
    for (const i of cell) {
      for (const j of cell) {
        const pair = i * segments.length + j;
        const [one, other] = [segments[i], segments[j]];
        if (i >= j || seen.has(pair) || !one || !other) continue;
        seen.add(pair);
        const at = crossing(one, other);
        if (!at) continue;
        cuts[i]?.push(at[0]);
        cuts[j]?.push(at[1]);
      }
    }
  }
  return segments.flatMap(({ a, b, ...street }, index) => {
    const ends = (cuts[index] ?? []).sort((one, other) => one - other).map((part) => between(a, b, part));
    return ends.flatMap((start, piece) => {
      const end = ends[piece + 1];
      return end && gap(start, end) > 1.5 ? [{ a: start, b: end, ...street }] : [];
    });
  });
}

/** Crossings and the streets between them. */
export class StreetNetwork {
  readonly nodes: Point[] = [];
  readonly edges: Edge[][] = [];
  private readonly found = new Map<string, number>();

  constructor(segments: readonly Segment[]) {
    for (const segment of segments) this.join(this.nodeAt(segment.a), this.nodeAt(segment.b), segment);
  }

  /** Ends within two metres are one crossing. */
  private nodeAt(point: Point): number {
    const [x, y] = [Math.round(point[0] / 2), Math.round(point[1] / 2)];
    for (let i = x - 1; i <= x + 1; i++) {
      for (let j = y - 1; j <= y + 1; j++) {
        const known = this.found.get(`${i},${j}`);
        if (known !== undefined) return known;
      }
    }
    this.found.set(`${x},${y}`, this.nodes.length);
    this.edges.push([]);
    return this.nodes.push(point) - 1;
  }

  node(index: number): Point {
    return this.nodes[index] ?? [0, 0];
  }

  from(index: number): Edge[] {
    return this.edges[index] ?? [];
  }

  private join(one: number, other: number, { street, oneWay }: Segment): void {
    if (one === other || this.from(one).some(({ to }) => to === other)) return;
    const meters = gap(this.node(one), this.node(other));
    this.edges[one]?.push({ to: other, street, meters });
    this.edges[other]?.push({ to: one, street, meters, closed: oneWay });
  }

  /** The blocks between the streets: from each side of a street, always take the next turn to the left. */
  blocks(): Point[][] {
    const neighbours = this.edges.map((edges, index) => {
      const angle = ({ to }: Edge) => {
        const [x, y] = minus(this.node(to), this.node(index));
        return Math.atan2(y, x);
      };
      return edges.toSorted((one, other) => angle(one) - angle(other)).map(({ to }) => to);
    });
    const walked = new Set<string>();
    const walk = (from: number, to: number): Point[] => {
      const block: Point[] = [];
      let [here, next] = [from, to];
      while (!walked.has(`${here},${next}`)) {
        walked.add(`${here},${next}`);
        block.push(this.node(here));
        const around = neighbours[next] ?? [];
        const turn = around.at(around.indexOf(here) - 1) ?? here;
        [here, next] = [next, turn];
      }
      return block;
    };
    return neighbours
      .flatMap((around, from) => around.map((to) => walk(from, to)))
      .filter((block) => block.length > 2 && areaOf(block) > 500);
  }
}
