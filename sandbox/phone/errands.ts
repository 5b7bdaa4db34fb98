import { type GeoPoint, pointAhead } from '../../src/core/map/geometry.ts';
import { captainsOf } from '../auth.ts';
import { routeBetween } from '../city/routes.ts';
import { isOnline } from '../rides/offers.ts';
import { isRunning, type Ride, ridesOf } from '../rides/ride.ts';
import type { World } from '../world.ts';
import type { Errand } from './car.ts';

const STAND: Errand = { name: 'stand', speed: 0, haste: 1 };

/** Nobody wants to wait for half an hour at his desk. */
const toPlace = (name: string, place: GeoPoint): Errand => ({
  name,
  way: (from) => routeBetween(from, place).points,
  speed: 12.5,
  haste: 10,
});

/** Past three corners and back. */
const AROUND_THE_BLOCK: Errand = {
  name: 'cruise',
  way: (from) => {
    const corners = [from, pointAhead(from, 20, 300), pointAhead(from, 65, 420), pointAhead(from, 110, 300), from];
    return corners.slice(1).flatMap((corner, index) => routeBetween(corners[index] ?? from, corner).points);
  },
  speed: 8,
  haste: 1,
  isEndless: true,
};

/** The client gets in, and the captain's app hears that the trip has begun. */
const GETTING_IN = 3000;

function errandIn(ride: Ride): Errand {
  if (Date.now() - ride.changedAt < GETTING_IN) return STAND;
  if (ride.status === 'confirmed') return toPlace(`to client ${ride.id}`, ride.from.point);
  if (ride.status === 'start_trip') return toPlace(`to destination ${ride.id}`, ride.to.point);
  return STAND;
}

/** What a captain would do now: drive his ride, or cruise while he waits for one. */
export function errandOf(world: World): Errand {
  const ride = ridesOf(world)
    .filter(isRunning)
    .toSorted((one, other) => other.changedAt - one.changedAt)[0];
  if (ride) return errandIn(ride);
  return captainsOf(world).some((captain) => isOnline(world, captain)) ? AROUND_THE_BLOCK : STAND;
}
