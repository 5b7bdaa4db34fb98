/*
 * Builds an order from an assignment whose captain and booking come as separate records.
 * `readAssignment` takes the raw data apart, and `orderOfAssignment` fills the order from it, with
 * a fixed list of places to look in for each field and a default at the end. The price is the
 * booking's amount or, where it has none, an estimate from the distance and the captain's
 * category. The raw records travel along in `additionalInfo`.
 */
import { type Json, Reader, textOf } from '../format/json';
import { decimalOf } from '../format/numbers';
import { bookingInfo } from './booking-info';
import { calculateEstimatedPrice } from './estimated-price';
import type { OrderRequest } from './order-request';
import { bookingIdIn } from './requested-order';

/**
 * The first value that reads as a text wins, so the order of the arguments is the order of
 * preference.
 */
const text = (...values: unknown[]): string | undefined => values.map(textOf).find((value) => value !== undefined);
const number = (value: unknown): number => decimalOf(value) ?? 0;
const member = (source: Json, key: string): Json | undefined => new Reader(source).objectOrNone(key)?.source;

/** An assignment that comes without an order record: the captain and the booking stand beside each other. */
export interface Assignment {
  readonly data: Json;
  readonly captain: Json;
  readonly booking: Json;
  /**
   * Taken from `statusBook`, then from `status`. The order itself looks at `statusBook` alone: a
   * booking with just `status: 'accepted'` gives 'accepted' here and 'pending' there.
   */
  readonly status: string;
}

export function readAssignment(data: Json): Assignment {
  const captain = Reader.of(data.captain, 'captain').source;
  const booking = Reader.of(data.booking, 'booking').source;
  return { data, captain, booking, status: text(booking.statusBook, booking.status) ?? 'pending' };
}

function estimate(captain: Json, distance: number): number {
  // Only the captain's first category counts for the price. The category in `additionalInfo` is
  // the booking's own.
  const first = Array.isArray(captain.categories) ? captain.categories[0] : undefined;
  if (first === undefined) return calculateEstimatedPrice(distance, 1, 0.35);
  const category = Reader.of(first, 'captain.categories[0]').source;
  // A price missing from the category is passed on as 0; the defaults 1 and 0.35 apply only when
  // there is no category.
  return calculateEstimatedPrice(distance, number(category.start_price), number(category.start_price_of_kilo));
}

function clientOf({ data, booking }: Assignment) {
  const inBooking = member(booking, 'client');
  const inData = member(data, 'client');
  // The two client records aren't merged: if the booking has one, the id is not looked for in the
  // outer one.
  const client = inBooking ?? inData ?? {};
  const id =
    text(
      client.id,
      client.user_id,
      booking.client_id,
      booking.user_id,
      data.client_id,
      data.user_id,
      data.customer_id,
    ) ?? 'unknown_client';
  // The user id, unlike the id, is sought in both client records, and falls back to the id. A
  // client with only `user_id: 50` gets 50 for both.
  return {
    id,
    userId: text(inBooking?.user_id, inData?.user_id, booking.client_user_id, data.client_user_id) ?? id,
    name: text(booking.client_name, data.client_name, data.user_name, data.customer_name) ?? 'Unknown Client',
    phone: text(booking.client_phone, data.client_phone, data.user_phone, data.customer_phone) ?? 'Unknown Phone',
  };
}

/** The order of an assignment; `distance` is the captain's, in km. Nothing when the booking has no id. */
export function orderOfAssignment(assignment: Assignment, distance: number): OrderRequest | undefined {
  const { data, captain, booking } = assignment;
  const id = bookingIdIn(booking);
  if (id === undefined) return undefined;
  const client = clientOf(assignment);
  // Without a pickup place the ride starts where the captain is. A missing destination has no such
  // substitute, and its coordinates become 0.
  const pickup = member(booking, 'pickup_location') ?? captain;
  const destination = member(booking, 'destination') ?? {};
  const carModel = member(captain, 'car_model') ?? {};
  // The last `??` turns null into undefined, so the one check below covers both kinds of absence.
  // An amount of 0 is kept and isn't replaced by an estimate.
  const amount = booking.amount ?? booking.new_amount ?? undefined;
  return {
    id,
    clientId: client.id,
    clientUserId: client.userId,
    captainUserId:
      text(captain.captain_user_id, captain.user_id, data.captain_user_id, booking.captain_user_id) ?? 'unknown',
    clientName: client.name,
    clientPhone: client.phone,
    pickupAddress: text(booking.from) ?? '📍 Current Location',
    destinationAddress: text(booking.to) ?? '🎯 Destination to be determined',
    pickupLatitude: number(pickup.latitude),
    pickupLongitude: number(pickup.longitude),
    destinationLatitude: number(destination.latitude),
    destinationLongitude: number(destination.longitude),
    estimatedPrice: amount === undefined ? estimate(captain, distance) : number(amount),
    paymentMethod: text(booking.payment_method) ?? 'cash',
    vehicleType: text(carModel.model_name) ?? 'Varno Model Y',
    requestTime: new Date(),
    status: text(booking.statusBook) ?? 'pending',
    additionalInfo: {
      ...bookingInfo(data, booking, member(booking, 'category') ?? {}, carModel),
      pusher_data: data,
      captain_info: captain,
      client_info: {
        name: client.name,
        phone: client.phone,
        id: client.id,
        email: text(booking.client_email) ?? null,
        rating: text(booking.client_rating) ?? null,
      },
      booking_info: booking,
      is_captain_assignment: true,
      assignment_type: 'captain_assigned',
      personal_photo: text(captain.personal_photo) ?? null,
      plate_number: text(captain.plateNumber) ?? 'Unknown',
      brand: text(member(captain, 'brand')?.brand) ?? 'Varno',
      estimated_distance: distance,
    },
  };
}
