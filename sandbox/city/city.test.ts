/*
 * Tests the city in the form the sandbox serves it, with nothing replaced by mocks: the plane
 * against the globe, addresses, routes, the search and the encoded line. Places are either fixed
 * or drawn from a seeded generator, so a failure comes back on the next run.
 */
import { expect, test } from 'vitest';
import { distanceBetween, pointAhead } from '../../src/core/map/geometry.ts';
import { decodePolyline } from '../../src/core/map/polyline.ts';
import { addressOf, findAddresses, somewhereNear } from './addresses.ts';
import { encodePolyline } from './encode-polyline.ts';
import { numbersFrom, toPlace, toPlane } from './plane.ts';
import { routeBetween } from './routes.ts';

const seventhCircle = { latitude: 31.9572, longitude: 35.8604 };
const downtown = { latitude: 31.9506, longitude: 35.9336 };
const aqaba = { latitude: 29.53, longitude: 35 };

test('the flat sheet and the globe agree', () => {
  // Onto the plane and back may cost half a metre at most.
  expect(distanceBetween(toPlace(toPlane(downtown)), downtown)).toBeLessThan(0.5);
});

test('random addresses lie on streets nearby, and every two of them are joined by a route', () => {
  const random = numbersFrom(42);
  for (let ride = 0; ride < 15; ride++) {
    const from = somewhereNear(seventhCircle, 4000, { random });
    const to = somewhereNear(downtown, 3000, { random });
    // 300 metres more than asked for, because the drawn point is moved to the nearest named
    // street.
    expect(distanceBetween(from.point, seventhCircle)).toBeLessThan(4300);
    expect(from.address).toMatch(/عمّان، الأردن$/);

    const { points, meters, seconds } = routeBetween(from.point, to.point);
    // If the route were empty, aqaba would stand in and be far too distant to pass.
    expect(distanceBetween(points[0] ?? aqaba, from.point)).toBeLessThan(2);
    expect(distanceBetween(points.at(-1) ?? aqaba, to.point)).toBeLessThan(2);
    const straight = distanceBetween(from.point, to.point);
    // No route is shorter than the straight line; Math.floor leaves room for a route given in
    // whole metres.
    expect(meters).toBeGreaterThanOrEqual(Math.floor(straight));
    // The 500 metres are for short rides, where one detour weighs much: 1000 metres straight allow
    // just under 2500.
    expect(meters).toBeLessThan(straight * 2 + 500);
    // Metres per second times 3.6 are km/h, so 10 becomes 36.
    expect((meters / seconds) * 3.6).toBeGreaterThan(15);
    expect((meters / seconds) * 3.6).toBeLessThan(60);
    // slice(1) shifts the index by one, so points[step] is the point before this one.
    const steps = points.slice(1).map((point, step) => distanceBetween(points[step] ?? point, point));
    expect(Math.max(...steps)).toBeLessThan(80);
  }
});

test('roundabouts are driven counter-clockwise', () => {
  const third = { latitude: 31.9536, longitude: 35.9108 };
  const [west, east] = [pointAhead(third, 275, 300), pointAhead(third, 100, 300)];
  // How near the route comes to a spot 32 metres from the centre in the given direction.
  const passes = (from: typeof west, to: typeof west, bearing: number) =>
    Math.min(...routeBetween(from, to).points.map((point) => distanceBetween(point, pointAhead(third, bearing, 32))));
  // Counter-clockwise, the way east leads past the south side, near 190 degrees, and the way west
  // past the north.
  expect(passes(west, east, 190)).toBeLessThan(12);
  expect(passes(east, west, 10)).toBeLessThan(12);
});

test('a place outside the city gets the name of its town and a way into the city', () => {
  expect(addressOf(aqaba, 'en').address).toBe('Aqaba, Jordan');
  // In kilometres: the route starts at the far place itself, not at the edge of the city.
  expect(routeBetween(aqaba, downtown).meters / 1000).toBeGreaterThan(280);
});

test.each([
  { text: 'مكه', language: 'ar', found: 'شارع مكة' },
  { text: 'mecca street', language: 'ar', found: 'شارع مكة' },
  { text: 'الصويفيه عمان', language: 'en', found: 'Sweifieh, Amman, Jordan' },
] as const)('"$text" finds $found', ({ text, language, found }) => {
  // Only contained, since district, city and country follow the name.
  expect(findAddresses(text, language)[0]?.address).toContain(found);
});

test('nothing is found for a text that names nothing', () => {
  // Blanks leave no words at all and must not match everything; "qqq" is a word that matches
  // nothing.
  expect(findAddresses('  ', 'ar')).toEqual([]);
  expect(findAddresses('qqq', 'en')).toEqual([]);
});

test('an encoded line is read back', () => {
  // The third point is south and west, so negative values and long jumps are covered. Few decimals
  // keep rounding from spoiling the exact comparison.
  const line = [seventhCircle, downtown, { latitude: -33.5, longitude: -70.25 }];
  expect(decodePolyline(encodePolyline(line))).toEqual(line);
});
