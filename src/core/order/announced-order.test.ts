/*
 * Checks how orders are read from loosely shaped data, be it a ride request or an assignment to a
 * captain, and how the distance to the captain is found. The clock is faked throughout, since the
 * request time, the estimated price and the age of a position depend on it. The assignment tests
 * hand the distance in as a number; the last test shows how such a number is found, and when the
 * guess of 3.5 km takes its place.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { Logger } from '../platform/logger';
import { orderOfAssignment, readAssignment } from './assigned-order';
import { DistanceToCaptain } from './distance-to-captain';
import { parseOrderRequestFromData } from './requested-order';

const at = (hour: number) => vi.setSystemTime(new Date(2026, 0, 15, hour, 30));

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  [
    { order_id: 8, from_lat: '31.95', user_id: 5 },
    { id: '8', pickupLatitude: 31.95, clientUserId: '5' },
  ],
  [
    { id: 8, price: 'free', fare: 4 },
    { estimatedPrice: 0, status: 'pending', clientId: 'unknown' },
  ],
  [
    { id: 8, client: { id: 3, user_id: 4 }, captain: { user_id: 881 } },
    { clientId: '3', captainUserId: '881' },
  ],
  [
    { id: 8, created_at: 'today' },
    { requestTime: new Date(2026, 0, 15, 12, 30), destinationLatitude: 0 },
  ],
])('a ride request %j', (data, expected) => {
  // The clock has to stand before the data is read: a `created_at` that is no date, such as
  // 'today', gives the current time.
  at(12);
  expect(parseOrderRequestFromData(data)).toMatchObject(expected);
});

test('without an id there is no order', () => {
  expect(parseOrderRequestFromData({ id: ' ', client_name: 'Lina' })).toBeUndefined();
  expect(orderOfAssignment(readAssignment({ captain: {}, booking: { from: 'Abdali' } }), 1)).toBeUndefined();
});

describe('an assignment', () => {
  const captain = { user_id: 881, latitude: '31.95', longitude: 35.91, car_model: { model_name: 'Ioniq' } };
  const categories = [{ start_price: '2', start_price_of_kilo: 0.5 }];

  test('gives the order with all that the trip shows', () => {
    const client = { client: { user_id: 50 }, client_name: 'Lina' };
    const booking = { id: 6, from: 'Abdali', ...client, status: 'accepted', distance: 3.2, promo_code: 'JAMIA' };
    expect(orderOfAssignment(readAssignment({ captain, booking }), 4)).toMatchObject({
      id: '6',
      clientId: '50',
      clientUserId: '50',
      captainUserId: '881',
      clientName: 'Lina',
      pickupLatitude: 31.95,
      destinationLatitude: 0,
      destinationLongitude: 0,
      vehicleType: 'Ioniq',
      status: 'pending',
      additionalInfo: {
        booking_info: booking,
        plate_number: 'Unknown',
        estimated_distance: 4,
        trip_distance: 3.2,
        promo_code: 'JAMIA',
      },
    });
  });

  // The columns are hour, km, additions to the captain, amounts of the booking, and price. With
  // the category, 2 to start and 6 km at 0.5 make 5. `amount` goes before `new_amount`, so 7.25
  // wins over 5.
  test.each([
    [18, 4, {}, {}, 3.5],
    [12, 4, {}, {}, 3],
    [12, 6, {}, {}, 3],
    [12, 6, { categories }, {}, 5],
    [18, 4, {}, { amount: 7.25, new_amount: 5 }, 7.25],
    [18, 4, {}, { new_amount: '5' }, 5],
  ])('at %i:30 over %i km with %j and %j costs %d', (hour, distance, more, amounts, price) => {
    at(hour);
    const data = { captain: { ...captain, ...more }, booking: { id: 6, ...amounts } };
    expect(orderOfAssignment(readAssignment(data), distance)?.estimatedPrice).toBe(price);
  });
});

test('the distance comes from a recent position, a new one, or a guess', async () => {
  at(12);
  const amman = { latitude: 31.95, longitude: 35.91 };
  // A tenth of a degree of latitude is about 11.1 km.
  const here = { ...amman, latitude: 32.05 };
  const current = vi.fn().mockRejectedValue(new Error('no signal'));
  const distance = (minutes: number) =>
    new DistanceToCaptain({ lastKnown: { ...here, time: Date.now() - minutes * 60_000 }, current }, new Logger());
  expect(await distance(4).to(amman)).toBeCloseTo(11.1, 1);
  expect(current).not.toHaveBeenCalled();
  // Exactly five minutes is no longer recent, so the phone is asked. Both of its tries fail, which
  // leaves the guess.
  expect(await distance(5).to(amman)).toBe(3.5);
  // The try with high accuracy fails and the one with medium accuracy gives the captain's own
  // place, hence 0.
  current.mockRejectedValueOnce(new Error('no signal')).mockResolvedValueOnce(amman);
  expect(await distance(5).to(amman)).toBe(0);
  expect(await distance(4).to({})).toBe(3.5);
  // A request that waits for the satellites is soon someone else's.
  current.mockReturnValue(new Promise(() => undefined));
  // Not awaited yet: the call starts its five-second timer, and only the faked clock can make it
  // run out.
  const guess = distance(5).to(amman);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await guess).toBe(3.5);
});
