/*
 * Splits a closed outline into two along a slightly slanted line. The longest side sets the axes,
 * a signed measure tells on which side of the cut each corner lies, and the outline is rebuilt
 * with the crossing points put in. One pair of those points is chosen and the outline is sliced
 * between them. The random function is called twice in a fixed order, so a seeded one gives
 * repeatable cuts.
 */
import { areaOf, between, cross, gap, type Point, sides } from './plane.ts';

export interface Halves {
  halves: [Point[], Point[]];
  /** The new street between them. */
  street: [Point, Point];
}

/** Cuts a block in two across its longer side; nothing when one half would be too small for a house. */
export function halve(block: readonly Point[], random: () => number): Halves | undefined {
  const longest = sides(block).reduce((best, side) => (gap(side[0], side[1]) > gap(best[0], best[1]) ? side : best));
  const length = gap(...longest);
  const course: Point = [(longest[1][0] - longest[0][0]) / length, (longest[1][1] - longest[0][1]) / length];
  const along = ([x, y]: Point) => x * course[0] + y * course[1];
  const across = (point: Point) => cross(course, point);
  const span = (measure: (point: Point) => number): [number, number] => {
    const values = block.map(measure);
    return [Math.min(...values), Math.max(...values)];
  };
  const [long, wide] = [span(along), span(across)];
  // The 0.95 favours the longest side in nearly square blocks: 96 metres along it and 100 across
  // still counts as long.
  const isLong = long[1] - long[0] > (wide[1] - wide[0]) * 0.95;
  const [measure, other] = isLong ? [along, across] : [across, along];
  const [[low, high], [start, end]] = isLong ? [long, wide] : [wide, long];

  // The cut falls between 42% and 58% of the extent, so on 100 metres it lies 42 to 58 metres in.
  const cut = low + (high - low) * (0.42 + random() * 0.16);
  const lean = (random() - 0.5) * 0.12;
  const side = (point: Point) => measure(point) - cut + (other(point) - (start + end) / 2) * lean;

  const outline: Point[] = [];
  const hits: number[] = [];
  for (const [a, b] of sides(block)) {
    const [before, after] = [side(a), side(b)];
    outline.push(a);
    // Opposite signs mean that this side crosses the cut: with 3 before and −1 after, the new
    // point lies 3/4 of the way. The push returns the new length, hence the −1 for its index.
    if (before * after < 0) hits.push(outline.push(between(a, b, before / (before - after))) - 1);
  }
  return divide(outline, widestPair(outline, hits, other));
}

/** A hollow block is hit more than twice; of the stretches inside it the longest becomes the street. */
function widestPair(outline: readonly Point[], hits: number[], measure: (point: Point) => number): number[] {
  const at = (hit: number | undefined): Point => outline[hit ?? 0] ?? [0, 0];
  const inOrder = hits.toSorted((one, other) => measure(at(one)) - measure(at(other)));
  let widest: number[] = [];
  for (let index = 0; index + 1 < inOrder.length; index += 2) {
    const pair = inOrder.slice(index, index + 2);
    if (widest.length === 0 || gap(at(pair[0]), at(pair[1])) > gap(at(widest[0]), at(widest[1]))) widest = pair;
  }
  return widest.sort((one, other) => one - other);
}

/**
 * Expects the two indexes in rising order. Both halves contain both cut points and keep the
 * block's direction.
 */
function divide(outline: readonly Point[], [first, second]: number[]): Halves | undefined {
  if (first === undefined || second === undefined) return undefined;
  const one = outline.slice(first, second + 1);
  const other = [...outline.slice(second), ...outline.slice(0, first + 1)];
  const [from, to] = [outline[first], outline[second]];
  // The area is signed, so a clockwise block fails this test as well.
  if (!from || !to || areaOf(one) < 300 || areaOf(other) < 300) return undefined;
  return { halves: [one, other], street: [from, to] };
}
