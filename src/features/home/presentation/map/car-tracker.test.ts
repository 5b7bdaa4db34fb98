// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FakePositions } from '../../../../core/location/fake-positions';
import { bearingBetween, type GeoPoint, pointAhead } from '../../../../core/map/geometry';
import type { MapCamera, MapController } from '../../../../core/map/map-types';
import { CarTracker, calculateZoomForRadius } from './car-tracker';

const HERE: GeoPoint = { latitude: 31.95, longitude: 35.91 };
const east = (meters: number, from = HERE) => pointAhead(from, 90, meters);

/**
 * Camera changes land at once, without the real glide, so a test can read the goal right after the
 * call.
 */
class FakeMap implements MapController {
  camera: MapCamera = { target: HERE, zoom: 15, bearing: 0, tilt: 0 };
  moves = 0;
  car = HERE;

  /**
   * Counts only the moves that follow the car; animate is not counted when the tracker calls it
   * directly.
   */
  move(camera: Partial<MapCamera>): void {
    this.moves++;
    this.animate(camera);
  }
  animate(camera: Partial<MapCamera>): void {
    this.camera = { ...this.camera, ...camera };
  }
  fit = vi.fn();
  moveMarker(_id: string, position: GeoPoint): void {
    this.car = position;
  }
}

/**
 * Without a cached place the tracker has no previous fix, so the first update takes the jump
 * branch; with one, the first update already counts as driving.
 */
function tracked(cached?: GeoPoint) {
  const positions = new FakePositions();
  const tracker = new CarTracker(positions, cached);
  const map = new FakeMap();
  tracker.attach(map);
  return { tracker, map, positions };
}

/** A fix, and the glide to it. */
async function driveTo(tracker: CarTracker, place: GeoPoint): Promise<void> {
  tracker.applyLocationUpdate(place);
  // A second outlasts both the car's glide of 600 ms and the 500 ms in which following waits for
  // the camera.
  await vi.advanceTimersByTimeAsync(1000);
}

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('the first fix shows the car itself; from the first movement on the camera looks ahead of it', async () => {
  const { tracker, map } = tracked();
  await driveTo(tracker, HERE);
  expect(map.camera).toEqual({ target: HERE, bearing: 0, tilt: 20, zoom: 17 });
  // Two metres are under the threshold of three, so the bearing stays 0. The next fix lies 28 m
  // further and turns it to 90.
  await driveTo(tracker, east(2));
  expect(map.camera.bearing).toBe(0);
  await driveTo(tracker, east(30));
  expect(map.car).toEqual(east(30));
  expect(map.camera.bearing).toBeCloseTo(90, 1);
  // The camera looks 80 m ahead of the car: 30 + 80 = 110.
  expect(map.camera.target.longitude).toBeCloseTo(east(110).longitude, 5);
});

test('the camera turns the short way, ten times a second at most', async () => {
  const { tracker, map } = tracked(HERE);
  const north = pointAhead(HERE, 350, 50);
  await driveTo(tracker, north);
  map.moves = 0;
  await driveTo(tracker, pointAhead(north, 10, 50));
  // The remainder lets a bearing of 370 pass as 10.
  expect(Math.abs(map.camera.bearing % 360)).toBeCloseTo(10, 0);
  // Ten moves a second over a glide of 600 ms make about six; seven leaves room for one more at
  // its edge.
  expect(map.moves).toBeLessThanOrEqual(7);
});

test('a map that the captain moves stays where he left it for five seconds', async () => {
  const { tracker, map } = tracked(HERE);
  await driveTo(tracker, east(20));
  tracker.touch();
  map.camera.target = HERE;
  tracker.rested();
  await driveTo(tracker, east(40));
  expect(map.camera.target).toEqual(HERE);
  // With the second spent in driveTo this makes 5500 ms since the rest, past the pause of 5000.
  await vi.advanceTimersByTimeAsync(4500);
  await driveTo(tracker, east(60));
  expect(map.camera.target).not.toEqual(HERE);

  tracker.touch();
  // Recentering ends the pause at once, and the camera looks at 60 + 80 = 140 m.
  tracker.recenter(east(60));
  expect(map.camera.target.longitude).toBeCloseTo(east(140).longitude, 5);
});

test('the reception area stays in view while the captain drives, and follows each new distance', async () => {
  const { tracker, map } = tracked(HERE);
  await driveTo(tracker, east(20));
  tracker.focusOnReceptionArea(10);
  const zoom = map.camera.zoom;
  // The map was not touched, so this starts no pause; the focus alone holds the camera, even after
  // six seconds.
  tracker.rested();
  await driveTo(tracker, east(40));
  await vi.advanceTimersByTimeAsync(6000);
  await driveTo(tracker, east(60));
  expect(map.camera).toMatchObject({ zoom, bearing: 0, tilt: 0 });
  tracker.setReceptionDistance(20);
  await vi.advanceTimersByTimeAsync(250);
  // Twice the radius halves the scale, which is one zoom level less, once the delay of 250 ms is
  // over.
  expect(map.camera.zoom).toBeCloseTo(zoom - 1, 2);
  tracker.resetFromReceptionArea();
  expect(map.camera).toMatchObject({ target: east(60), zoom: 17, tilt: 20 });
});

// A radius of 0 divides to Infinity, which the clamp brings down to 16.5.
test.each([
  [10, 11.06],
  [0.5, 15.38],
  [100, 7.74],
  [0, 16.5],
])('%d km are seen at zoom %d', (kilometers, zoom) =>
  expect(calculateZoomForRadius(kilometers * 1000, 32)).toBeCloseTo(zoom, 1),
);

test('the phone is asked only with its permission, and only while the map is seen', async () => {
  const { tracker, positions, map } = tracked();
  positions.device.state = 'prompt';
  await tracker.startGpsTracking();
  expect(positions.device.watches.size).toBe(0);
  positions.device.state = 'granted';
  await tracker.startGpsTracking();
  positions.move(HERE, { speed: 8, heading: 120 });
  positions.move(east(2), { speed: 8, heading: 120 });
  await vi.advanceTimersByTimeAsync(1000);
  expect(map.car).toEqual(east(2));
  tracker.rest(true);
  expect(positions.device.watches.size).toBe(0);
  tracker.rest(false);
  // Resuming asks for the permission asynchronously; advancing by 0 lets that promise settle
  // before the watch is counted.
  await vi.advanceTimersByTimeAsync(0);
  expect(positions.device.watches.size).toBe(1);
  expect(bearingBetween(HERE, east(2))).toBeCloseTo(90, 1);
  tracker.close();
  expect(positions.device.watches.size).toBe(0);
});
