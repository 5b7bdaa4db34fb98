import { dateTimeOf, localDateTimeText } from '../format/date-times';
import { firstOf, type Json, objectOf, Reader, textOf } from '../format/json';
import { decimalOf } from '../format/numbers';
import { bookingInfo } from './booking-info';

/** One ride request as the captain sees it, from the moment it arrives until the trip ends. */
export interface OrderRequest {
  /** The booking's id. */
  readonly id: string;
  readonly clientId: string;
  /** The person behind the client, whom the chat writes to. */
  readonly clientUserId: string;
  readonly captainUserId: string;
  readonly clientName: string;
  readonly clientPhone: string;
  readonly pickupAddress: string;
  readonly destinationAddress: string;
  /** In degrees. Both coordinates are 0 where the place is not known: then it gets no marker and no route. */
  readonly pickupLatitude: number;
  readonly pickupLongitude: number;
  readonly destinationLatitude: number;
  readonly destinationLongitude: number;
  /** In dinars. */
  readonly estimatedPrice: number;
  readonly paymentMethod: string;
  readonly vehicleType: string;
  readonly requestTime: Date;
  /** The backend's word; "pending" for a new request. */
  readonly status: string;
  /** What else the trip needs: prices, promotion, the booking as it came. */
  readonly additionalInfo?: Json;
}

/** Reads the flat form, which is also the one that the phone stores. */
export function orderFromJson(source: Json): OrderRequest {
  const client = objectOf(source.client) ?? {};
  const text = (key: string) => textOf(source[key]) ?? '';
  const number = (key: string) => decimalOf(source[key]) ?? 0;
  return {
    id: text('id'),
    clientId: textOf(client.id) ?? text('client_id'),
    clientUserId: textOf(client.user_id) ?? text('client_user_id'),
    captainUserId: text('captain_user_id'),
    clientName: text('client_name'),
    clientPhone: text('client_phone'),
    pickupAddress: text('pickup_address'),
    destinationAddress: text('destination_address'),
    pickupLatitude: number('pickup_latitude'),
    pickupLongitude: number('pickup_longitude'),
    destinationLatitude: number('destination_latitude'),
    destinationLongitude: number('destination_longitude'),
    estimatedPrice: number('estimated_price'),
    paymentMethod: text('payment_method'),
    vehicleType: text('vehicle_type'),
    requestTime: dateTimeOf(source.request_time) ?? new Date(),
    status: textOf(source.status) ?? 'pending',
    additionalInfo: new Reader(source).objectOrNone('additional_info')?.source,
  };
}

export const orderToJson = (order: OrderRequest): Json => ({
  id: order.id,
  client_id: order.clientId,
  client_user_id: order.clientUserId,
  captain_user_id: order.captainUserId,
  client_name: order.clientName,
  client_phone: order.clientPhone,
  pickup_address: order.pickupAddress,
  destination_address: order.destinationAddress,
  pickup_latitude: order.pickupLatitude,
  pickup_longitude: order.pickupLongitude,
  destination_latitude: order.destinationLatitude,
  destination_longitude: order.destinationLongitude,
  estimated_price: order.estimatedPrice,
  payment_method: order.paymentMethod,
  vehicle_type: order.vehicleType,
  request_time: localDateTimeText(order.requestTime),
  status: order.status,
  additional_info: order.additionalInfo ?? null,
});

/** Reads a realtime payload that holds the whole booking, with its client and its captain beside it. */
export function orderFromPusherEvent(payload: Json): OrderRequest {
  const event = new Reader(payload);
  const member = (reader: Reader, key: string): Json => reader.objectOrNone(key)?.source ?? {};
  const booking = member(event, 'booking');
  const client = member(event, 'client');
  const inBooking = new Reader(booking, 'booking.');
  const pickup = member(inBooking, 'pickup_location');
  const destination = member(inBooking, 'destination');
  const category = member(inBooking, 'category');
  const carModel = member(new Reader(member(event, 'captain'), 'captain.'), 'car_model');
  const text = (...values: unknown[]) => values.map(textOf).find((value) => value !== undefined) ?? '';
  return {
    id: text(booking.id),
    clientId: text(client.id, client.user_id, booking.client_id),
    clientUserId: text(client.user_id, booking.client_user_id),
    captainUserId: text(payload.captain_user_id, booking.captain_user_id),
    clientName: text(client.name, booking.client_name),
    clientPhone: text(client.phone, booking.client_phone),
    pickupAddress: text(booking.from, pickup.address),
    destinationAddress: text(booking.to, destination.address),
    pickupLatitude: decimalOf(pickup.latitude) ?? 0,
    pickupLongitude: decimalOf(pickup.longitude) ?? 0,
    destinationLatitude: decimalOf(destination.latitude) ?? 0,
    destinationLongitude: decimalOf(destination.longitude) ?? 0,
    estimatedPrice: decimalOf(firstOf(booking, ['amount', 'new_amount'])) ?? 0,
    paymentMethod: text(booking.payment_method),
    vehicleType: text(category.name, booking.vehicle_type),
    requestTime: dateTimeOf(booking.created_at) ?? new Date(),
    status: textOf(booking.status) ?? 'pending',
    additionalInfo: bookingInfo(payload, booking, category, carModel),
  };
}
