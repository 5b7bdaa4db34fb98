/*
 * Checks which values an offer ends up with when the request is sparse, contradictory or
 * malformed. Each row goes through the real order parser before the offer is made, so the defaults
 * of both are exercised together.
 */
import { expect, test } from 'vitest';
import { orderFromJson } from '../../../core/order/order-request';
import { minutesSince, offerOf } from './offer';

/**
 * `info` becomes the additional info; `flat` overrides the order's own fields, such as the
 * coordinates.
 */
const offer = (info: object, flat: object = {}) =>
  offerOf(orderFromJson({ id: '7', destination_address: 'الصويفية', ...flat, additional_info: info }), 'ar');

// A trip distance of 0 is found first and hides the estimated 12, so the fallback of 2.5 applies.
// With an estimate of 4.5 and a discount of 1, the old fare is rebuilt as 5.5.
test.each([
  ['no distance, one place', {}, {}, { distance: 2.5 }],
  ['300 metres', {}, { pickup_latitude: 31.95, destination_latitude: 31.9527 }, { distance: 0.5 }],
  ['a distance of 0 counts as unknown', { trip_distance: 0, estimated_distance: 12 }, {}, { distance: 2.5 }],
  ['a distance as text', { distance: '7.5' }, {}, { distance: 7.5 }],
  ['a discount', { discount_amount: 1 }, { estimated_price: 4.5 }, { fare: 4.5, oldFare: 5.5 }],
  ['equal prices', { new_amount: '4', original_amount: '4' }, {}, { fare: 4, oldFare: undefined }],
  ['a new price', { new_amount: 3, original_amount: '4.2' }, {}, { fare: 3, oldFare: 4.2 }],
  ['no destination', {}, { destination_address: 'Unknown' }, { isOpenTrip: true }],
  ['a place without coordinates', {}, { pickup_latitude: 31.95 }, { distance: 2.5, isOpenTrip: false }],
  ['no address either', {}, { destination_address: 'Unknown Destination' }, { isOpenTrip: true }],
  ['odd values', { client_info: 3, favorites: 'x', tax: '5', category_name: [] }, {}, { clientRating: '4.9', tax: 0 }],
  [
    'names in two languages',
    { category_name: { ar: 'مريح', en: 'Comfort' }, favorites: [{ title: { en: 'Quiet' } }, { title: {} }] },
    {},
    { category: 'مريح', favourites: ['Quiet'] },
  ],
])('%s', (_case, info, flat, expected) => expect(offer(info, flat)).toMatchObject(expected));

test('minutes since the request are never negative', () => {
  expect(minutesSince(new Date(60_000), 0)).toBe(0);
  // 119 seconds are one full minute; the rest is dropped.
  expect(minutesSince(new Date(0), 119_000)).toBe(1);
});
