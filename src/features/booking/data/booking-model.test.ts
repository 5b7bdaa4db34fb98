/*
 * Feeds plain reply objects to readBooking and readAllBookings and compares what comes out,
 * without any network. The tables pin the defaults and which key wins when several could give the
 * value.
 */
import { describe, expect, test } from 'vitest';
import { readAllBookings } from './booking-captain-model';
import { readBooking } from './booking-model';

// toMatchObject compares only the named fields, so a row can pin a single rule. A tax of 'unknown'
// is no number, so tax_amount gives 1.5; a total of null is there and gives 0, while an empty
// car_model gives the usual 11.
test.each([
  [{}, { id: 0, clientRating: '0.0', personalPhoto: 'NONE', commissionPercentage: 11, promotionUsages: [] }],
  [{ client: { id: '7', user_id: 12, favorites: ['quiet'] } }, { clientId: 7, clientUserId: 12, favorites: ['quiet'] }],
  [{ client: { id: 'x' }, client_id: '9' }, { clientId: 9 }],
  [
    { to: 'الجبيهة', payment_method: 'cash' },
    { destinationName: 'الجبيهة', paymentType: 'cash' },
  ],
  [{ tax_amount: '1.5', tax: 'unknown' }, { tax: 1.5 }],
  [{ captain: { car_model: { total: '13.5' } } }, { commissionPercentage: 13.5 }],
  [{ captain: { car_model: { total: null } } }, { commissionPercentage: 0 }],
  [{ captain: { car_model: { tax_plus_commission: 12 } } }, { commissionPercentage: 12 }],
  [{ captain: { car_model: {} } }, { commissionPercentage: 11 }],
])('reads %j', (source, expected) => expect(readBooking(source)).toMatchObject(expected));

describe('the discount, wherever the reply has it', () => {
  const usage = { promotion: { code: 'EID', discount: 5, name: 'عيد' } };
  // The expected values are amount, percentage and code. 'none' is passed over and the next key
  // gives 4, but a 0 in discount_amount stops the search before the 5. The 'x' among the usages is
  // no object and is dropped.
  test.each([
    [{ original_amount: '10', new_amount: 8 }, 2, 20, ''],
    [{ amount: 12, new_amount: 9, discount_percent: '25' }, 3, 25, ''],
    [{ discount: 1, amount: 3 }, 1, 33.3, ''],
    [{ discount: 3, amount: 3 }, 3, 0, ''],
    [{ discount_amount: 'none', discount: 4 }, 4, 0, ''],
    [{ discount_amount: 0, discount: 5 }, 0, 0, ''],
    [{ coupon: { code: ' AMMAN ', amount: 2 } }, 2, 0, 'AMMAN'],
    [{ promo_code: ' NULL ', coupon_code: '', coupon: 'RAMADAN' }, 0, 0, 'RAMADAN'],
    [{ promotion_usages: [usage, 'x'] }, 0, 5, 'EID'],
  ])('%j', (source, discountAmount, discountPercentage, promoCode) => {
    expect(readBooking(source)).toMatchObject({ discountAmount, discountPercentage, promoCode });
  });

  // There is no amount here, so the 10 percent becomes the discount of the usage.
  test('a code without its promotion becomes one', () => {
    const { promotionUsages } = readBooking({ promo_code: 'X', discount_percentage: 10 });
    expect(promotionUsages).toEqual([{ promotion: { id: 0, nameEn: 'X', nameAr: 'X', code: 'X', discount: 10 } }]);
  });
});

test('a booking comes with its captain, and one of another form is refused', () => {
  const data = [{ captain: { id: 81, brand: { brand: 'Toyota' } }, booking: { id: 5 } }, {}];
  const [first, empty] = readAllBookings({ data });
  expect(first).toMatchObject({ captain: { id: 81, brand: { brand: 'Toyota' } }, booking: { id: 5 } });
  expect(empty).toMatchObject({ captain: { id: 0, motorNumber: 'Not available', rating: '0.0' } });
  expect(readAllBookings({ data: null })).toEqual([]);
  // The booking's own id must be a number, unlike client.id, where '7' is read as 7. One such
  // element makes the whole list throw.
  expect(() => readAllBookings({ data: [{ booking: { id: '5' } }] })).toThrow('"booking.id" is not a whole number');
});
