import { firstOf, type Json, objectOf, textOf } from '../../../core/format/json';
import { integerOf } from '../../../core/format/numbers';
import type { OrderRequest } from '../../../core/order/order-request';

/** How far away another captain may be, in metres, when the booking names no distance. */
const RADIUS = 900_000;

function rawBooking(info: Json): Json {
  const pusher = objectOf(info.pusher_data);
  return (
    objectOf(info.booking_info) ??
    objectOf(objectOf(info.original_data)?.booking) ??
    objectOf(pusher?.booking) ??
    pusher ??
    {}
  );
}

function categoryOf(booking: Json, info: Json): number | undefined {
  const categories = objectOf(info.captain_info)?.categories;
  const own = objectOf(Array.isArray(categories) ? categories[0] : undefined);
  const candidates = [
    objectOf(booking.category)?.id,
    booking.category_id,
    info.category_id,
    objectOf(own?.pivot)?.category_id,
    own?.id,
  ];
  return candidates.map(integerOf).find((id) => id !== undefined);
}

/** Asks the backend to offer a request that this captain declines to the next one; nothing without a booking. */
export function nextCaptainBody(order: OrderRequest, captainUserId: number): Json | undefined {
  const bookingId = integerOf(order.id);
  if (!bookingId) return undefined;
  const info = order.additionalInfo ?? {};
  const booking = rawBooking(info);
  const category = categoryOf(booking, info);
  return {
    booking_id: bookingId,
    radius: firstOf(booking, ['radius']) ?? RADIUS,
    from: order.pickupAddress,
    to: order.destinationAddress,
    type: textOf(booking.type) ?? 'normal',
    ...(category !== undefined && { category_id: category }),
    dataListCaptainIds: [captainUserId],
  };
}
