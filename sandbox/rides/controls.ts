import { captainsOf } from '../auth.ts';
import { CENTRE } from '../city/plane.ts';
import { positionOf } from '../location.ts';
import { type Call, type Reply, refused, type Sandbox } from '../sandbox.ts';
import { cancelByClient, offer, tell } from './offers.ts';
import { findRide, newRide, type Ride } from './ride.ts';

/**
 * For tests and developers:
 * - POST "/sandbox/ride" asks a captain for a ride at once. The body may hold what `Wanted` lists, "captain" (the
 *   first one otherwise) and "event" (the request's realtime event).
 * - GET "/sandbox/ride/:id" shows the ride as the backend has it, with every call about it.
 * - POST "/sandbox/ride/:id/cancel" is the client who cancels, for a "reason" if he likes.
 * - POST "/sandbox/ride/:id/event" sends the "event", be it late or once more. Its "data" is put over the usual one.
 */
export function answerRideControls(sandbox: Sandbox): void {
  const captainIn = ({ world, body }: Call, id: unknown = body.captain) => {
    const captains = captainsOf(world);
    const captain = id === undefined ? captains[0] : captains.find((known) => known.id === id);
    if (!captain) throw new Error(`No captain ${id}`);
    return captain;
  };
  sandbox.on('POST', '/sandbox/ride', (call) => {
    const { world, body } = call;
    const captain = captainIn(call);
    const ride = newRide(world, positionOf(world, captain.id) ?? CENTRE, body);
    const heardBy = offer(world, ride, captain, body.event === undefined ? undefined : String(body.event));
    return { body: { ...ride, heardBy } };
  });
  const on = (method: string, path: string, answer: (ride: Ride, call: Call) => Reply) =>
    sandbox.on(method, `/sandbox/ride/:id${path}`, (call) => {
      const ride = findRide(call.world, call.params.id);
      return ride ? answer(ride, call) : refused('No such ride', 404);
    });
  on('GET', '', (ride) => ({ body: ride }));
  on('POST', '/cancel', (ride, { world, body }) => {
    cancelByClient(world, ride, body.reason === undefined ? undefined : String(body.reason));
    return { body: ride };
  });
  on('POST', '/event', (ride, call) => {
    const captain = captainIn(call, ride.captainId ?? ride.asked[0]);
    return { body: { heardBy: tell(call.world, ride, captain, String(call.body.event), Object(call.body.data)) } };
  });
}
