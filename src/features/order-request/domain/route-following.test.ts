/*
 * Checks the geometry and the estimates behind following a route, with distances given in metres
 * and turned into degrees around a fixed latitude.
 */
import { describe, expect, test } from 'vitest';
import { realisticTravelTime, smoothBearing, snapToRoute, zoomForSpeed } from './route-following';

/**
 * Degrees of latitude in one metre.
 */
const METRE = 0.000008993;
/** Straight north from the town, in steps of 500 m. */
const route = [0, 500, 1000].map((metres) => ({ latitude: 31.95 + metres * METRE, longitude: 35.91 }));
/**
 * A degree of longitude shrinks with the cosine of the latitude, hence the division. 600 m north
 * lies on the route's second part.
 */
const beside = (metres: number, north = 600) => ({
  latitude: 31.95 + north * METRE,
  longitude: 35.91 + (metres * METRE) / Math.cos((31.95 * Math.PI) / 180),
});

describe('a position beside the route', () => {
  // One metre either side of the 40 m limit: on the route its direction counts, off it the phone's
  // heading.
  test.each([
    [39, true, 0],
    [41, false, 90],
  ])('%s m away is on it: %s', (metres, isOnRoute, bearing) => {
    const snapped = snapToRoute({ point: beside(metres), speed: 10, heading: 90 }, route, 270);
    expect(snapped).toMatchObject({ isOnRoute, segment: 1 });
    expect(snapped.bearing).toBeCloseTo(bearing, 5);
  });

  test('a standing car keeps its direction where there is no route', () => {
    expect(snapToRoute({ point: beside(0), speed: 0.1, heading: 90 }, [], 270).bearing).toBe(270);
  });
});

// 350° to 10° is a turn of 20°, of which 0.4 is taken: 358°.
test.each([
  [350, 10, 358],
  [10, 350, 2],
  [0, 90, 36],
])('from %s° towards %s° the car turns to %s°', (from, to, result) => {
  expect(smoothBearing(from, to)).toBeCloseTo(result, 5);
});

// 14 km at 18 km/h take 46.7 minutes, plus a buffer of 8.4.
test.each([
  [14, 8, 55],
  [14, 3, 25],
  [1.4, 12, 5],
  [0, 12, 3],
  [2.8, 18, 12],
])('%s km at %s o’clock take %s minutes', (kilometres, hour, minutes) => {
  expect(realisticTravelTime(kilometres, hour)).toBe(minutes);
});

test('the faster, the wider the view', () => {
  expect([0, 5, 15, 24, 30].map(zoomForSpeed)).toEqual([18, 17.5, 17, 16, 15.5]);
});
