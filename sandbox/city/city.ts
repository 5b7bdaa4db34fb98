/*
 * Builds the city from the sketch and keeps it for the life of the process. The main streets are
 * smoothed and cut at their crossings, the blocks between them are halved into small streets, and
 * all of it is joined into one network for routes. Segments refer to streets by index, so the
 * order main, small, rings must stay as the numbers were given out. Chance comes from a seeded
 * generator, so even an extra draw changes the whole map after it.
 */
import { halve } from './halve.ts';
import { areaOf, between, circle, contains, gap, middleOf, numbersFrom, type Point, sides, toPlane } from './plane.ts';
import { EDGE, EXITS, junction, PLACES, type Rank, ROADS, ROUNDABOUTS, SMALL_STREETS } from './sketch.ts';
import { cutAtCrossings, type Segment, StreetNetwork } from './street-network.ts';

export interface Street {
  rank: Rank;
  /** Empty for lanes that are too short for a name. */
  ar: string;
  en: string;
  line: Point[];
}

export interface Block {
  kind: 'houses' | 'park' | 'island' | 'small';
  outline: Point[];
}

export interface City {
  streets: Street[];
  blocks: Block[];
  network: StreetNetwork;
}

/**
 * street is an index into the main streets, whose rank and number the ring takes over.
 */
interface Roundabout {
  centre: Point;
  radius: number;
  street: number;
}

/**
 * A line of n points gives n - 1 pieces, all with the index of their street.
 */
const pieces = ({ line }: Street, street: number): Segment[] =>
  line.slice(1).map((b, index) => ({ a: line[index] ?? b, b, street }));

/** A smooth line through all points. */
function smooth(line: readonly Point[]): Point[] {
  if (line.length < 3) return [...line];
  // Each stretch from b to c leaves out c, which begins the next one; the last point adds itself.
  // So no point comes twice.
  return line.flatMap((b, index) => {
    const c = line[index + 1];
    if (!c) return [b];
    // At either end a neighbour is missing, and the end point takes its place.
    const [a, d] = [line[index - 1] ?? b, line[index + 2] ?? c];
    // A stretch of 600 metres gets four steps, a short one at least two.
    const steps = Math.max(2, Math.round(gap(b, c) / 150));
    return Array.from({ length: steps }, (_, step): Point => {
      const t = step / steps;
      // A Catmull-Rom curve: it gives b at t = 0 and would reach c at t = 1, so the smoothed
      // street still runs through its junctions.
      const curve = (axis: 0 | 1) =>
        (2 * b[axis] +
          (c[axis] - a[axis]) * t +
          (2 * a[axis] - 5 * b[axis] + 4 * c[axis] - d[axis]) * t ** 2 +
          (3 * b[axis] - a[axis] - 3 * c[axis] + d[axis]) * t ** 3) /
        2;
      return between(between(b, c, t), [curve(0), curve(1)], 0.9);
    });
  });
}

/**
 * Where several roads share a junction the first one counts; -1 where none has it.
 */
const streetAt = (name: string): number => ROADS.findIndex(([, , , via]) => via.split(' ').includes(name));

function mainStreets(): Street[] {
  const streets = ROADS.map(([rank, ar, en, via]): Street => {
    return { rank, ar, en, line: smooth(via.split(' ').map(junction)) };
  });
  // An exit goes straight from its junction and borrows name and rank from the road there. Exits
  // come after the roads, so the indices from streetAt stay valid.
  const exits = EXITS.flatMap(([name, to]) => {
    const street = streets[streetAt(name)];
    return street ? [{ ...street, line: [junction(name), to] }] : [];
  });
  return [...streets, ...exits];
}

/** The main streets with their roundabouts, cut at the crossings, inside the edge of the sketch. */
function skeleton(streets: readonly Street[], roundabouts: readonly Roundabout[]): Segment[] {
  const { west, south, east, north } = EDGE;
  const edge: Point[] = [
    [west, south],
    [east, south],
    [east, north],
    [west, north],
  ];
  const rings = roundabouts.flatMap(({ centre, radius, street }) =>
    sides(circle(centre, radius)).map(([a, b]) => ({ a, b, street, oneWay: true })),
  );
  // Judged by the middle of a segment, which only works after the cut: a whole street across a
  // roundabout would otherwise vanish with the part inside.
  const isInsideRing = ({ a, b }: Segment) =>
    roundabouts.some(({ centre, radius }) => gap(between(a, b, 0.5), centre) < radius * 0.9);
  // The edge closes the outermost blocks. Its street is -1, by which build later keeps it out of
  // the roads.
  const all = [...streets.flatMap(pieces), ...rings, ...sides(edge).map(([a, b]) => ({ a, b, street: -1 }))];
  return cutAtCrossings(all).filter((segment) => !isInsideRing(segment));
}

