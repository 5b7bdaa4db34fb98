/*
 * Turns the data of ride events into the states that `PusherCubit` emits. Each function reads the
 * status first, because a closed or cancelled ride must not be shown as a new request; only then
 * is an order built. Assignments are asynchronous, since one without an order record may need the
 * distance to the captain.
 */
import { firstOf, type Json, Reader, textOf } from '../format/json';
import { decimalOf } from '../format/numbers';
import { type TextKey, translate } from '../i18n/translate';
import { orderOfAssignment, readAssignment } from '../order/assigned-order';
import { isCancelledStatus, isClosedStatus } from '../order/closed-statuses';
import type { DistanceToCaptain } from '../order/distance-to-captain';
import type { OrderRequest } from '../order/order-request';
import { bookingIdIn, parseOrderRequestFromData } from '../order/requested-order';
import { extractBookingId, extractReason, extractStatus } from './event-fields';
import type { PusherState } from './pusher-state';

const cancelled = (id: string | undefined, reason: string): PusherState => ({
  kind: 'OrderCancelledByClientState',
  id: id ?? 'unknown',
  reason,
});

/**
 * Passes a missing order on as undefined, for which the cubit emits no order state.
 */
const received = (orderRequest: OrderRequest | undefined): PusherState | undefined =>
  orderRequest && { kind: 'OrderRequestReceivedState', orderRequest };

/** `fallback` is said when the event gives no reason. */
export const stateOfCancellation = (data: Json, fallback: TextKey): PusherState =>
  cancelled(extractBookingId(data), extractReason(data, translate(fallback)));

export function stateOfTripStatus(data: Json): PusherState {
  const status = extractStatus(data);
  if (isCancelledStatus(status)) return stateOfCancellation(data, 'trip_cancelled_fallback');
  return { kind: 'TripStatusUpdatedState', bookingId: extractBookingId(data), status, booking: data };
}

/** Nothing for an order without an id. */
export function stateOfNewOrder(data: Json): PusherState | undefined {
  // The status comes under either name. A missing one becomes empty text, and capitals are dropped
  // before the comparison.
  const status = (textOf(firstOf(data, ['status', 'statusBook'])) ?? '').toLowerCase();
  if (isClosedStatus(status)) return cancelled(bookingIdIn(data), translate('order_status_was', { status }));
  return received(parseOrderRequestFromData(data));
}

/** An assignment brings either an order record or the captain and the booking. */
export async function stateOfAssignment(data: Json, distance: DistanceToCaptain): Promise<PusherState | undefined> {
  // When one of these is present, the order is read from that record alone, not from the event
  // around it.
  const record = firstOf(data, ['order_request', 'trip', 'order']);
  if (record === undefined) return stateOfBooking(data, distance);
  const order = parseOrderRequestFromData(Reader.of(record, 'order').source);
  const status = order?.status.toLowerCase() ?? '';
  // A closed order is reported under its own id. If no order could be read, the status is empty
  // text and `received` gives undefined.
  return isClosedStatus(status) ? cancelled(order?.id, translate('order_status_is', { status })) : received(order);
}

async function stateOfBooking(data: Json, distance: DistanceToCaptain): Promise<PusherState | undefined> {
  const assignment = readAssignment(data);
  const { captain, booking } = assignment;
  const status = assignment.status.toLowerCase();
  const bookingId = bookingIdIn(booking);
  // Comes before the closed check, so a status that both checks accept ends as a cancellation and
  // not as a trip status.
  if (isCancelledStatus(status)) return cancelled(bookingId, translate('client_cancelled_ride'));
  if (isClosedStatus(status)) {
    return { kind: 'TripStatusUpdatedState', bookingId: bookingId ?? 'unknown', status, booking };
  }
  const place = { latitude: decimalOf(captain.latitude), longitude: decimalOf(captain.longitude) };
  // Only a ride still open gets this far, so closed ones never wait for the distance. The captain
  // can change during the wait, which is why the cubit compares its `turn` afterwards.
  return received(orderOfAssignment(assignment, await distance.to(place)));
}
