/*
 * Names points, finds places by text and draws random ones for rides, all within the made-up city.
 * Streets and places lie on a flat plane in metres, so results pass through toPlace on their way
 * out. A point near the city is moved onto the closest named street; one farther off than OUTSIDE
 * gets the nearest town instead. somewhereNear ends in addressOf too, so its points follow the
 * same rule.
 */
import { distanceBetween, type GeoPoint, pointAhead } from '../../src/core/map/geometry.ts';
import { city, type Street } from './city.ts';
import { TOWNS } from './country.ts';
import { gap, type Point, toPlace, toPlane } from './plane.ts';
import { OUTSIDE, streetNear } from './routes.ts';
import { EDGE, PLACES, type Place } from './sketch.ts';

export type Language = 'ar' | 'en';

export interface Address {
  /**
   * Where the address lies, which is not the place that was asked about: addressOf moves it to the
   * street or town.
   */
  point: GeoPoint;
  address: string;
  kind: 'street_address' | 'route' | 'neighborhood' | 'point_of_interest' | 'locality';
}

const CITY = { ar: 'عمّان', en: 'Amman' };
const COUNTRY = { ar: 'الأردن', en: 'Jordan' };

const written = (language: Language, ...parts: string[]): string =>
  [...parts, COUNTRY[language]].join(language === 'ar' ? '، ' : ', ');

/**
 * Nearest by the one point that a district has in the sketch; districts have no borders here.
 */
function districtOf(point: Point): Place | undefined {
  const districts = PLACES.filter(({ kind }) => kind === 'district');
  return districts.toSorted((one, other) => gap(one.at, point) - gap(other.at, point))[0];
}

function inCity(language: Language, name: string, at: Point): string {
  const district = districtOf(at)?.[language];
  // A district is its own nearest one and would be named twice, so Sweifieh becomes "Sweifieh,
  // Amman, Jordan".
  return written(language, name, ...(district && district !== name ? [district] : []), CITY[language]);
}

/**
 * Short lanes and the rings of roundabouts have no name and would give an address of just a house
 * number.
 */
const hasName = ({ ar }: Street): boolean => ar !== '';

/** What a passer-by would call the place; far from the city, the nearest town. */
export function addressOf(place: GeoPoint, language: Language): Address {
  const { at, piece, meters } = streetNear(place, hasName);
  const street = city().streets[piece.street];
  if (!street || meters > OUTSIDE) return townNear(place, language);
  // Made up from the position, so the same spot keeps its number, between 1 and 98. At [1200,
  // -600] it is 100 + 50 = 150, leaving 52, hence 53.
  const house = (Math.round(Math.abs(at[0]) / 12 + Math.abs(at[1]) / 12) % 98) + 1;
  return { point: toPlace(at), address: inCity(language, `${street[language]} ${house}`, at), kind: 'street_address' };
}

function townNear(place: GeoPoint, language: Language): Address {
  const towns = Object.entries(TOWNS).map(([en, { ar, at }]) => {
    // TOWNS lists longitude first, unlike GeoPoint.
    const point = { latitude: at[1], longitude: at[0] };
    return { name: { ar, en }, point, meters: distanceBetween(place, point) };
  });
  const [nearest] = towns.sort((one, other) => one.meters - other.meters);
  const name = nearest?.name ?? CITY;
  return { point: nearest?.point ?? place, address: written(language, name[language]), kind: 'locality' };
}

/** Letters that people write in different ways become one. */
const plain = (text: string): string =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}|\u0640/gu, '')
    .replace(/[أإآ]/g, 'ا')
    .replace(/ة/g, 'ه')
    .replace(/ى/g, 'ي')
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim();

/** Places and streets whose name in either language holds all words of the text; the well-known ones first. */
export function findAddresses(text: string, language: Language): Address[] {
  const words = plain(text).split(' ').filter(Boolean);
  if (words.length === 0) return [];
  const matches = ({ ar, en }: { ar: string; en: string }) => {
    // Both languages, city and country are in the name, so "mecca street" works for an Arabic
    // answer and a city typed along does no harm. Words match anywhere, even inside a longer word.
    const name = plain(`${ar} ${en} ${CITY.ar} ${CITY.en} ${COUNTRY.ar} ${COUNTRY.en}`);
    return words.every((word) => name.includes(word));
  };
  const places = PLACES.filter(matches).map((place): Address => {
    const kind = place.kind === 'district' ? 'neighborhood' : 'point_of_interest';
    return { point: toPlace(place.at), address: inCity(language, place[language], place.at), kind };
  });
  const streets = city()
    .streets.filter((street) => hasName(street) && matches(street))
    .map((street): Address => {
      // The middle point of the line, not the middle of its length: index 2 of five points, 1 of
      // four.
      const middle = street.line[Math.floor((street.line.length - 1) / 2)] ?? [0, 0];
      return { point: toPlace(middle), address: inCity(language, street[language], middle), kind: 'route' };
    });
  // Small streets share a limited set of names, so one address can occur repeatedly. The Map keeps
  // the first one's position and the last one's value.
  const found = new Map([...places, ...streets].map((address) => [address.address, address]));
  return [...found.values()].slice(0, 6);
}

/** A random address within so many metres. It stays inside the city, where there are streets. */
export function somewhereNear(
  place: GeoPoint,
  meters: number,
  { language = 'ar', random = Math.random }: { language?: Language; random?: () => number } = {},
): { point: GeoPoint; address: string } {
  // The root spreads them evenly over the whole circle.
  const [x, y] = toPlane(pointAhead(place, random() * 360, Math.sqrt(random()) * meters));
  // Points beyond the edge are pulled back to 200 metres inside it, so addressOf looks for a
  // street and not for a town.
  const margin = 200;
  const inside: Point = [
    Math.min(EDGE.east - margin, Math.max(EDGE.west + margin, x)),
    Math.min(EDGE.north - margin, Math.max(EDGE.south + margin, y)),
  ];
  // Moving to the street can carry the point somewhat farther away than meters.
  const { point, address } = addressOf(toPlace(inside), language);
  return { point, address };
}
