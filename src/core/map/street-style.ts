/*
 * Turns a list of colour rules into a complete style for the engine. `streetStyle` first makes a
 * lookup from the rules, and the layers ask it for their colours by feature and element; only the
 * traffic has fixed ones. Roads and place names come from tables, one entry for each kind.
 * Colours, language and traffic are settled while the style is built, so a change in one of them
 * needs a new style.
 */
import type { ExpressionSpecification, LayerSpecification, StyleSpecification } from 'maplibre-gl';
import type { StyleRule } from './map-theme-helper';
import { STEADY } from './steady';

type Colors = (feature: string, element: string) => string;

/** The color that the rules give one element of a feature: the last rule that covers both wins. */
function colorsOf(rules: readonly StyleRule[]): Colors {
  // A rule covers its own name and whatever lies below it: `road` covers `road.local`, but
  // `road.local` doesn't cover `road`. The dot keeps it from covering a name that merely begins
  // with the same letters. A rule that names nothing covers everything.
  const covers = (rule = 'all', name: string) => rule === 'all' || name === rule || name.startsWith(`${rule}.`);
  return (feature, element) => {
    // Stylers without a color are dropped here, so a later rule that sets something else doesn't
    // wipe out a color found earlier. Order decides, not precision: a rule for `road` that comes
    // after one for `road.local` wins for local roads too. Where no rule gives a color, the result
    // is grey.
    const colors = rules
      .filter((rule) => covers(rule.featureType, feature) && covers(rule.elementType, element))
      .flatMap(({ stylers }) => stylers.map(({ color }) => color))
      .filter((color) => typeof color === 'string');
    return colors.at(-1) ?? '#888888';
  };
}

/** Widths at three zoom levels, for the engine's own levels 11, 15 and 19. */
const width = (far: number, middle: number, near: number): ExpressionSpecification => [
  'interpolate',
  ['exponential', 1.6],
  ['zoom'],
  7,
  far * 0.45,
  11,
  far,
  15,
  middle,
  19,
  near,
];

const FONT = ['Cairo Variable', 'sans-serif'];

/**
 * `rank` picks the features from the squares and also names the layers, so it must be different
 * for each entry. Rank 5 is read from `lanes`, the others from `roads`.
 */
interface RoadKind {
  rank: number;
  feature: string;
  widths: [far: number, middle: number, near: number];
  from: number;
  /** From where on it has a rim. */
  rimFrom: number;
}

/** The narrowest first, so that wide roads lie on top. */
const ROADS: readonly RoadKind[] = [
  { rank: 5, feature: 'road.local', widths: [0.3, 3.2, 24], from: 12.5, rimFrom: 13.5 },
  { rank: 4, feature: 'road.local', widths: [0.6, 5, 34], from: 11, rimFrom: 13 },
  { rank: 3, feature: 'road.arterial', widths: [1, 6, 38], from: 10, rimFrom: 12 },
  { rank: 2, feature: 'road.arterial', widths: [1.6, 8, 46], from: 9, rimFrom: 11 },
  { rank: 1, feature: 'road.highway', widths: [2.4, 10.5, 60], from: 9, rimFrom: 10 },
];

/**
 * A rim is the same line drawn wider underneath, so only its edges show. For rank 1 at zoom 15 it
 * is 12.5 wide under a road of 10.5, which leaves 1 pixel on either side.
 */
function roadLayer(color: Colors, { rank, feature, widths, from, rimFrom }: RoadKind, isRim: boolean) {
  const [far, middle, near] = widths;
  return {
    id: `${isRim ? 'rim' : 'road'}-${rank}`,
    type: 'line',
    source: 'streets',
    'source-layer': rank === 5 ? 'lanes' : 'roads',
    filter: ['==', ['get', 'rank'], rank],
    minzoom: isRim ? rimFrom : from,
    layout: { 'line-cap': 'round', 'line-join': 'round' },
    paint: {
      'line-color': color(feature, isRim ? 'geometry.stroke' : 'geometry.fill'),
      'line-width': isRim ? width(far + 0.8, middle + 2, near + 3) : width(far, middle, near),
    },
  } satisfies LayerSpecification;
}

interface NameKind {
  kind: string;
  feature: string;
  size: number;
  from: number;
  until?: number;
}

/**
 * A layer is shown from its least zoom up to, but not at, its greatest. Towns therefore end at
 * 11.5 just where districts begin, and the two are never shown together.
 */
const NAMES: readonly NameKind[] = [
  { kind: 'sight', feature: 'poi', size: 12, from: 14.5 },
  { kind: 'park', feature: 'poi', size: 12, from: 13 },
  { kind: 'district', feature: 'administrative.neighborhood', size: 14, from: 11.5, until: 16.5 },
  { kind: 'town', feature: 'administrative.locality', size: 14, from: 5, until: 11.5 },
];

