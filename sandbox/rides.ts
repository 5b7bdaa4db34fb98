/*
 * Answers the captain's calls about a ride: its steps, the payment, the rating, the list of
 * reasons and the passing on to another captain. The calls that move a ride forward share one
 * path, which finds the ride, checks it, records the call, tells the followers and replies with
 * the booking. A payment also settles the captain's wallet.
 */
import { type Captain, signedIn } from './auth.ts';
import type { Fields } from './body.ts';
import { languageOf } from './maps.ts';
import { sendEvent } from './realtime.ts';
import { offerToNext } from './rides/offers.ts';
import { bookingReply } from './rides/replies.ts';
import { commissionOf, discountOf, findRide, type Ride } from './rides/ride.ts';
import { foreign, pay, REASONS, type Refusal, rate, takeStep, UNKNOWN_RIDE } from './rides/steps.ts';
import { type Call, good, type Reply, refused, type Sandbox } from './sandbox.ts';
import { move } from './wallet.ts';

const refuse = (call: Call, { message, status, data }: Refusal): Reply =>
  refused(message[languageOf(call)], status, { data });

/** The captain has the cash. The platform adds what the client did not pay, and takes its share. */
function settle(call: Call, captain: Captain, ride: Ride): void {
  // A discount of 0.5 and a deductionPoint of 0.25 add up to 0.75 for the captain. If nothing was
  // taken off, no promotion movement is written.
  const added = discountOf(ride) + ride.deductionPoint + ride.deductionRegister;
  if (added > 0) move(call, captain, added, 'promotion', 'تعويض خصم الراكب', ride.id);
  move(call, captain, -commissionOf(ride), 'commission', 'عمولة رحلة', ride.id);
}

/** The road of a ride, from its request to the rating of the client. It refuses whatever comes out of order. */
export function answerRides(sandbox: Sandbox): void {
  const on = (
    method: string,
    path: string,
    kept: 'steps' | 'payments' | 'ratings',
    take: (ride: Ride, captain: Captain, body: Fields, call: Call) => Refusal | undefined,
  ) => {
    const answer = (call: Call, captain: Captain): Reply => {
      const { world, params, body } = call;
      // The path holds the id for a step; for a payment or a rating it comes in the body.
      const ride = findRide(world, params.id ?? body.booking_id);
      if (!ride) return refuse(call, UNKNOWN_RIDE);
      // `take` may change the ride itself, so the old status has to be read first.
      const before = ride.status;
      // A foreign captain is refused before `take` runs, so he can't change the ride.
      const refusal = foreign(ride, captain) ?? take(ride, captain, body, call);
      // Refused calls are kept too, with the English reason. For an accepted one `refused` is
      // undefined.
      ride[kept].push({ body, refused: refusal?.message.en });
      if (refusal) return refuse(call, refusal);
      // Built after `take`, so that both the event and the reply show the new state.
      const booking = bookingReply(ride);
      // Whoever follows the ride hears of it, also the captain himself.
      const news = { booking_id: ride.id, status: ride.status, booking };
      // A call that leaves the status alone sends no event.
      if (ride.status !== before) sendEvent(world, `trip.${ride.id}`, 'trip_status', news);
      return good(booking);
    };
    sandbox.on(method, path, signedIn(answer));
  };
  on('PUT', '/api/booking/update-ride/:id', 'steps', takeStep);
  on('POST', '/api/payment', 'payments', (ride, captain, _body, call) => {
    const refusal = pay(ride);
    // Money moves only once the payment is accepted.
    if (!refusal) settle(call, captain, ride);
    return refusal;
  });
  on('POST', '/api/gratuity', 'ratings', rate);

  sandbox.on(
    'GET',
    '/api/booking/questions',
    signedIn(() => good(REASONS)),
  );
  sandbox.on(
    'POST',
    '/api/booking/sendToCaptain',
    signedIn((call, captain) => {
      const ride = findRide(call.world, call.body.booking_id);
      if (!ride) return refuse(call, UNKNOWN_RIDE);
      const refusal = foreign(ride, captain);
      if (refusal) return refuse(call, refusal);
      // A ride that is no longer pending is offered to nobody, yet the captain gets the same good
      // answer.
      if (ride.status === 'pending') offerToNext(call.world, ride);
      return good(null);
    }),
  );
}
