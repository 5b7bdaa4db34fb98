/*
 * Turns the city's streets, blocks and places, and the country around them, into vector tiles.
 * Plane points become GeoJSON features, which are grouped into layers, and each layer gets its own
 * GeoJSONVT that is built at the first request and kept for later ones. A request collects the
 * layers that have something in its square and encodes them together. Houses bypass that store:
 * they are computed from their block for the one tile that asks.
 */
import { GeoJSONVT, type GeoJSONVTOptions, geoJSONToTile } from '@maplibre/geojson-vt';
import { fromGeojsonVt } from '@maplibre/vt-pbf';
import type * as GeoJSON from 'geojson';
import { type Block, city, type Street } from './city.ts';
import { DEAD_SEA, HIGHWAYS, TOWNS } from './country.ts';
import { halve } from './halve.ts';
import { areaOf, bent, between, gap, middleOf, numbersFrom, type Point, toPlace, toPlane } from './plane.ts';
import { PLACES } from './sketch.ts';

/**
 * GeoJSON puts the longitude first, the reverse of how the points here are usually written.
 */
type Position = [longitude: number, latitude: number];
type Tile = NonNullable<ReturnType<GeoJSONVT['getTile']>>;

/**
 * Squares down to zoom 4 are cut when the index is built, deeper ones when getTile asks for them.
 * The buffer lets shapes reach past the tile's edge, so that no seam shows between neighbours.
 */
const OPTIONS: GeoJSONVTOptions = { maxZoom: 16, indexMaxZoom: 4, tolerance: 2, buffer: 96 };

const feature = (geometry: GeoJSON.Geometry, properties: GeoJSON.GeoJsonProperties = {}): GeoJSON.Feature => ({
  type: 'Feature',
  properties,
  geometry,
});
const collection = (features: GeoJSON.Feature[]): GeoJSON.FeatureCollection => ({
  type: 'FeatureCollection',
  features,
});
const positions = (line: readonly Point[]): Position[] =>
  bent(line).map(({ latitude, longitude }) => [longitude, latitude]);
/**
 * A GeoJSON ring has to end where it began, so the first corner is appended again.
 */
const shape = (outline: readonly Point[], properties?: GeoJSON.GeoJsonProperties): GeoJSON.Feature =>
  feature({ type: 'Polygon', coordinates: [positions([...outline, ...outline.slice(0, 1)])] }, properties);

/**
 * The flow follows from the street's index, so it stays the same between runs: streets 0 to 4 get
 * 0, 2, 4, 1 and 3 if their rank is below 4.
 */
const road = ({ rank, ar, en, line }: Street, index: number): GeoJSON.Feature =>
  // How dense the traffic is; the small streets have none.
  feature({ type: 'LineString', coordinates: positions(line) }, { rank, ar, en, flow: rank < 4 ? (index * 7) % 5 : 9 });

function highways(): GeoJSON.Feature[] {
  return HIGHWAYS.map((towns) => {
    // A town that TOWNS doesn't know is left out of the line instead of failing.
    const coordinates = towns.split(' ').flatMap((town) => (TOWNS[town] ? [TOWNS[town].at] : []));
    return feature({ type: 'LineString', coordinates }, { rank: 0 });
  });
}

function names(): GeoJSON.Feature[] {
  const towns = Object.entries(TOWNS).map(([en, { ar, at }]) =>
    feature({ type: 'Point', coordinates: at }, { kind: 'town', ar, en }),
  );
  const places = PLACES.map(({ kind, ar, en, at }) => {
    const { latitude, longitude } = toPlace(at);
    return feature({ type: 'Point', coordinates: [longitude, latitude] }, { kind, ar, en });
  });
  return [...towns, ...places];
}

/** The houses of a block, the same ones at every look. */
function housesOf(block: Block, seed: number): Point[][] {
  // The draws follow the block's seed, so two tiles that share a block get the same houses. Adding
  // or reordering calls of random changes them.
  const random = numbersFrom(seed + 1);
  const shrink = (outline: readonly Point[], by: number): Point[] => {
    const middle = middleOf(outline);
    // The share of the way to the middle is capped at 0.45, so a small lot can't collapse: with by
    // 3.2, a corner 20 away moves 0.16 of the way, one 4 away 0.45 instead of 0.8. The floor of 1
    // avoids dividing by zero.
    return outline.map((corner) => between(corner, middle, Math.min(0.45, by / Math.max(1, gap(corner, middle)))));
  };
  const divide = (lot: Point[]): Point[][] => {
    const cut = areaOf(lot) > 520 + random() * 700 ? halve(lot, random) : undefined;
    if (cut) return cut.halves.flatMap(divide);
    return random() > 0.1 ? [shrink(lot, 3.2)] : [];
  };
  return divide(shrink(block.outline, 9));
}

function layers() {
  const { streets, blocks } = city();
  const roads = streets.map(road);
  // Looks the rank up by index, so it holds only for lists in the order of streets. That is why
  // roads is filtered before the highways are joined to it.
  const isLane = (_: unknown, index: number) => streets[index]?.rank === 5;
  const green = blocks.filter(({ kind }) => kind === 'park' || kind === 'island');
  const sea = feature({ type: 'Polygon', coordinates: [[...DEAD_SEA]] }, { kind: 'water' });
  return {
    ground: [sea, ...green.map(({ kind, outline }) => shape(outline, { kind }))],
    roads: [...highways(), ...roads.filter((_, index) => !isLane(_, index))],
    lanes: roads.filter(isLane),
    places: names(),
  };
}

let index: [string, GeoJSONVT][] | undefined;

/** One square of the map as a vector tile. */
export function cityTile(z: number, x: number, y: number): Uint8Array {
  index ??= Object.entries(layers()).map(([name, features]) => [name, new GeoJSONVT(collection(features), OPTIONS)]);
  const tile: Record<string, Tile> = {};
  for (const [name, tiles] of index) {
    // Lanes are left out below zoom 13. A layer without a tile here is missing from the result,
    // not empty.
    const found = name === 'lanes' && z < 13 ? null : tiles.getTile(z, x, y);
    if (found) tile[name] = found;
  }
  const houses = z >= 15 ? houseTile(z, x, y) : null;
  if (houses) tile.houses = houses;
  return fromGeojsonVt(tile, { version: 2, extent: 4096 });
}

/** There are so many houses that they are made for one tile at a time. */
function houseTile(z: number, x: number, y: number): Tile | null {
  const longitude = (column: number) => (column / 2 ** z) * 360 - 180;
  // The inverse of the Web Mercator projection. At zoom 1, row 1 gives atan(sinh(0)), the equator.
  const latitude = (row: number) => (Math.atan(Math.sinh(Math.PI * (1 - (2 * row) / 2 ** z))) * 180) / Math.PI;
  // Rows count from the north, so the southern edge is that of row y + 1.
  const [west, south] = toPlane({ latitude: latitude(y + 1), longitude: longitude(x) });
  const [east, north] = toPlane({ latitude: latitude(y), longitude: longitude(x + 1) });
  const isNear = ([a, b]: Point) => a > west - 100 && a < east + 100 && b > south - 100 && b < north + 100;
  // The seed is the block's place among all blocks. Filtering the list first would shift it and
  // give a block other houses in each tile.
  const houses = city().blocks.flatMap((block, seed) =>
    block.kind === 'houses' && block.outline.some(isNear) ? housesOf(block, seed) : [],
  );
  const features = houses.map((outline) => shape(outline));
  return geoJSONToTile(collection(features), z, x, y, { ...OPTIONS, maxZoom: 18, clip: true, tolerance: 0 });
}