/** The invented streets of the sandbox, in the colors that the captain's real map has. */
export function streetStyle(
  rules: readonly StyleRule[],
  { language, traffic }: { language: string; traffic: boolean },
): StyleSpecification {
  const color = colorsOf(rules);
  // A feature without a name in the chosen language shows its `ar` name instead.
  const name: ExpressionSpecification = ['coalesce', ['get', language], ['get', 'ar']];
  // The halo is asked for `all`, which a rule for a single feature doesn't cover, so it has one
  // color under all the names.
  const text = (feature: string, halo = 1.4) => ({
    'text-color': color(feature, 'labels.text.fill'),
    'text-halo-color': color('all', 'labels.text.stroke'),
    'text-halo-width': halo,
  });
  const streets = { source: 'streets', 'source-layer': 'roads' };
  const ground = { source: 'streets', 'source-layer': 'ground' };
  const kind: ExpressionSpecification = ['get', 'kind'];
  // Serves as the color of everything in `ground` that isn't water, and again for the islands,
  // which are drawn a second time because the roads would cover them.
  const park = color('poi.park', 'geometry.fill');

  // Layers are painted in this order. All rims come before all roads, so that no rim cuts across
  // another road where they meet. Traffic lies over the roads but under the names. A road without
  // a `flow` counts as 9 there, fails the test for less than 5 and stays uncolored; 0 is red, 1
  // orange, and what else passes is green.
  return {
    version: 8,
    sources: {
      streets: { type: 'vector', tiles: [`${STEADY}://${location.origin}/maps/streets/{z}/{x}/{y}`], maxzoom: 16 },
    },
    layers: [
      { id: 'land', type: 'background', paint: { 'background-color': color('landscape', 'geometry.fill') } },
      {
        id: 'green',
        type: 'fill',
        ...ground,
        paint: { 'fill-color': ['match', kind, 'water', color('water', 'geometry.fill'), park] },
      },
      {
        id: 'houses',
        type: 'fill',
        source: 'streets',
        'source-layer': 'houses',
        minzoom: 15,
        paint: {
          'fill-color': color('landscape.man_made', 'geometry.fill'),
          'fill-opacity': ['interpolate', ['linear'], ['zoom'], 15, 0, 15.6, 1],
        },
      },
      {
        id: 'highways',
        type: 'line',
        ...streets,
        maxzoom: 10.5,
        filter: ['==', ['get', 'rank'], 0],
        paint: { 'line-color': color('road.highway', 'geometry.stroke'), 'line-width': 2 },
      },
      ...ROADS.map((road) => roadLayer(color, road, true)),
      ...ROADS.map((road) => roadLayer(color, road, false)),
      {
        id: 'islands',
        type: 'fill',
        ...ground,
        minzoom: 14,
        filter: ['==', kind, 'island'],
        paint: { 'fill-color': park, 'fill-outline-color': color('road.highway', 'geometry.stroke') },
      },
      {
        id: 'traffic',
        type: 'line',
        ...streets,
        filter: ['<', ['coalesce', ['get', 'flow'], 9], 5],
        layout: { visibility: traffic ? 'visible' : 'none', 'line-cap': 'round' },
        paint: {
          'line-width': width(1, 4, 14),
          'line-color': ['match', ['get', 'flow'], 0, '#d93025', 1, '#f29900', '#34a853'],
        },
      },
      {
        id: 'street-names',
        type: 'symbol',
        ...streets,
        minzoom: 13,
        layout: {
          'symbol-placement': 'line',
          'symbol-spacing': 320,
          'text-field': name,
          'text-font': FONT,
          'text-size': ['interpolate', ['linear'], ['zoom'], 13, 10.5, 17, 14],
        },
        paint: text('road'),
      },
      {
        id: 'lane-names',
        type: 'symbol',
        source: 'streets',
        'source-layer': 'lanes',
        minzoom: 16,
        layout: { 'symbol-placement': 'line', 'text-field': name, 'text-font': FONT, 'text-size': 11.5 },
        paint: text('road.local', 1.2),
      },
      ...NAMES.map(({ kind: place, feature, size, from, until }): LayerSpecification => {
        // The kind is also the layer's id, and the engine wants each id once: a new entry in
        // `NAMES` can't be called `land` or `traffic`.
        return {
          id: place,
          type: 'symbol',
          source: 'streets',
          'source-layer': 'places',
          filter: ['==', kind, place],
          minzoom: from,
          maxzoom: until ?? 24,
          layout: { 'text-field': name, 'text-font': FONT, 'text-size': size, 'text-max-width': 7 },
          paint: text(feature),
        };
      }),
    ],
  };
}
