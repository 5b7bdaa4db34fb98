/*
 * Answers the captain's list of rides and the view of a single ride, and works out what his paid
 * rides earned him. List and earnings both start from ownRides; both routes share itemReply, so a
 * ride looks the same in either except for the status of a paid one.
 */
import { type Captain, signedIn } from './auth.ts';
import { itemReply } from './rides/replies.ts';
import { findRide, ridesOf } from './rides/ride.ts';
import { COMMISSION } from './rides/tariff.ts';
import { type Call, good, refused, type Sandbox } from './sandbox.ts';

/**
 * captainId is compared with the person's id, such as 881, not with profileId.
 */
const ownRides = ({ world }: Pick<Call, 'world'>, { id }: Captain) =>
  ridesOf(world).filter(({ captainId }) => captainId === id);

/** What each paid ride has left the captain. */
export const faresOf = (call: Pick<Call, 'world'>, captain: Captain) =>
  ownRides(call, captain)
    .filter(({ status }) => status === 'paid')
    .map(({ changedAt, km, minutes, fare }) => ({ at: changedAt, km, minutes, net: fare * (1 - COMMISSION / 100) }));

export function answerBookings(sandbox: Sandbox): void {
  sandbox.on(
    'GET',
    '/api/booking',
    signedIn((call, captain) => {
      // By the time of the request, not of the last change that faresOf reports.
      const newestFirst = ownRides(call, captain).toSorted((a, b) => b.askedAt - a.askedAt);
      return good(
        newestFirst.map((ride) => {
          // The renaming happens on a copy and only here; the single view below keeps the status
          // that itemReply gives it.
          const item = itemReply(call.world, ride);
          // The list has another word for a paid ride.
          return ride.status === 'paid' ? { ...item, booking: { ...item.booking, statusBook: 'completed' } } : item;
        }),
      );
    }),
  );
  sandbox.on(
    'GET',
    '/api/booking/show/:id',
    signedIn(({ world, params }) => {
      const ride = findRide(world, params.id);
      return ride ? good(itemReply(world, ride)) : refused('الرحلة غير موجودة', 404);
    }),
  );
}
