import { firstOf, isObject, type Json, objectOf, textOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';

/** What a ride costs and what is taken off, in dinars. */
export interface Tariff {
  /** Covers the first two kilometres. */
  baseFare: number;
  pricePerKm: number;
  /** For each minute of waiting for the client, and of standing still during the trip. */
  waitingPricePerMinute: number;
  discountPercentage: number;
  discountAmount: number;
  promoCode: string;
  /** What the platform adds for the captain, and what it keeps. */
  bonus: number;
  deduction: number;
  deductionPoint: number;
  deductionRegister: number;
}

export const NO_TARIFF: Tariff = {
  baseFare: 0,
  pricePerKm: 0,
  waitingPricePerMinute: 0.03,
  discountPercentage: 0,
  discountAmount: 0,
  promoCode: '',
  bonus: 0,
  deduction: 0,
  deductionPoint: 0,
  deductionRegister: 0,
};

const WAITING = ['delay_price', 'waiting_price', 'price_per_waiting_minute'];

/** The first of the keys that is there decides, also when it holds no number. */
const amountIn = (source: Json, ...keys: string[]): number | undefined => decimalOf(firstOf(source, keys));

const firstAmount = (sources: readonly Json[], ...keys: string[]): number | undefined => {
  const source = sources.find((known) => firstOf(known, keys) !== undefined);
  return source && amountIn(source, ...keys);
};

const firstPositive = (values: Iterable<number | undefined>): number => {
  for (const value of values) if (value !== undefined && value > 0) return value;
  return 0;
};

const firstEntry = (value: unknown): Json | undefined => (Array.isArray(value) ? objectOf(value[0]) : undefined);

export function discountPercentageIn(sources: readonly Json[]): number {
  const keys = ['discount_percentage', 'discount_percent', 'coupon_percentage', 'promo_percentage', 'discount'];
  return firstPositive(
    sources.flatMap((source) => [
      amountIn(source, ...keys),
      decimalOf(objectOf(firstEntry(source.promotion_usages)?.promotion)?.discount),
    ]),
  );
}

export function discountAmountIn(sources: readonly Json[]): number {
  const keys = [
    'discount_amount',
    'coupon_discount',
    'coupon_amount',
    'promo_discount',
    'promo_amount',
    'discount_value',
  ];
  return firstPositive(
    sources.flatMap((source) => [
      amountIn(source, ...keys),
      ...[source.coupon, source.promotion].map((value) =>
        isObject(value) ? amountIn(value, 'discount', 'amount', 'discount_amount') : undefined,
      ),
    ]),
  );
}

const codeText = (value: unknown): string | undefined => {
  const text = textOf(value)?.trim();
  return text && text.toLowerCase() !== 'null' ? text : undefined;
};

/** Every place where one reply may name the promotion's code, the likeliest first. */
function* codesIn(source: Json): Generator<unknown> {
  const keys = ['promo_code', 'coupon_code', 'discount_code', 'promotion_code', 'voucher_code', 'code'];
  for (const key of keys) yield source[key];
  for (const value of [source.coupon, source.promotion]) {
    yield isObject(value) ? firstOf(value, ['code', 'coupon_code', 'promo_code']) : value;
  }
  const usage = firstEntry(firstOf(source, ['promotion_usages', 'promotion_usage', 'promotions']));
  yield objectOf(usage?.promotion)?.code;
  yield usage?.code;
}

export function promoCodeIn(sources: readonly Json[]): string {
  for (const source of sources) {
    for (const value of codesIn(source)) {
      const code = codeText(value);
      if (code) return code;
    }
  }
  return '';
}

/** Puts what was found over what is known; an amount that must be positive to mean something keeps its old value. */
function withFound(tariff: Tariff, found: Partial<Tariff>): Tariff {
  const positive = (
    key: 'baseFare' | 'pricePerKm' | 'waitingPricePerMinute' | 'discountAmount' | 'discountPercentage',
  ) => (found[key] && found[key] > 0 ? found[key] : tariff[key]);
  return {
    baseFare: positive('baseFare'),
    pricePerKm: positive('pricePerKm'),
    waitingPricePerMinute: positive('waitingPricePerMinute'),
    discountPercentage: positive('discountPercentage'),
    discountAmount: positive('discountAmount'),
    promoCode: found.promoCode || tariff.promoCode,
    bonus: found.bonus ?? tariff.bonus,
    deduction: found.deduction ?? tariff.deduction,
    deductionPoint: found.deductionPoint ?? tariff.deductionPoint,
    deductionRegister: found.deductionRegister ?? tariff.deductionRegister,
  };
}

/** The tariff of a booking with its vehicle category. `around` is what the reply or the request says beside it. */
export function tariffOfBooking(booking: Json, around: readonly Json[], tariff = NO_TARIFF): Tariff {
  const category = objectOf(booking.category);
  if (!category) return tariff;
  const sources = [booking, ...around];
  return withFound(tariff, {
    baseFare: amountIn(category, 'start_price'),
    pricePerKm: amountIn(category, 'start_price_of_kilo'),
    waitingPricePerMinute: amountIn(category, ...WAITING),
    discountPercentage: discountPercentageIn(sources),
    discountAmount: discountAmountIn(sources),
    promoCode: promoCodeIn(sources),
    bonus: firstAmount(sources, 'captain_amount_promotion', 'bonus'),
    // Outside the booking "commission" is a percentage, not an amount.
    deduction:
      amountIn(booking, 'captain_amount_discount', 'commission') ?? firstAmount(around, 'captain_amount_discount'),
    deductionPoint: firstAmount(sources, 'deduction_point'),
    deductionRegister: firstAmount(sources, 'deduction_register'),
  });
}

/** What the request itself says fills in where the booking gave no complete tariff. */
export function completeTariff(tariff: Tariff, info: Json | undefined): Tariff {
  if (!info || (tariff.baseFare > 0 && tariff.pricePerKm > 0)) return tariff;
  return withFound(tariff, {
    baseFare: amountIn(info, 'start_price', 'category_start_price', 'base_fare', 'startPrice', 'basePrice'),
    pricePerKm: amountIn(
      info,
      'start_price_of_kilo',
      'price_per_km',
      'startPriceOfKilo',
      'pricePerKm',
      'price_per_kilometer',
    ),
    waitingPricePerMinute: amountIn(info, ...WAITING),
    discountPercentage: amountIn(info, 'discount_percentage', 'trip_discount', 'discount'),
    discountAmount: discountAmountIn([info]),
    promoCode: promoCodeIn([info]),
    bonus: amountIn(info, 'captain_amount_promotion', 'bonus', 'promotion_amount'),
    deduction: amountIn(info, 'captain_amount_discount', 'deduction'),
    deductionPoint: amountIn(info, 'deduction_point'),
    deductionRegister: amountIn(info, 'deduction_register'),
  });
}

/** The reply to the end of a trip names the captain's amounts once more, now final. */
export function withFinalAmounts(tariff: Tariff, reply: Json | undefined): Tariff {
  const source = objectOf(reply?.data) ?? reply ?? {};
  return withFound(tariff, {
    bonus: amountIn(source, 'captain_amount_promotion'),
    deductionPoint: amountIn(source, 'deduction_point'),
    deductionRegister: amountIn(source, 'deduction_register'),
  });
}
