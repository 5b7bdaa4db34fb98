/*
 * Gathers the facts of a booking, its category and the car model into one flat record for an
 * order's additional info. Many values pass through unconverted, while discounts, tax, commission
 * and deductions are read as decimals. The promotion code is sought on its own, as it can stand in
 * several places.
 */
import { firstOf, type Json, objectOf, textIn, textOf } from '../format/json';
import { decimalOf } from '../format/numbers';

function promotionCode(booking: Json): string {
  const own = firstOf(booking, ['promo_code', 'coupon_code', 'discount_code', 'code']);
  // `coupon` may be an object with a `code` or the code itself. A promotion's code comes last, and
  // with no code at all the result is an empty text, not null.
  const inside = objectOf(booking.coupon)?.code ?? textIn(booking.coupon) ?? objectOf(booking.promotion)?.code;
  return textOf(own ?? inside) ?? '';
}

/**
 * What the trip needs of a booking besides the order's own fields. Screens of several ages look for the same price
 * under different names. An absent value is null, so that it survives being stored.
 */
export function bookingInfo(payload: Json, booking: Json, category: Json, carModel: Json): Json {
  // Only null and undefined become null; 0, false and an empty text stay as they are.
  const raw = (value: unknown): unknown => value ?? null;
  // An unknown discount is null, whereas tax, commission and deductions fall to 0.
  const number = (...keys: string[]) => decimalOf(firstOf(booking, keys)) ?? null;
  // Not converted: a start price of '2' stays a text under each of its names.
  const startPrice = raw(category.start_price);
  const pricePerKm = raw(category.start_price_of_kilo);
  const code = promotionCode(booking);
  return {
    booking_id: raw(booking.id),
    booking_info: booking,
    trip_distance: raw(booking.distance),
    estimated_duration: raw(booking.duration),
    special_requests: raw(booking.notes),
    start_price: startPrice,
    startPrice,
    base_fare: startPrice,
    basePrice: startPrice,
    start_price_of_kilo: pricePerKm,
    startPriceOfKilo: pricePerKm,
    price_per_km: pricePerKm,
    pricePerKm,
    category_price: raw(category.price),
    category_image: raw(category.image),
    category_name: raw(category.name),
    tax: decimalOf(carModel.tax) ?? 0,
    commission: decimalOf(carModel.commission) ?? 0,
    total_deductions: decimalOf(carModel.total) ?? 0,
    original_amount: raw(booking.amount),
    new_amount: raw(booking.new_amount),
    discount_amount: number('discount_amount', 'discount', 'discount_value', 'coupon_discount', 'coupon_amount'),
    discount_percentage: number('discount_percentage', 'discount_percent', 'coupon_percentage', 'promo_percentage'),
    promo_code: code,
    coupon_code: code,
    promotion_usages: raw(booking.promotion_usages),
    deduction_point: raw(booking.deduction_point),
    deduction_register: raw(booking.deduction_register),
    captain_amount_promotion: raw(booking.captain_amount_promotion ?? booking.bonus),
    captain_amount_discount: raw(booking.captain_amount_discount ?? booking.commission),
    payment_method: raw(booking.payment_method),
    favorites: raw(booking.favorite),
    category_start_price: startPrice,
    original_data: payload,
  };
}
