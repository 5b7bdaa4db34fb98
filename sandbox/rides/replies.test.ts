/*
 * Checks that the sandbox's two kinds of ride request mean the same to the app. One ride is turned
 * into the data of both events, each is read by the app's own parser, and both results must match
 * one expected order.
 */
import { expect, test } from 'vitest';
import { orderOfAssignment, readAssignment } from '../../src/core/order/assigned-order';
import { parseOrderRequestFromData } from '../../src/core/order/requested-order';
import { captainsOf } from '../auth.ts';
import { CENTRE } from '../city/plane.ts';
import { World } from '../world.ts';
import { eventData } from './replies.ts';
import { newRide } from './ride.ts';

// The first row keeps the fare of 2.6; the second overrides it with 7.25 and has no destination.
test.each([
  [{}, 2.6],
  [{ fare: 7.25, destination: null }, 7.25],
])('the app reads the same order from both kinds of request: %j', (wanted, estimatedPrice) => {
  const world = new World('test');
  const [captain] = captainsOf(world);
  if (!captain) throw new Error('The world has a captain');
  const ride = newRide(world, CENTRE, { fare: 2.6, ...wanted });
  // Passes the data through JSON, as the socket would, so undefined fields are gone before the app
  // reads it.
  const read = (event: string) => JSON.parse(JSON.stringify(eventData(world, ride, captain, event)));
  // An open trip has no destination yet: the app should read zeros and an empty address.
  const to = ride.isOpenTrip ? { latitude: 0, longitude: 0 } : ride.to.point;
  const order = {
    id: String(ride.id),
    clientUserId: String(ride.client.id + 1000),
    captainUserId: '881',
    clientName: ride.client.name,
    clientPhone: ride.client.phone,
    pickupAddress: ride.from.address,
    destinationAddress: ride.isOpenTrip ? '' : ride.to.address,
    pickupLatitude: ride.from.point.latitude,
    pickupLongitude: ride.from.point.longitude,
    destinationLatitude: to.latitude,
    destinationLongitude: to.longitude,
    estimatedPrice,
    status: 'pending',
  };
  // Only the listed fields are compared, so either parser may return more.
  expect(orderOfAssignment(readAssignment(read('captain.assigned')), 1)).toMatchObject(order);
  expect(parseOrderRequestFromData(read('new_order'))).toMatchObject(order);
});
