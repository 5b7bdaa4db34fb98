/*
 * Turns the loose record of a native alert into an OrderRequest, with empty text or 0 for fields
 * that can't be read, so that the id alone decides whether there is an order.
 */
import { type Json, textOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import type { OrderRequest } from '../../../core/order/order-request';

/** The order that the phone's own alert hands back; nothing when it names none. */
export function orderFromNative(pending: Json): OrderRequest | undefined {
  const text = (key: string) => textOf(pending[key]) ?? '';
  const number = (key: string) => decimalOf(pending[key]) ?? 0;
  // A blank order_id falls through to id: ' ' and '7' give '7'.
  const id = text('order_id').trim() || text('id').trim();
  if (!id) return undefined;
  // The request time is the moment of this call, not a field of the record, which is kept whole in
  // additionalInfo.
  return {
    id,
    clientId: text('client_id'),
    clientUserId: text('client_user_id'),
    captainUserId: text('captain_user_id'),
    clientName: text('client_name') || 'عميل',
    clientPhone: text('client_phone'),
    pickupAddress: text('pickup_address'),
    destinationAddress: text('destination_address'),
    pickupLatitude: number('pickup_lat'),
    pickupLongitude: number('pickup_lng'),
    destinationLatitude: number('dest_lat'),
    destinationLongitude: number('dest_lng'),
    estimatedPrice: number('estimated_price'),
    paymentMethod: text('payment_method'),
    vehicleType: text('vehicle_type'),
    requestTime: new Date(),
    status: 'pending',
    additionalInfo: pending,
  };
}
