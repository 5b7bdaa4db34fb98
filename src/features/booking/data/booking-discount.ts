/*
 * Brings the many places where a reply may state a discount down to one Discount. readDiscount
 * looks for the usages, the code and the amount first, because the percentage may be worked out
 * from the amount and a missing usage is made from the other three. Stated values above 0 go
 * before computed ones.
 */
import { firstOf, isObject, type Json, objectOf, Reader, textIn, textOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import type { PromotionEntity, PromotionUsageEntity } from '../domain/booking-entities';
import { readTexts } from './booking-category-model';

/*
 * How much the client was let off, and by which code. The backend says it in many places, of which a reply has one
 * or another.
 */

export interface Discount {
  promoCode: string;
  discountAmount: number;
  discountPercentage: number;
  promotionUsages: readonly PromotionUsageEntity[];
}

/**
 * The order is the precedence: coupon_code wins over the plain code when both hold one.
 */
const CODES = ['coupon_code', 'promo_code', 'discount_code', 'promotion_code', 'voucher_code', 'code'];
const AMOUNTS = [
  'discount_amount',
  'discount',
  'discount_value',
  'coupon_discount',
  'coupon_amount',
  'promo_discount',
  'promo_amount',
  'voucher_discount',
  'company_discount',
];
const PERCENTAGES = [
  'discount_percentage',
  'discount_percent',
  'coupon_percentage',
  'promo_percentage',
  'voucher_percentage',
];
const NESTED = ['coupon', 'promotion'];

/** The value of the first key that holds a number. A 0 counts: later keys are not asked. */
export function firstNumber(source: Json, keys: readonly string[]): number {
  return keys.map((key) => decimalOf(source[key])).find((value) => value !== undefined) ?? 0;
}

export function readDiscount(booking: Json): Discount {
  const usages = firstOf(booking, ['promotion_usages', 'promotion_usage', 'promotions']);
  const promoCode = readPromoCode(booking, usages);
  const discountAmount = readDiscountAmount(booking);
  const discountPercentage = readDiscountPercentage(booking, usages, discountAmount);
  const promotionUsages = Array.isArray(usages) ? usages.filter(isObject).map(readUsage) : [];
  // A code without a usage gets one, with id 0 and the code as both names. Its discount is the
  // amount if that is above 0, otherwise the percentage: no amount and 10 percent gives 10.
  if (promotionUsages.length === 0 && promoCode) {
    const discount = discountAmount > 0 ? discountAmount : discountPercentage;
    promotionUsages.push({ promotion: { id: 0, nameEn: promoCode, nameAr: promoCode, code: promoCode, discount } });
  }
  return { promoCode, discountAmount, discountPercentage, promotionUsages };
}

/**
 * Trims, and takes a blank text or the word null in any letter case as no code, so ' NULL ' lets
 * the search go on to the next place.
 */
const codeIn = (value: unknown): string | undefined => {
  const code = textOf(value)?.trim();
  return code && code.toLowerCase() !== 'null' ? code : undefined;
};

function readPromoCode(booking: Json, usages: unknown): string {
  const flat = CODES.map((key) => codeIn(booking[key]));
  // The key may hold an object with the code inside, or the code itself as text, as in coupon:
  // 'RAMADAN'.
  const nested = NESTED.map((key) => {
    const inner = booking[key];
    return codeIn(isObject(inner) ? firstOf(inner, ['code', 'coupon_code', 'promo_code']) : textIn(inner));
  });
  const usage = objectOf(Array.isArray(usages) ? usages[0] : usages);
  const used = [codeIn(objectOf(usage?.promotion)?.code), codeIn(usage?.code)];
  return [...flat, ...nested, ...used].find((code) => code !== undefined) ?? '';
}

function readDiscountAmount(booking: Json): number {
  const nested = NESTED.map((key) =>
    decimalOf(firstOf(objectOf(booking[key]) ?? {}, ['discount', 'amount', 'discount_amount'])),
  );
  // firstNumber gives 0 when it finds nothing, so only an amount above 0 ends the search; after a
  // flat 0 the coupon and the promotion are still asked.
  const stated = [firstNumber(booking, AMOUNTS), ...nested].find((amount) => amount !== undefined && amount > 0);
  if (stated !== undefined) return stated;
  const before = priceBefore(booking);
  const after = decimalOf(booking.new_amount) ?? 0;
  // Without a stated amount the drop in price counts: 10 before and 8 after give 2. A new_amount
  // that is 0 or missing gives 0, not the whole price.
  return after > 0 && before > after ? before - after : 0;
}

const priceBefore = (booking: Json): number => decimalOf(booking.original_amount) ?? decimalOf(booking.amount) ?? 0;

function readDiscountPercentage(booking: Json, usages: unknown, discount: number): number {
  const stated = firstNumber(booking, PERCENTAGES);
  if (stated > 0) return stated;
  const usage = objectOf(Array.isArray(usages) ? usages[0] : undefined);
  const promised = decimalOf(objectOf(usage?.promotion)?.discount) ?? 0;
  if (promised > 0) return promised;
  const before = priceBefore(booking);
  // 1 off 3 gives 33.3. The two comparisons also keep the price above 0, so nothing is divided by
  // zero; a discount as large as the price gives 0.
  return discount > 0 && discount < before ? Number(((discount / before) * 100).toFixed(1)) : 0;
}

const readUsage = (usage: Json): PromotionUsageEntity => ({
  promotion: readPromotion(new Reader(usage).objectOrNone('promotion')?.source ?? {}),
});

function readPromotion(source: Json): PromotionEntity {
  const names = readTexts(source.name);
  // A name in one language serves for both.
  const single = names ? '' : (textIn(source.name) ?? '');
  return {
    id: new Reader(source).integerOrNone('id') ?? 0,
    nameEn: textOf(names?.en) ?? single,
    nameAr: textOf(names?.ar) ?? single,
    code: textOf(source.code) ?? '',
    discount: decimalOf(source.discount) ?? 0,
  };
}
