/*
 * Drives the route's cubit with hand-made positions and a fixed answer from the directions, then
 * checks the words, the number of requests and the car's bearing. The fake trip never changes, so
 * its target stays the pickup throughout.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { setTexts } from '../../../../core/i18n/translate';
import type { Position } from '../../../../core/location/position-source';
import type { RoadRoute } from '../../../../core/map/directions';
import { orderFromJson } from '../../../../core/order/order-request';
import type { TripStore } from '../../data/trip-store';
import { freshTrip } from '../../domain/trip-steps';
import type { OrderNavigationCubit } from './order-navigation-cubit';
import { TripRouteCubit } from './trip-route-cubit';

const METRE = 0.000008993;
/**
 * Longitude is fixed, so every place lies on one line northwards and distances can be read off the
 * argument.
 */
const north = (metres: number) => ({ latitude: 31.95 + metres * METRE, longitude: 35.91 });
const order = orderFromJson({ id: '7', pickup_latitude: north(4000).latitude, pickup_longitude: 35.91 });

beforeEach(() => setTexts({ distance_km: '{distance} km', estimated_time_mins: '{minutes} min' }));

/**
 * Without a road the directions answer undefined, and the cubit falls back to its estimate.
 */
async function onTheWay(road?: RoadRoute) {
  let move: (position: Position) => void = () => undefined;
  const route = vi.fn(async () => road);
  const cubit = new TripRouteCubit(
    { trip: freshTrip(order), listen: () => () => undefined } as unknown as OrderNavigationCubit,
    {
      watch: (listener) => {
        // Caught when start() subscribes, so at() has an effect only after that.
        move = listener;
        return () => undefined;
      },
    },
    { route },
    { saveRoute: async () => undefined } as unknown as TripStore,
  );
  cubit.start();
  const at = (metres: number, heading?: number) =>
    move({ ...north(metres), time: Date.now(), accuracy: 5, speed: 10, heading });
  // The first position triggers the request: start() already had a target but nowhere to measure
  // from.
  at(0);
  await vi.waitFor(() => expect(cubit.state.points.length).toBeGreaterThan(1));
  return { cubit, at, route };
}

test('what is left of the way shrinks while the captain drives', async () => {
  const points = [0, 1000, 3000, 4000].map(north);
  const { cubit, at, route } = await onTheWay({ points, meters: 4000, seconds: 480 });
  // At 520 m, 3480 of 4000 m are left, a part of 0.87: 3.48 km reads '3.5 km', and 6.96 minutes
  // round up to 7. At 3990 m the minutes stop at 1, though the distance already reads 0.0.
  const left = [0, 520, 2010, 3990].map((metres) => {
    at(metres);
    return [cubit.state.distance, cubit.state.time];
  });
  expect(left).toEqual([
    ['4.0 km', '8 min'],
    ['3.5 km', '7 min'],
    ['2.0 km', '4 min'],
    ['0.0 km', '1 min'],
  ]);
  // The captain stayed on his route, so no second one was asked for.
  expect(route).toHaveBeenCalledOnce();
});

test('an estimate shrinks as well', async () => {
  const { cubit, at } = await onTheWay();
  // Longer than the straight 4 km. The words shrink by the part of the line still ahead, so they
  // reach zero at the target all the same.
  expect(cubit.state).toMatchObject({ isEstimate: true, distance: '5.6 km' });
  at(4000);
  expect(cubit.state.distance).toBe('0.0 km');
});

test('a captain who drives back along his route sees his car drive back', async () => {
  const { cubit, at } = await onTheWay({ points: [0, 4000].map(north), meters: 4000, seconds: 480 });
  // Twenty positions from 1000 m back to 810 m, since the bearing is smoothed and needs several to
  // turn round.
  for (let fix = 0; fix < 20; fix++) at(1000 - fix * 10, 180);
  expect(cubit.state.car?.bearing).toBeCloseTo(180, 0);
});
