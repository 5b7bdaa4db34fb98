/*
 * Turns the flat ride announcement into the same order type that the other readers produce. The id
 * is settled first, since nothing else is read without it. Each other field then tries its
 * possible keys and ends in a placeholder, so gaps in the record don't stop the order.
 */
import { dateTimeOf } from '../format/date-times';
import { firstOf, type Json, Reader, textOf } from '../format/json';
import { decimalOf } from '../format/numbers';
import type { OrderRequest } from './order-request';

/** A booking's id. Without one an order can be neither accepted nor refused. */
export const bookingIdIn = (source: Json): string | undefined =>
  textOf(firstOf(source, ['id', 'order_id']))?.trim() || undefined;

/** Reads the flat record with which the backend announces a ride. Nothing when it has no id. */
export function parseOrderRequestFromData(data: Json): OrderRequest | undefined {
  // Trimmed, and a blank id counts as none.
  const id = bookingIdIn(data);
  if (id === undefined) return undefined;
  // The placeholder stands first because the rest parameter must be last.
  const text = (otherwise: string, ...keys: string[]) => textOf(firstOf(data, keys)) ?? otherwise;
  const number = (...keys: string[]) => decimalOf(firstOf(data, keys)) ?? 0;
  // Throws when the parent is there but isn't an object. This runs only if the flat key before it
  // gave no text.
  const inside = (parent: string, key: string) => textOf(new Reader(data).objectOrNone(parent)?.source[key]);
  // A client's user id falls back to the client id: { id: 5, client_id: 9 } gives "9" for both.
  // The whole record is kept in additionalInfo.
  return {
    id,
    clientId: textOf(data.client_id) ?? inside('client', 'id') ?? 'unknown',
    clientUserId: textOf(data.user_id) ?? inside('client', 'user_id') ?? text('unknown', 'client_id'),
    captainUserId: textOf(data.captain_user_id) ?? inside('captain', 'user_id') ?? 'unknown',
    clientName: text('Unknown Client', 'client_name', 'user_name'),
    clientPhone: text('Unknown Phone', 'client_phone', 'user_phone'),
    pickupAddress: text('Unknown Location', 'pickup_address', 'from_address'),
    destinationAddress: text('Unknown Destination', 'destination_address', 'to_address'),
    pickupLatitude: number('pickup_latitude', 'from_lat'),
    pickupLongitude: number('pickup_longitude', 'from_lng'),
    destinationLatitude: number('destination_latitude', 'to_lat'),
    destinationLongitude: number('destination_longitude', 'to_lng'),
    estimatedPrice: number('estimated_price', 'price', 'fare'),
    paymentMethod: text('cash', 'payment_method'),
    vehicleType: text('standard', 'vehicle_type', 'car_type'),
    requestTime: dateTimeOf(firstOf(data, ['request_time', 'created_at'])) ?? new Date(),
    status: text('pending', 'status'),
    additionalInfo: { pusher_data: data },
  };
}
