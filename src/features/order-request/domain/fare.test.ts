/*
 * Pins the fare arithmetic and the reading of tariffs from loosely typed replies with small worked
 * tables. The first tables cover the raw price, its rounding, the amount sent and the payment
 * summary, all built on plain numbers. The later ones go from a booking to a tariff, then on to
 * the request and the last reply that fill it up, and end with the places where a promotion code
 * may stand.
 */
import { describe, expect, test } from 'vitest';
import { amountToSend, paymentSummary, rawTripPrice, rounded } from './fare';
import { completeTariff, NO_TARIFF, promoCodeIn, type Tariff, tariffOfBooking, withFinalAmounts } from './tariff';

/**
 * One dinar to start and half a dinar for each further kilometre, unless a case changes it.
 */
const tariff = (change: Partial<Tariff> = {}): Tariff => ({ ...NO_TARIFF, baseFare: 1, pricePerKm: 0.5, ...change });

// Up to 2 km cost the base fare alone; 5 km cost 1 + 3 × 0.5 = 2.5, and fees come on top.
test.each([
  [1.8, 0, 1],
  [5, 0, 2.5],
  [5, 0.09, 2.59],
  [2, 0, 1],
])('%s km and %s of fees cost %s', (kilometres, fees, price) => {
  expect(rounded(rawTripPrice(tariff(), { kilometres, fees }))).toBe(price);
});

// 1.005 gives 1 because its binary value lies just below 1.005, so two decimals round it down.
test.each([
  [2.345, 2.35],
  [1.005, 1],
  [3.456, 3.46],
])('%s is rounded to %s', (raw, price) => expect(rounded(raw)).toBe(price));

test.each([
  [4.2, 3, 4.2],
  [0, 3.2, 3.2],
  [0, 0, 0.5],
])('a fare of %s with an estimate of %s sends %s', (fare, estimate, sent) => {
  expect(amountToSend(fare, estimate)).toBe(sent);
});

describe('the payment summary', () => {
  // Each row holds the total, the tariff's changes, the estimate and the expected part of the
  // summary. A discount above the fare stays whole while the net stops at 0. Points and register
  // leave the net alone: 5 − 0.5 − 0.25 = 4.25 is collected.
  test.each([
    ['nothing taken off', 5, {}, 5, { discount: 0, net: 5, walletAddition: 0, toCollect: 5, difference: undefined }],
    ['10 percent', 5, { discountPercentage: 10 }, 4, { discount: 0.5, net: 4.5, toCollect: 4.5, difference: 0.5 }],
    ['an amount', 5, { discountAmount: 1.25 }, 5, { discount: 1.25, net: 3.75, difference: -1.25 }],
    ['the percentage wins', 10, { discountPercentage: 10, discountAmount: 3 }, 9, { discount: 1, net: 9 }],
    ['more than the fare', 2, { discountAmount: 3 }, 0, { discount: 3, net: 0, toCollect: 0 }],
    ['less than nothing', 1, { discountAmount: 0.8, deductionPoint: 0.5 }, 1, { net: 0.2, toCollect: 0 }],
    [
      'points and register',
      5,
      { deductionPoint: 0.5, deductionRegister: 0.25 },
      5,
      { walletAddition: 0.75, net: 5, toCollect: 4.25 },
    ],
  ])('%s', (_case, total, change, estimate, expected) => {
    expect(paymentSummary(total, tariff(change), estimate)).toMatchObject(expected);
  });
});

describe('where the tariff comes from', () => {
  const category = { start_price: '1.5', start_price_of_kilo: 0.4, delay_price: 0.05 };

  test('a complete booking wins over the request', () => {
    // The '10' beside the booking must not become the deduction, since a commission there is a
    // percentage.
    const found = tariffOfBooking({ category, bonus: 0.2, commission: 0.3 }, [{ commission: '10' }]);
    expect(found).toMatchObject({
      baseFare: 1.5,
      pricePerKm: 0.4,
      waitingPricePerMinute: 0.05,
      bonus: 0.2,
      deduction: 0.3,
    });
    // The very same object comes back once base fare and kilometre price are both above 0.
    expect(completeTariff(found, { start_price: 2 })).toBe(found);
  });

  test('an incomplete one is filled up from the request', () => {
    const found = tariffOfBooking({ category: { start_price: 1.5 } }, []);
    // Without a kilometre price the tariff counts as incomplete, so the request's base fare
    // replaces even the 1.5 already found.
    expect(completeTariff(found, { start_price: 2, price_per_km: '0.35' })).toMatchObject({
      baseFare: 2,
      pricePerKm: 0.35,
      waitingPricePerMinute: 0.03,
    });
  });

  test('a text that is no number hides the keys behind it', () => {
    const found = tariffOfBooking({ category, discount_amount: 'x', coupon_discount: 2 }, []);
    expect(found.discountAmount).toBe(0);
  });

  test("the last reply brings the captain's final amounts", () => {
    // The null leaves the known register amount of 1 in place.
    const reply = { data: { deduction_point: '0.5', deduction_register: null } };
    expect(withFinalAmounts(tariff({ deductionRegister: 1 }), reply)).toMatchObject({
      deductionPoint: 0.5,
      deductionRegister: 1,
    });
  });
});

// A text of "null" counts as no code, so the search goes on to the next key.
test.each([
  [{ promo_code: ' null ', coupon_code: 'SAVE' }, 'SAVE'],
  [{ coupon: { code: ' EID ' } }, 'EID'],
  [{ promotion: 'RAMADAN' }, 'RAMADAN'],
  [{ promotion_usages: [{ promotion: { code: 'NEW' } }] }, 'NEW'],
  [{ promotions: [{ code: 'OLD' }] }, 'OLD'],
  [{}, ''],
])('the code in %j is "%s"', (source, code) => expect(promoCodeIn([source])).toBe(code));
