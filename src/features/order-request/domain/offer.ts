/*
 * Turns a request and its loosely typed additional info into the flat values of an offer. Distance
 * and fares are worked out by helpers of their own, which prefer what the info names and fall back
 * to the coordinates or the estimated price. The remaining fields are read one by one with a
 * default each, so one bad value does not spoil the others.
 */
import { firstOf, type Json, objectOf, textOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import { distanceBetween, type GeoPoint } from '../../../core/map/geometry';
import type { OrderRequest } from '../../../core/order/order-request';
import { destinationOf, isOpenTrip, isValidLocation, pickupOf } from './trip';

/** What a request offers, as the alert shows it. Amounts in dinars, distances in kilometres. */
export interface Offer {
  /**
   * Kept as text; "4.9" stands in when the client's info has no rating.
   */
  clientRating: string;
  category: string;
  favourites: readonly string[];
  distance: number;
  fare: number;
  /** Before a discount, where there is one. */
  oldFare?: number;
  promoCode: string;
  /** In percent. */
  tax: number;
  commission: number;
  deductions: number;
  isOpenTrip: boolean;
}

/**
 * In degrees, compared for latitude and longitude separately; 0.001 of latitude is about 111
 * metres.
 */
const SAME_PLACE = 0.001;
/**
 * Used when a place is not valid or both are the same, where a measured distance would mean
 * nothing.
 */
const UNKNOWN_TRIP = 2.5;
const SHORTEST_TRIP = 0.5;
/** Twenty kilometres an hour through the town. */
const MINUTES_PER_KM = 3;

/**
 * The language asked for, then English, then an empty text, which the favourites filter out.
 */
const inLanguage = (names: Json | undefined, language: string): string =>
  textOf(names?.[language]) ?? textOf(names?.en) ?? '';

/**
 * Rounded up to whole minutes: 2.5 km give 7.5, so 8.
 */
export const minutesToClient = (kilometres: number): number => Math.ceil(kilometres * MINUTES_PER_KM);

/** Whole minutes since the client asked; 0 also for a clock that runs ahead. */
export const minutesSince = (time: Date, now: number): number =>
  Math.max(0, Math.floor((now - time.getTime()) / 60_000));

function tripDistance(info: Json, from: GeoPoint, to: GeoPoint): number {
  const named = ['trip_distance', 'estimated_distance', 'distance'].map((key) => decimalOf(info[key]));
  // The first key that holds a number decides, even a 0, which then leads to the coordinates and
  // not to the next key.
  const known = named.find((value) => value !== undefined);
  if (known !== undefined && known > 0) return known;
  const isSame =
    Math.abs(from.latitude - to.latitude) < SAME_PLACE && Math.abs(from.longitude - to.longitude) < SAME_PLACE;
  const isKnown = isValidLocation(from) && isValidLocation(to) && !isSame;
  // The lower limit of 0.5 km holds for measured distances only; a named one is returned as it is.
  return !isKnown ? UNKNOWN_TRIP : Math.max(SHORTEST_TRIP, distanceBetween(from, to) / 1000);
}

function fares(info: Json, estimate: number, promoCode: string): Pick<Offer, 'fare' | 'oldFare'> {
  const number = (key: string) => decimalOf(info[key]) ?? 0;
  const discount = number('discount_amount');
  const fare = number('new_amount') > 0 ? number('new_amount') : estimate;
  const before = number('original_amount');
  // Without an original amount the old fare is rebuilt from the estimate: 4.5 with a discount of 1
  // gives 5.5.
  const old = before <= 0 && discount > 0 && estimate > 0 ? estimate + discount : before;
  const [newText, oldText] = [textOf(info.new_amount), textOf(info.original_amount)];
  // The amounts are compared as texts, so "4" and "4.0" differ here; the check for a higher old
  // fare below still keeps equal prices from showing as a discount.
  const isDiscounted =
    Boolean(newText && oldText && newText !== oldText) ||
    discount > 0 ||
    number('discount_percentage') > 0 ||
    promoCode !== '';
  return { fare, oldFare: isDiscounted && old > fare ? old : undefined };
}

/** Malformed values fall back one by one: whatever the backend sends, the request can be shown. */
export function offerOf(order: OrderRequest, language: string): Offer {
  const info = order.additionalInfo ?? {};
  const promoCode = (textOf(firstOf(info, ['promo_code', 'coupon_code'])) ?? '').trim();
  const favourites = Array.isArray(info.favorites) ? info.favorites : [];
  // Numbers only: a tax of '5' as text counts as 0.
  const percent = (key: string) => (typeof info[key] === 'number' ? info[key] : 0);
  return {
    clientRating: textOf(objectOf(info.client_info)?.rating) ?? '4.9',
    category: inLanguage(objectOf(info.category_name), language),
    favourites: favourites.map((item) => inLanguage(objectOf(objectOf(item)?.title), language)).filter(Boolean),
    distance: tripDistance(info, pickupOf(order), destinationOf(order)),
    ...fares(info, order.estimatedPrice, promoCode),
    promoCode,
    tax: percent('tax'),
    commission: percent('commission'),
    deductions: percent('total_deductions'),
    isOpenTrip: isUnnamed(order),
  };
}

/** What stands for a destination that the client has not named. */
const NO_ADDRESS = /^(unknown destination|.*to be determined)?$/i;

/**
 * The bare word "unknown" is enough by itself; an empty address or another placeholder counts only
 * when the trip is open by `isOpenTrip` too.
 */
function isUnnamed(order: OrderRequest): boolean {
  const address = order.destinationAddress.trim();
  return address.toLowerCase() === 'unknown' || (NO_ADDRESS.test(address) && isOpenTrip(order));
}
