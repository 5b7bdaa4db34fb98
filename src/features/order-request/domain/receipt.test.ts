/*
 * Checks how a receipt is put together from the amount that was sent and the reply to it, above
 * all that a discount is taken off exactly once. Each row gives the sent amount, the reply and the
 * part of the receipt that matters.
 */
import { expect, test } from 'vitest';
import { orderFromJson } from '../../../core/order/order-request';
import { receiptOf } from './receipt';
import { freshTrip } from './trip-steps';

const trip = (finalAmount: number) => ({
  ...freshTrip(orderFromJson({ id: '7', pickup_address: 'العبدلي', payment_method: 'cash' })),
  finalAmount,
});

// A new amount of 8 below the sent 10 already contains the discount, so 2 is not taken off again.
// Without a named commission 11 percent apply: 5 − 0.55 = 4.45.
test.each([
  [
    'already discounted',
    10,
    { amount: 10, new_amount: 8, discount_amount: 2 },
    { price: 10, discount: 2, toCollect: 8 },
  ],
  ['a named amount', 10, { amount: 10, discount_amount: 2 }, { price: 10, discount: 2, toCollect: 8 }],
  ['a percentage', 5, { amount: 5, trip_discount: '10' }, { discount: 0.5, toCollect: 4.5, walletAdditions: 0.5 }],
  ['never a difference', 8, { amount: 10, new_amount: 8 }, { price: 8, discount: 0, toCollect: 8 }],
  ['no discount', 5, { amount: 5, new_amount: 5 }, { discount: 0, toCollect: 5, walletAdditions: 0, netProfit: 4.45 }],
  [
    'points and register',
    5,
    { new_amount: '5.00', deduction_point: '0.5', deduction_register: 1 },
    { toCollect: 3.5, walletAdditions: 1.5 },
  ],
  [
    'its own commission',
    10,
    { amount: 10, captain: { car_model: { total: 13.5 } } },
    { commission: 1.35, netProfit: 8.65 },
  ],
  ['no reply at all', 3.2, undefined, { price: 3.2, toCollect: 3.2, pickup: 'العبدلي', paymentMethod: 'cash' }],
])('%s', (_case, sent, reply, expected) => {
  expect(receiptOf(trip(sent), reply)).toMatchObject(expected);
});
