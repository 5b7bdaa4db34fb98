/*
 * Pins down how the wallet readers and the request writer treat uneven input: numbers sent as
 * text, missing fields, fallbacks and replies of the wrong shape. Most cases are tables of an
 * input and the expected part of the result. `toMatchObject` compares only the fields named, so a
 * row says nothing about the others.
 */
import { describe, expect, test } from 'vitest';
import { readTransfer } from './transfer-model';
import { readWalletBalance, readWalletTransferList, writeTransferRequest } from './wallet-models';

// An unreadable first amount falls back to the wallet's, a debt of -1 stays negative, and points
// are cut from 12.9 to 12. The last two rows make sure that a verification code is not shown as
// the wallet code.
test.each([
  [{ wallet_balance: '15.250', wallet: { amount: '3' } }, { balance: 15.25 }],
  [{ wallet_balance: 'none', wallet: { amount: '3' } }, { balance: 3 }],
  [{ wallet: { amount: -1, currency: null, wallet_code: 77 } }, { balance: -1, currency: 'JOD', walletCode: '77' }],
  [{ point_value: '12.9' }, { balance: 0, points: 12 }],
  [
    { user_code: 'XY12', verification_code: '4711' },
    { balance: 0, walletCode: 'XY12' },
  ],
  [{ verification_code: '4711' }, { walletCode: '' }],
])('the balance in %j', (data, expected) => expect(readWalletBalance({ data })).toMatchObject(expected));

// A balance that is present but unreadable must throw. One that is absent from a valid profile
// gives 0, as the rows with `point_value` and `user_code` above show.
test.each([undefined, '<html>', {}, { data: null }, { data: { wallet_balance: 'unknown' } }])(
  'no balance in %j, rather than one of 0',
  (reply) => expect(() => readWalletBalance(reply)).toThrow(),
);

describe('a movement', () => {
  // The first three rows are movements. The rest have no booking id, type or notes, and so
  // exercise the reading of finished transfers, including the search through nested data.
  test.each([
    [
      { id: '7', type: 'Deposit', amount: '12.5' },
      { id: 7, code: '-', status: 'deposit', amount: 12.5, captainAmountPromotion: 12.5, captainAmountDiscount: 0 },
    ],
    [
      { type: 'withdraw', amount: 3 },
      { captainAmountDiscount: 3, captainAmountPromotion: 0 },
    ],
    [{ booking_id: 44 }, { code: '44', bookingId: 44, status: 'pending' }],
    [{ code: 'T1' }, { code: 'T1', status: 'pending' }],
    [{ transaction_data: '{"captain_amount_discount":"1.5"}' }, { captainAmountDiscount: 1.5 }],
    [
      { booking: { captain_amount_discount: 2, client: { name: 'Lina' } }, transaction_data: { id: 4 } },
      { captainAmountDiscount: 2, bookingId: 4, email: 'Lina' },
    ],
    [{ deep: [{ captain_amount_promotion: '0.75' }] }, { captainAmountPromotion: 0.75 }],
  ])('%j', (source, expected) => expect(readTransfer(source)).toMatchObject(expected));

  test('of a finished transfer needs a whole number as id', () => {
    expect(() => readTransfer({ id: '5' })).toThrow('"id" is not a whole number');
  });
});

// The stray 'x' is dropped from the list, and a reply that is neither list nor object becomes a
// failed status instead of an exception.
test('transfers come alone or in an envelope', () => {
  const transfer = { sender: { name: 'Rami' }, amount: '5' };
  expect(readWalletTransferList([transfer, 'x']).transfers).toMatchObject([{ senderName: 'Rami', amount: 5 }]);
  expect(readWalletTransferList({ status: true, data: [transfer] }).transfers).toHaveLength(1);
  expect(readWalletTransferList('down')).toMatchObject({ status: false, message: 'Unexpected response format' });
});

test.each([
  [
    { code: '  ', email: ' a@b.jo ' },
    { amount: 5, code: 'a@b.jo' },
  ],
  [{ phone: '962790000002' }, { amount: 5, code: '962790000002' }],
  [{}, { amount: 5 }],
])('a receiver named by %j', (receiver, sent) => {
  // `toEqual` is used here because an additional `email` or `phone` in the request must make the
  // test fail.
  expect(writeTransferRequest({ amount: 5, ...receiver })).toEqual(sent);
});
