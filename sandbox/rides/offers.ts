import { type Captain, captainsOf } from '../auth.ts';
import { shiftOf } from '../home.ts';
import { positionOf } from '../location.ts';
import { sendEvent } from '../realtime.ts';
import { perWorld, type World } from '../world.ts';
import { eventData } from './replies.ts';
import { isAsked, isRunning, newRide, type Ride, ridesOf, type Wanted } from './ride.ts';
import { change } from './steps.ts';

const SECOND = 1000;
/** The app reports a captain every 5 seconds while he is online. */
const SILENCE = 12 * SECOND;
const FIRST_RIDE = 8 * SECOND;
const NEXT_RIDE = 20 * SECOND;
/** The app answers for a captain who does not; after this time it can't be there any more. */
const ANSWER = 40 * SECOND;
/** Without news for so long the captain has surely lost the ride, with his browser's data for example. */
const FORGOTTEN = 300 * SECOND;

export const isOnline = (world: World, captain: Captain): boolean =>
  shiftOf({ world }, captain).isOnline && Date.now() - (positionOf(world, captain.id)?.time ?? 0) < SILENCE;

/** Tells a captain something about a ride, and how many connections heard it. */
export const tell = (world: World, ride: Ride, captain: Captain, event: string, more: object = {}): number =>
  sendEvent(world, `captain.${captain.id}`, event, { ...eventData(world, ride, captain, event), ...more });

/** Asks the captain whether he takes the ride. */
export function offer(world: World, ride: Ride, captain: Captain, event = 'captain.assigned'): number {
  ride.asked.push(captain.id);
  ride.changedAt = Date.now();
  return tell(world, ride, captain, event);
}

/** The client changes his mind, or has waited long enough for an answer. */
export function cancelByClient(world: World, ride: Ride, reason?: string): void {
  change(ride, 'cancelled');
  const captains = captainsOf(world).filter(({ id }) => ride.asked.includes(id));
  for (const captain of captains) tell(world, ride, captain, 'order.cancelled', { reason });
}

/** A captain has declined: whoever else is free is asked. */
export function offerToNext(world: World, ride: Ride): void {
  const next = captainsOf(world).find(
    (captain) => !ride.asked.includes(captain.id) && isOnline(world, captain) && !isBusy(world, captain),
  );
  if (next) offer(world, ride, next);
}

function isBusy(world: World, { id }: Captain): boolean {
  const isOpen = (ride: Ride) => isAsked(ride, id) || (ride.captainId === id && isRunning(ride));
  return ridesOf(world).some((ride) => isOpen(ride) && Date.now() - ride.changedAt < FORGOTTEN);
}

/** What makes the rides differ, one after the other. */
const KINDS: readonly Wanted[] = [
  {},
  { discountPercentage: 20, promoCode: 'AMMAN20' },
  { destination: null },
  { discountAmount: 0.5, promoCode: 'JAMIA', deductionPoint: 0.25 },
];

interface Demand {
  /** By captain. */
  onlineSince: Map<number, number>;
  /** How many rides have come by themselves. */
  rides: number;
}

const demandOf = perWorld<Demand>(() => ({ onlineSince: new Map(), rides: 0 }));

/** Called every second: clients ask the captains who are online and free, and give up on those who don't answer. */
export function passTime(world: World): void {
  const rides = ridesOf(world);
  for (const ride of rides) {
    if (ride.status === 'pending' && Date.now() - ride.changedAt >= ANSWER) cancelByClient(world, ride);
  }
  const demand = demandOf(world);
  for (const captain of captainsOf(world)) {
    const position = positionOf(world, captain.id);
    if (!position || !isOnline(world, captain)) {
      demand.onlineSince.delete(captain.id);
      continue;
    }
    const since = demand.onlineSince.get(captain.id) ?? Date.now();
    demand.onlineSince.set(captain.id, since);
    const last = rides.findLast(({ asked }) => asked.includes(captain.id))?.changedAt ?? 0;
    if (Date.now() < Math.max(since + FIRST_RIDE, last + NEXT_RIDE) || isBusy(world, captain)) continue;
    offer(world, newRide(world, position, KINDS[demand.rides++ % KINDS.length]), captain);
  }
}
