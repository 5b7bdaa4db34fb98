/*
 * Checks the geometry helpers and the polyline decoder against known distances, directions and
 * points. The cases gather where such sums tend to break: the date line, a full turn, the poles
 * and a text that ends too early.
 */
import { expect, test } from 'vitest';
import { bearingBetween, distanceBetween, normalizePoint, pointAhead, turnShortWay } from './geometry';
import { decodePolyline } from './polyline';

const circle = { latitude: 31.9539, longitude: 35.9106 };
const aqaba = { latitude: 29.532, longitude: 35.006 };

test('distances and bearings agree with the globe', () => {
  // Zero digits allow a difference below 0.5, here half a kilometre.
  expect(distanceBetween(circle, aqaba) / 1000).toBeCloseTo(283, 0);
  expect(distanceBetween(circle, circle)).toBe(0);
  // The longitudes differ by 359 degrees, yet the way across the date line is one degree, about
  // 111 kilometres.
  expect(distanceBetween({ latitude: 0, longitude: 179.5 }, { latitude: 0, longitude: -179.5 })).toBeCloseTo(111195, 0);
  expect(bearingBetween(circle, { ...circle, latitude: 32 })).toBe(0);
  // The shortest way to a place due west sets out slightly north of west, at about 270.2 degrees,
  // hence the tolerance.
  expect(bearingBetween(circle, { ...circle, longitude: 35 })).toBeCloseTo(270, 0);
  expect(bearingBetween(circle, aqaba)).toBeCloseTo(198, 0);
});

test.each([0, 45, 200, 359])('the point 120 metres ahead at %i degrees lies there', (bearing) => {
  const ahead = pointAhead(circle, bearing, 120);
  expect(distanceBetween(circle, ahead)).toBeCloseTo(120, 3);
  expect(bearingBetween(circle, ahead)).toBeCloseTo(bearing, 3);
});

// Angles may lie beyond one turn: 730 points the same way as 10, so reaching 350 means 20 back, to
// 710. An exact half turn, 90 to 270, goes clockwise.
test.each([
  { from: 350, to: 10, end: 370 },
  { from: 10, to: 350, end: -10 },
  { from: 370, to: 20, end: 380 },
  { from: 730, to: 350, end: 710 },
  { from: -700, to: 30, end: -690 },
  { from: 90, to: 270, end: 270 },
])('from $from to $to turns to $end', ({ from, to, end }) => expect(turnShortWay(from, to)).toBe(end));

test('longitudes are wrapped around the globe', () => {
  // 180 itself becomes -180, because the upper end is excluded.
  expect(normalizePoint({ latitude: 91, longitude: 180 })).toEqual({ latitude: 90, longitude: -180 });
  expect(normalizePoint({ latitude: 0, longitude: -541 })).toEqual({ latitude: 0, longitude: 179 });
});

test('encoded lines are read, also when cut short', () => {
  const line = [
    { latitude: 38.5, longitude: -120.2 },
    { latitude: 40.7, longitude: -120.95 },
    { latitude: 43.252, longitude: -126.453 },
  ];
  expect(decodePolyline('_p~iF~ps|U_ulLnnqC_mqNvxq`@')).toEqual(line);
  // The cut falls inside the third point, which is then left out whole.
  expect(decodePolyline('_p~iF~ps|U_ulLnnqC_mqNvx')).toEqual(line.slice(0, 2));
  expect(decodePolyline('')).toEqual([]);
});
