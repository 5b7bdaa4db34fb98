/*
 * Maps one ride of a reply to a flat BookingEntity in which only the two dates may be missing. The
 * small helpers in readBooking look up alternative keys and supply defaults, while the category,
 * the locations, the commission and the discount have readers of their own. Nothing is kept
 * between calls, and the source is not changed.
 */
import { firstOf, type Json, Reader, textOf } from '../../../core/format/json';
import { decimalOf, integerOf } from '../../../core/format/numbers';
import { writtenTimeOf } from '../../../core/format/written-time';
import type { BookingEntity, BookingLocationEntity } from '../domain/booking-entities';
import { readCategory } from './booking-category-model';
import { firstNumber, readDiscount } from './booking-discount';

/** Tax and commission together, where the reply does not tell them. */
const USUAL_COMMISSION = 11;

/** Several names stand for one value in the replies; the first that is there counts. */
export function readBooking(source: Json): BookingEntity {
  // The prefix shows up in errors, as in '"booking.id" is not a whole number'.
  const booking = new Reader(source, 'booking.');
  // An empty object stands in for a missing client, so the reads below fall through to their
  // defaults.
  const client = booking.objectOrNone('client')?.source ?? {};
  const text = (...keys: string[]) => textOf(firstOf(source, keys)) ?? '';
  // Unlike text, this passes over keys whose value is no number: tax 'unknown' with tax_amount
  // '1.5' gives 1.5.
  const number = (...keys: string[]) => firstNumber(source, keys);
  // An item that can't be read stays as '', so the others keep their positions; anything but a
  // list gives an empty one.
  const texts = (value: unknown) => (Array.isArray(value) ? value.map((item) => textOf(item) ?? '') : []);
  // In order of precedence, with the client's own list last. The first value that is a list is
  // taken, even an empty one; values of another kind are passed over.
  const favorites = [
    ...['favorite', 'favorites', 'trip_preferences', 'preferences'].map((key) => source[key]),
    client.favorites,
  ];
  // The client's id is taken from the nested client first: an id of 'x' there and a client_id of
  // '9' give 9. Where || is used, an empty text gets the default too. readDiscount supplies the
  // amount, the percentage, the code and the usages.
  return {
    id: booking.integerOrNone('id') ?? 0,
    clientId: integerOf(client.id) ?? integerOf(source.client_id) ?? 0,
    clientUserId: integerOf(client.user_id) ?? 0,
    clientName: text('client_name'),
    clientEmail: text('client_email'),
    clientPhone: text('client_phone'),
    clientRating: text('client_rating') || '0.0',
    clientPoint: number('client_point'),
    personalPhoto: text('personal_photo') || 'NONE',
    statusStartTrip: booking.integerOrNone('status_start_trip') ?? 0,
    paymentMethod: text('payment_method'),
    amount: number('amount'),
    newAmount: number('new_amount'),
    originalAmount: number('original_amount', 'amount_before_discount', 'total_before_discount', 'trip_amount'),
    tax: number('tax', 'tax_amount', 'booking_tax'),
    commission: number('commission', 'commission_amount', 'booking_commission'),
    captainAmountDiscount: number('captain_amount_discount', 'deduction', 'captain_discount'),
    walletDeduction: number('wallet_deduction', 'wallet_amount', 'wallet_balance_deduction', 'client_wallet_deduction'),
    from: text('from'),
    to: text('to'),
    startDate: writtenTimeOf(source.start_date),
    endDate: writtenTimeOf(source.end_date),
    category: readCategory(booking.objectOrNone('category')?.source ?? {}),
    pickupLocation: readLocation(booking.objectOrNone('pickup_location')),
    destination: readLocation(booking.objectOrNone('destination')),
    multiplePointTrips: texts(source.multiple_point_trips),
    favorites: texts(favorites.find(Array.isArray)),
    statusBook: text('statusBook'),
    createdAt: text('created_at'),
    updatedAt: text('updated_at'),
    captainAmountPromotion: number('captain_amount_promotion', 'compensation', 'bonus'),
    deductionPoint: number('deduction_point'),
    deductionRegister: number('deduction_register'),
    destinationName: text('destination_name', 'to'),
    paymentType: text('payment_type', 'payment_method'),
    commissionPercentage: readCommission(booking.objectOrNone('captain')?.objectOrNone('car_model')?.source),
    ...readDiscount(source),
  };
}

const readLocation = (location: Reader | undefined): BookingLocationEntity => ({
  latitude: textOf(location?.source.latitude) ?? '0.0',
  longitude: textOf(location?.source.longitude) ?? '0.0',
});

/** The model of the captain's car sets the rate. A rate that is there but empty is 0, not the usual one. */
function readCommission(carModel: Json | undefined): number {
  // Asks whether the key exists, not whether it has a value: { total: null } picks total and ends
  // at 0, { tax_plus_commission: 12 } gives 12, and {} or no car model gives 11.
  const key = ['total', 'tax_plus_commission'].find((name) => carModel && name in carModel);
  return key ? (decimalOf(carModel?.[key]) ?? 0) : USUAL_COMMISSION;
}
