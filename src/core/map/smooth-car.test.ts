// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type DrawnCar, SmoothCar } from './smooth-car';

const at = (longitude: number) => ({ latitude: 32, longitude });

// `SmoothCar` asks for frames and measures its way with `performance.now`, so both have to follow
// the faked clock.
beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

function make() {
  const moves: DrawnCar[] = [];
  const follows: number[] = [];
  const car = new SmoothCar(at(35), {
    milliseconds: 600,
    onMove: (drawn) => moves.push(drawn),
    onFollow: () => follows.push(performance.now()),
  });
  return { car, moves, follows };
}

test('glides evenly, turns the short way, and ends exactly at the fix', () => {
  const { car, moves } = make();
  car.jumpTo(at(35), 350);
  car.driveTo(at(36), 10);
  // 304 of 600 ms is a part of about 0.51, which the range below allows for.
  vi.advanceTimersByTime(304);
  const part = car.drawn.position.longitude - 35;
  expect(part).toBeGreaterThan(0.45);
  expect(part).toBeLessThan(0.55);
  const bearing = car.drawn.bearing;
  // From 350 to 10 the short way is 20 degrees, so the bearing runs on towards 370. Halfway it is
  // near 360, and the remainder brings the difference back to about 10.
  expect((((bearing - 350 + 360) % 360) + 360) % 360).toBeCloseTo(part * 20, 5);
  vi.advanceTimersByTime(400);
  expect(car.drawn.position).toEqual(at(36));
  expect((car.drawn.bearing + 360) % 360).toBeCloseTo(10, 5);
  const drawn = moves.length;
  vi.advanceTimersByTime(1000);
  expect(moves).toHaveLength(drawn);
});

test('a fix on the way starts from where the car is drawn', () => {
  const { car } = make();
  car.driveTo(at(36), 0);
  vi.advanceTimersByTime(304);
  const { longitude } = car.drawn.position;
  car.driveTo(at(34), 0);
  vi.advanceTimersByTime(16);
  // One frame covers 16 of 600 ms of a way of about 1.5 degrees, some 0.04. Setting out from
  // either fix instead would show as a leap of about half a degree.
  expect(Math.abs(car.drawn.position.longitude - longitude)).toBeLessThan(0.1);
  vi.advanceTimersByTime(600);
  expect(car.drawn.position).toEqual(at(34));
});

test('the camera follows ten times a second at most, and once more at the end', () => {
  const { car, follows } = make();
  car.driveTo(at(36), 0);
  vi.advanceTimersByTime(700);
  expect(follows.length).toBeGreaterThanOrEqual(5);
  expect(follows.length).toBeLessThanOrEqual(7);
  // The last call is left out, since the arrival tells the camera without waiting for the 100 ms
  // to pass.
  const gaps = follows.slice(1, -1).map((time, index) => time - (follows[index] ?? 0));
  expect(Math.min(...gaps)).toBeGreaterThanOrEqual(100);
});

test('unseen, it draws nothing; seen again, it stands at its latest fix', () => {
  const { car, moves } = make();
  car.driveTo(at(36), 90);
  vi.advanceTimersByTime(100);
  car.rest(true);
  const before = moves.length;
  car.driveTo(at(37), 180);
  vi.advanceTimersByTime(1000);
  expect(moves).toHaveLength(before);
  // At rest a new fix is taken over at once, without a glide and without a call to `onMove`.
  expect(car.drawn).toEqual({ position: at(37), bearing: 180 });
  car.rest(false);
  expect(moves.at(-1)).toEqual({ position: at(37), bearing: 180 });
});
