/*
 * Turns lines, areas and circles into three GeoJSON collections and lays them into a map style.
 * `collect` sorts the shapes by how they are drawn, `LAYERS` says how each collection looks, and
 * `withDrawings` joins both to the ground style. The keys of `Collections` serve as source ids
 * too, so they must match the `source` of each layer and the ids by which the live map replaces
 * data.
 */
import type * as GeoJSON from 'geojson';
import type { ExpressionSpecification, LayerSpecification, StyleSpecification } from 'maplibre-gl';
import { type GeoPoint, pointAhead } from './geometry';
import type { MapArea, MapCircle, MapLine, ScreenRadius } from './map-types';

export interface Drawings {
  lines: readonly MapLine[];
  areas: readonly MapArea[];
  circles: readonly MapCircle[];
}

type Collections = Record<'areas' | 'lines' | 'spots', GeoJSON.FeatureCollection>;

/**
 * GeoJSON wants longitude first; swapped, a point near 32 north, 36 east would land at 36 north,
 * 32 east.
 */
export const pairOf = ({ latitude, longitude }: GeoPoint): [number, number] => [longitude, latitude];

const feature = (geometry: GeoJSON.Geometry, properties: object): GeoJSON.Feature => ({
  type: 'Feature',
  geometry,
  properties: { ...properties },
});

const polygon = (rings: readonly (readonly GeoPoint[])[], look: object): GeoJSON.Feature =>
  feature({ type: 'Polygon', coordinates: rings.map((ring) => ring.map(pairOf)) }, look);

/** A corner every few degrees; the last repeats the first. */
const ringAround = (center: GeoPoint, meters: number): GeoPoint[] =>
  Array.from({ length: 97 }, (_, corner) => pointAhead(center, ((corner % 96) * 360) / 96, meters));

/**
 * The key is left out when there is no stroke, because the `area-rims` layer selects by its
 * presence.
 */
const look = ({ fill, stroke }: MapCircle) => (stroke ? { fill, stroke } : { fill });

/** Metres that one pixel covers at zoom 0, where the whole equator is 512 pixels long. */
const EQUATOR = 78_271.517;

function spot(circle: MapCircle, { pixels, atLeast, atMost }: ScreenRadius): GeoJSON.Feature {
  // A pixel covers less ground away from the equator: at latitude 60 the cosine is 0.5, so about
  // 39,136 metres at zoom 0.
  const scale = EQUATOR * Math.cos((circle.center.latitude * Math.PI) / 180);
  // The limits become pixels at zoom 0 here, since the layer's expression knows the zoom but not
  // the latitude.
  const sizes = { pixels, least: atLeast / scale, most: atMost / scale };
  return feature({ type: 'Point', coordinates: pairOf(circle.center) }, { ...look(circle), ...sizes });
}

export function collect({ lines, areas, circles }: Drawings): Collections {
  const collection = (features: GeoJSON.Feature[]): GeoJSON.FeatureCollection => ({
    type: 'FeatureCollection',
    features,
  });
  const grounds: GeoJSON.Feature[] = areas.map(({ rings, fill }) => polygon(rings, { fill }));
  const spots: GeoJSON.Feature[] = [];
  for (const circle of circles) {
    // A radius in metres becomes a polygon that grows with the map; a screen radius stays a point
    // whose size the `spots` layer works out.
    if (typeof circle.radius === 'number') {
      grounds.push(polygon([ringAround(circle.center, circle.radius)], look(circle)));
    } else spots.push(spot(circle, circle.radius));
  }
  // Lines with fewer than two points are dropped, as a LineString needs two. `dashed` is always
  // written, since a line without it would match neither line layer's filter.
  return {
    areas: collection(grounds),
    spots: collection(spots),
    lines: collection(
      lines
        .filter(({ points }) => points.length > 1)
        .map(({ points, color, width, dashed = false }) =>
          feature({ type: 'LineString', coordinates: points.map(pairOf) }, { color, width, dashed }),
        ),
    ),
  };
}

/** At every zoom level the size on the screen, held between what the metres allow; exact on the levels themselves. */
function spotRadius(): ExpressionSpecification {
  // The engine accepts the zoom only as the input of an outermost step or interpolation, so the
  // formula is written out once for each level from 0 to 22.
  const steps = Array.from({ length: 23 }, (_, zoom) => {
    // Pixels per metre double with each level: 10 metres at the equator are about 16.7 pixels at
    // zoom 17.
    const inPixels = (limit: string): ExpressionSpecification => ['*', ['get', limit], 2 ** zoom];
    // `max` stands outside, so the lower limit wins should the two ever cross.
    return [zoom, ['max', inPixels('least'), ['min', inPixels('most'), ['get', 'pixels']]]] as const;
  });
  // Base 2 matches that doubling between the levels. `flat` opens only the pairs of level and size
  // and leaves the nested expressions whole.
  return ['interpolate', ['exponential', 2], ['zoom'], ...steps.flat()] as ExpressionSpecification;
}

/**
 * Both line layers read the same source and share it out by `dashed`. Dash lengths count in line
 * widths, so a width of 5 gives 20 pixels of line and 10 of gap; round caps would reach into the
 * gaps.
 */
const line = (id: string, dashed: boolean): LayerSpecification => ({
  id,
  type: 'line',
  source: 'lines',
  filter: ['==', ['get', 'dashed'], dashed],
  layout: { 'line-cap': dashed ? 'butt' : 'round', 'line-join': 'round' },
  paint: {
    'line-color': ['get', 'color'],
    'line-width': ['get', 'width'],
    ...(dashed && { 'line-dasharray': [4, 2] }),
  },
});

/**
 * Later layers are painted over earlier ones, so routes lie above circles and areas.
 */
const LAYERS: readonly LayerSpecification[] = [
  { id: 'areas', type: 'fill', source: 'areas', paint: { 'fill-color': ['get', 'fill'] } },
  {
    id: 'area-rims',
    type: 'line',
    source: 'areas',
    filter: ['has', 'stroke'],
    paint: { 'line-color': ['get', 'stroke'], 'line-width': 1.5 },
  },
  {
    id: 'spots',
    type: 'circle',
    source: 'spots',
    paint: {
      'circle-color': ['get', 'fill'],
      'circle-radius': spotRadius(),
      'circle-pitch-alignment': 'map',
    },
  },
  line('lines', false),
  line('dashed-lines', true),
];

/** The ground with the drawings on it, but under its names: a street that is driven along can still be read. */
export function withDrawings(ground: StyleSpecification, drawings: Drawings): StyleSpecification {
  // For background, roads, labels the index is 2: the drawings go in after roads, and labels
  // follow. Without a symbol layer the index is -1 and they go on top of everything.
  const names = ground.layers.findIndex(({ type }) => type === 'symbol');
  const under = names < 0 ? ground.layers : ground.layers.slice(0, names);
  const sources = Object.entries(collect(drawings)).map(([id, data]) => [id, { type: 'geojson', data }] as const);
  return {
    ...ground,
    sources: { ...ground.sources, ...Object.fromEntries(sources) },
    layers: [...under, ...LAYERS, ...ground.layers.slice(under.length)],
  };
}
