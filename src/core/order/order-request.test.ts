/*
 * Feeds backend payloads and stored records to the order readers and checks the fields that come
 * out. The realtime form is nested, with client and captain beside the booking; the flat form is
 * what the phone stores. The cases cover the way into storage and back, and the difference between
 * a missing value, which gets a default, and a member of the wrong kind, which throws.
 */
import { describe, expect, test } from 'vitest';
import { orderFromJson, orderFromPusherEvent, orderToJson } from './order-request';

/**
 * Numbers come both as text and as numbers on purpose. There is no pickup_location, so the pickup
 * coordinates become 0, while the address comes from the plain text in "from".
 */
const payload = {
  captain_user_id: 881,
  client: { id: 5, user_id: 50, name: 'Lina', phone: '0791112223' },
  captain: { car_model: { tax: '1.5', commission: 2 } },
  booking: {
    id: 77,
    from: 'Abdali',
    destination: { address: 'Sweifieh', latitude: '31.95', longitude: 35.86 },
    amount: '12.5',
    category: { name: 'Comfort', start_price: '1.20', start_price_of_kilo: 0.35 },
    coupon: { code: 'EID' },
    created_at: '2026-01-15 08:30:00',
  },
};

test('reads a booking with its client and captain', () => {
  const order = orderFromPusherEvent(payload);
  expect(order).toMatchObject({
    id: '77',
    clientId: '5',
    clientUserId: '50',
    captainUserId: '881',
    clientName: 'Lina',
    pickupAddress: 'Abdali',
    destinationAddress: 'Sweifieh',
    pickupLatitude: 0,
    destinationLatitude: 31.95,
    estimatedPrice: 12.5,
    vehicleType: 'Comfort',
    requestTime: new Date(2026, 0, 15, 8, 30),
    status: 'pending',
  });
  // The start price stays the text that came, whereas the tax is turned into a number.
  expect(order.additionalInfo).toMatchObject({
    booking_id: 77,
    startPrice: '1.20',
    pricePerKm: 0.35,
    tax: 1.5,
    total_deductions: 0,
    promo_code: 'EID',
    discount_amount: null,
    original_data: payload,
  });
});

test('an order survives being stored', () => {
  const order = orderFromPusherEvent(payload);
  expect(orderFromJson(JSON.parse(JSON.stringify(orderToJson(order))))).toEqual(order);
});

describe('gaps and odd values', () => {
  // An amount that is there but can't be read gives 0, although new_amount is 4; without an
  // amount, new_amount counts.
  test.each([
    [{}, { id: '', status: 'pending', estimatedPrice: 0 }, { booking_id: null, tax: 0, promo_code: '' }],
    [{ booking: { amount: 'abc', new_amount: 4 } }, { estimatedPrice: 0 }, { new_amount: 4 }],
    [{ booking: { new_amount: 4, coupon: 'SUMMER' } }, { estimatedPrice: 4 }, { coupon_code: 'SUMMER' }],
    [{ booking: { coupon: {}, promotion: { code: 9 } } }, {}, { promo_code: '9' }],
  ])('in the payload %j', (source, order, info) => {
    const read = orderFromPusherEvent(source);
    expect(read).toMatchObject(order);
    expect(read.additionalInfo).toMatchObject(info);
  });

  test('in the flat form', () => {
    // Taken before the read: "soon" is no date, so the request time falls back to the current time
    // and can't be earlier than this.
    const now = Date.now();
    const order = orderFromJson({ id: 3, client: { id: null, user_id: 8 }, client_id: 6, request_time: 'soon' });
    expect(order).toMatchObject({ id: '3', clientId: '6', clientUserId: '8', status: 'pending' });
    expect(order.requestTime.getTime()).toBeGreaterThanOrEqual(now);
  });

  test('a member of the wrong kind is named, not guessed', () => {
    expect(() => orderFromPusherEvent({ booking: { category: 'Comfort' } })).toThrow('"booking.category"');
    expect(() => orderFromJson({ additional_info: 'x' })).toThrow('"additional_info"');
  });
});
