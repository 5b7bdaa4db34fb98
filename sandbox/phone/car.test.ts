/*
 * Checks the simulated car at two levels: fixesAlong on a real route of the city, and Car across
 * changes of errand.
 */
import { expect, test } from 'vitest';
import { distanceBetween, pointAhead } from '../../src/core/map/geometry.ts';
import { CENTRE } from '../city/plane.ts';
import { routeBetween } from '../city/routes.ts';
import { Car, fixesAlong } from './car.ts';

const far = pointAhead(CENTRE, 220, 2500);

test('a hurried car stays on the street, keeps the speed of a car, and arrives', () => {
  const { points, meters } = routeBetween(CENTRE, far);
  const fixes = fixesAlong(points, { speed: 12.5, haste: 10 });
  expect(fixes.length).toBeLessThan(60);
  expect(Math.max(...fixes.map(({ speed }) => speed))).toBeLessThan(13);
  const driven = fixes.slice(1).reduce((sum, fix, step) => sum + distanceBetween(fixes[step] ?? fix, fix), 0);
  // The sum starts at the first fix, so the stretch before it is taken off the route: its speed
  // times the haste of 10 gives those metres.
  expect(driven / (meters - (fixes[0]?.speed ?? 0) * 10)).toBeGreaterThan(0.95);
  expect(distanceBetween(fixes.at(-1) ?? CENTRE, points.at(-1) ?? CENTRE)).toBeLessThan(1);
});

test('a new errand begins where the car is, and without one it stands', () => {
  const car = new Car();
  const errand = { name: 'there', speed: 10, haste: 10, way: () => [CENTRE, far] };
  for (let second = 0; second < 5; second++) car.drive(errand);
  const here = car.drive({ name: 'stand', speed: 0, haste: 1 });
  // Five calls at 10 metres a second and haste 10 make 500 metres. A precision of -1.5 allows
  // about 16 metres either way.
  expect(distanceBetween(CENTRE, here)).toBeCloseTo(500, -1.5);
  expect(here).toMatchObject({ speed: 0, heading: null });
  const next = car.drive({ ...errand, name: 'back', way: (from) => [from, CENTRE] });
  expect(distanceBetween(here, next)).toBeLessThanOrEqual(100);
});
