/*
 * Turns the data of a push message into an order for the captain, or into nothing when the message
 * asks for no ride. The push message rules supply the id and the decision; the rest is read field
 * by field, with snake case before camel case where there are two spellings.
 */
import { firstOf, type Json, textOf } from '../format/json';
import { decimalOf } from '../format/numbers';
import type { OrderRequest } from '../order/order-request';
import { isRideRequest, orderIdOf } from './push-message';

/** The ride request that a push message carries. Without an id there is none: it could not be answered. */
export function rideRequestOf(data: Json): OrderRequest | undefined {
  const id = orderIdOf(data);
  // Both checks are needed: the event `new.order.request` makes a ride request even without an id.
  if (id === '' || !isRideRequest(data)) return undefined;
  const text = (keys: readonly string[], otherwise = '') => textOf(firstOf(data, keys)) ?? otherwise;
  // A number that is missing or unreadable becomes 0, so a latitude of 0 can also mean that none
  // came.
  const number = (...keys: string[]) => decimalOf(firstOf(data, keys)) ?? 0;
  return {
    id,
    clientId: text(['client_id', 'clientId']),
    clientUserId: text(['client_user_id', 'clientUserId']),
    captainUserId: text(['captain_user_id', 'captainUserId']),
    clientName: text(['client_name', 'clientName'], 'عميل جديد'),
    clientPhone: text(['client_phone', 'clientPhone']),
    pickupAddress: text(['pickup_address', 'pickupAddress'], 'نقطة الاستلام'),
    destinationAddress: text(['destination_address', 'destinationAddress'], 'الوجهة'),
    pickupLatitude: number('pickup_lat', 'pickupLatitude'),
    pickupLongitude: number('pickup_lng', 'pickupLongitude'),
    destinationLatitude: number('dest_lat', 'destinationLatitude'),
    destinationLongitude: number('dest_lng', 'destinationLongitude'),
    estimatedPrice: number('estimated_price', 'estimatedPrice'),
    paymentMethod: text(['payment_method'], 'cash'),
    vehicleType: text(['vehicle_type']),
    requestTime: new Date(),
    status: 'pending',
  };
}