/** Halves the blocks between the main streets until they have the size of a real one; every cut is a street. */
class SmallStreets {
  readonly streets: Street[] = [];
  readonly blocks: Block[] = [];
  private readonly random = numbersFrom(7);
  private readonly parks = PLACES.filter(({ kind }) => kind === 'park').map(({ at }) => at);
  private readonly citadel = toPlane({ latitude: 31.9548, longitude: 35.9352 });

  fill(block: Point[], depth = 0): void {
    const size = areaOf(block);
    if (this.isGreen(block, size)) {
      this.blocks.push({ kind: 'park', outline: block });
      return;
    }
    // Blocks grow with the distance from the origin: two kilometres out, 9000 + 4400 = 13,400
    // square metres are wanted. With the random factor from 0.8 to 1.5, the limit for cutting lies
    // between 10,720 and 20,100.
    const wanted = 9000 + (Math.hypot(...middleOf(block)) / 1000) * 2200;
    const cut = size > wanted * (0.8 + this.random() * 0.7) ? halve(block, this.random) : undefined;
    if (!cut) {
      this.blocks.push({ kind: size < 3000 ? 'small' : 'houses', outline: block });
      return;
    }
    const length = gap(...cut.street);
    const names = SMALL_STREETS[Math.floor(this.random() * SMALL_STREETS.length)];
    // Up to 180 metres the name stays empty; addresses skip such lanes.
    const [ar, en] = (length > 180 && names) || ['', ''];
    this.streets.push({ rank: length > 520 && depth < 4 ? 4 : 5, ar, en, line: cut.street });
    // The halves are smaller each time, so the recursion ends at the wanted size or when halve
    // finds no cut.
    for (const half of cut.halves) this.fill(half, depth + 1);
  }

  /**
   * A block around a park is first halved until it is small enough, then kept whole. Besides
   * these, about one in eighty of the small blocks turns green by chance.
   */
  private isGreen(block: Point[], size: number): boolean {
    if (size < 420_000 && this.parks.some((park) => contains(block, park))) return true;
    if (size < 90_000 && contains(block, this.citadel)) return true;
    return size < 26_000 && this.random() < 0.012;
  }
}

function build(): City {
  const main = mainStreets();
  const roundabouts = Object.entries(ROUNDABOUTS).map(([name, radius]) => {
    return { centre: junction(name), radius, street: streetAt(name) };
  });
  const segments = skeleton(main, roundabouts);
  const small = new SmallStreets();
  // This first network only serves to find the blocks; the one for driving is made at the end,
  // with the lanes.
  for (const block of new StreetNetwork(segments).blocks()) {
    // A ring of radius 30 encloses about 2830 square metres, below the limit of 3600. A large
    // block that happens to contain the centre is still filled.
    const isIsland = roundabouts.some(
      ({ centre, radius }) => areaOf(block) < 4 * radius ** 2 && contains(block, centre),
    );
    if (!isIsland) small.fill(block);
  }
  const islands = roundabouts.map(({ centre, radius }): Block => {
    return { kind: 'island', outline: circle(centre, radius * 0.58) };
  });
  // The offset is where small.streets will begin in the list of all streets below.
  const lanes = small.streets.flatMap((street, index) => pieces(street, main.length + index));
  const rings = roundabouts.flatMap(({ centre, radius, street }): Street[] => {
    const around = circle(centre, radius, 24);
    // The first point is repeated to close the ring. Without a name it is never used for an
    // address.
    return [{ rank: main[street]?.rank ?? 1, ar: '', en: '', line: [...around, ...around.slice(0, 1)] }];
  });
  return {
    streets: [...main, ...small.streets, ...rings],
    blocks: [...small.blocks, ...islands],
    network: new StreetNetwork(cutAtCrossings([...segments.filter(({ street }) => street >= 0), ...lanes])),
  };
}

let built: City | undefined;

/** Built at the first question, in less than half a second, so that the server starts at once. */
export function city(): City {
  // Every caller gets the same object, so nobody may change it.
  built ??= build();
  return built;
}
