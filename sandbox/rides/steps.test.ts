/*
 * Checks the order of a ride's steps, its refusals, payment and rating, without HTTP. asked()
 * gives a fresh world and ride, and its step helper sends a captain's step through foreign and
 * then takeStep. ROAD holds the steps of a normal ride; the table walks part of it before trying
 * the step in question.
 */
import { expect, test } from 'vitest';
import { captainsOf } from '../auth.ts';
import type { Fields } from '../body.ts';
import { World } from '../world.ts';
import { newRide, type Ride } from './ride.ts';
import { foreign, pay, rate, takeStep } from './steps.ts';

const AMMAN = { latitude: 31.95, longitude: 35.91 };
/**
 * takeStep reads only amount of these two; new_amount comes along without effect on the ride.
 */
const FARE = { amount: 10, new_amount: '10.00' };

/** A ride that the first two captains were asked for. */
function asked() {
  const world = new World('test');
  const [captain, other] = captainsOf(world);
  if (!captain || !other) throw new Error('The world has two captains');
  const ride = newRide(world, AMMAN, { distance: 1 });
  // newRide leaves asked empty; without these ids foreign would refuse both captains.
  ride.asked.push(captain.id, other.id);
  // more is spread last, so a row can replace captain_id and pass for somebody else. foreign goes
  // first, and its refusal keeps takeStep from running.
  const step = (status: string, more: Fields = {}, by = captain) =>
    foreign(ride, by) ?? takeStep(ride, by, { status, captain_id: String(by.id), ...more });
  return { ride, captain, other, step };
}

/**
 * The number of steps taken cuts this list: 2 leaves the ride at driver_arrived, 4 at finished.
 */
const ROAD: readonly [string, Fields?][] = [['confirmed'], ['driver_arrived'], ['start_trip'], ['finished', FARE]];

test.each<[taken: number, step: string, more: Fields, refused: RegExp | undefined, status: Ride['status']]>([
  [0, 'driver_arrived', {}, /arrival now/, 'pending'],
  [0, 'finished', FARE, /under way/, 'pending'],
  [0, 'flying', {}, /Unknown status/, 'pending'],
  [0, 'confirmed', { captain_id: '882' }, /not your account/, 'pending'],
  [0, 'cancelled', { cancel_reason: 1 }, undefined, 'pending'], // the other captain may still take it
  [1, 'confirmed', {}, /already accepted/, 'confirmed'],
  [1, 'start_trip', {}, /start the trip now/, 'confirmed'],
  [1, 'cancelled', { cancel_reason: 2 }, undefined, 'cancelled'],
  [1, 'cancelled', { cancel_reason: 77 }, /Unknown reason/, 'confirmed'],
  [2, 'driver_arrived', {}, /arrival now/, 'driver_arrived'],
  [2, 'cancel after trip', { cancel_reason: 3 }, /not under way/, 'driver_arrived'],
  [3, 'cancelled', { cancel_reason: 1 }, /already started/, 'start_trip'],
  [3, 'cancel after trip', { cancel_reason: 3 }, undefined, 'cancel after trip'],
  [3, 'finished', {}, /fare is missing/, 'start_trip'],
  [4, 'finished', FARE, /under way/, 'finished'],
])('after %i steps "%s" with %j', (taken, status, more, refused, then) => {
  const { ride, step } = asked();
  for (const [before, fields] of ROAD.slice(0, taken)) expect(step(before, fields)).toBeUndefined();
  const refusal = step(status, more);
  if (refused) expect(refusal?.message.en).toMatch(refused);
  else expect(refusal).toBeUndefined();
  // A refused step must leave the status as it was, so this is checked after refusals too.
  expect(ride.status).toBe(then);
});

test('a ride has one captain, and only one with less than a dinar of debt', () => {
  const { ride, captain, other, step } = asked();
  // -1.50 is a debt of 1.5, which reaches the limit of 1 and comes back in data; -0.99 stays under
  // it, and the ride can be accepted.
  captain.wallet.amount = '-1.50';
  expect(step('confirmed')).toMatchObject({ status: 400, data: 1.5 });
  captain.wallet.amount = '-0.99';
  expect(step('confirmed')).toBeUndefined();
  expect(step('driver_arrived', {}, other)?.status).toBe(403);
  expect(ride).toMatchObject({ status: 'confirmed', captainId: captain.id });
});

test('nobody is left to ask once every captain has declined', () => {
  const { ride, other, step } = asked();
  step('cancelled', { cancel_reason: 1 });
  step('cancelled', { cancel_reason: 1 }, other);
  expect(ride.status).toBe('cancelled');
  expect(step('confirmed')?.message.en).toMatch(/cancelled/);
});

test('the fare is paid once, after the end, and then the client is rated once', () => {
  const { ride, captain, step } = asked();
  const stars = (rating: string) => {
    const refusal = rate(ride, captain, { rating });
    // rate only checks. The list that it looks through is filled here, refused tries included.
    ride.ratings.push({ body: { rating }, refused: refusal?.message.en });
    return refusal?.message.en;
  };
  for (const [status, more] of ROAD) {
    expect(pay(ride)?.message.en).toMatch(/End the trip/);
    step(status, more);
  }
  expect(stars('4')).toMatch(/after the payment/);
  expect(pay(ride)).toBeUndefined();
  expect(pay(ride)).toMatchObject({ status: 400, message: { ar: 'Already paid' } });
  // The refused 0 does not use up the one rating; the 4 does, so the 5 is turned down.
  expect([stars('0'), stars('4'), stars('5')]).toEqual([expect.any(String), undefined, expect.any(String)]);
});
