import { firstOf, isObject, type Json, objectOf, textOf } from '../format/json';

/** A push message as the push service delivers it. Every value in its data is a text. */
export interface PushMessage {
  readonly data: Json;
  readonly notification?: { readonly title?: string; readonly body?: string; readonly image?: string };
}

export function readPushMessage(source: unknown): PushMessage {
  if (!isObject(source)) return { data: {} };
  const notification = objectOf(source.notification);
  return {
    data: objectOf(source.data) ?? {},
    notification: notification && {
      title: textOf(notification.title),
      body: textOf(notification.body),
      image: textOf(notification.image),
    },
  };
}

export const MESSAGE_TEXTS = {
  rideRequest: '🚗 طلب رحلة جديد',
  otherOrder: 'طلب جديد في منطقتك',
  cancellation: 'أُلغي الطلب',
  noDetails: 'اضغط هنا لمشاهدة تفاصيل الطلب',
};
const SERVICES = ['governorate', 'talabat', 'wash', 'winch', 'maintenance'];
const ORDER_KINDS = ['order', ...SERVICES];
const ORDER_WORD = 'طلب';

const lower = (value: unknown): string => (textOf(value) ?? '').toLowerCase();

export const orderIdOf = (data: Json): string => textOf(firstOf(data, ['order_id', 'id']))?.trim() ?? '';

/** It names an order like a request does, but there is nothing left to take. */
const isCancellation = (data: Json): boolean => /cancel/.test(`${lower(data.type)} ${lower(data.event)}`);

/** A ride that the captain can take at once. Other services' orders lead to their own pages. */
export function isRideRequest(data: Json): boolean {
  if (isCancellation(data)) return false;
  const type = lower(data.type);
  if (type === 'new_order' || lower(data.event) === 'new.order.request') return true;
  // Without a type an id means a ride, unless the message says which page it belongs to.
  return orderIdOf(data) !== '' && (type === 'ride' || (type === '' && !data.screen));
}

/** Other services' orders have ids of their own. */
export function isRideCancellation(data: Json): boolean {
  const kind = `${lower(data.type)} ${lower(data.screen)}`;
  return isCancellation(data) && !SERVICES.some((service) => kind.includes(service));
}

/** The ride whose cancellation the message tells, where it names one. */
export function cancelledRideIn(data: Json): string | undefined {
  if (!isRideCancellation(data)) return undefined;
  return textOf(firstOf(data, ['booking_id', 'order_id', 'id', 'trip_id']))?.trim() || undefined;
}

export type Sound = 'newOrder' | 'cancellation' | 'short';

export function soundOf({ data, notification }: PushMessage): Sound {
  if (isCancellation(data)) return 'cancellation';
  const type = lower(data.type);
  const isAboutOrder =
    isRideRequest(data) ||
    ORDER_KINDS.some((kind) => type.includes(kind)) ||
    [notification?.title, notification?.body].some((text) => text?.includes(ORDER_WORD));
  return isAboutOrder ? 'newOrder' : 'short';
}

export function titleOf({ data, notification }: PushMessage): string {
  if (notification?.title !== undefined) return notification.title;
  if (isCancellation(data)) return MESSAGE_TEXTS.cancellation;
  return isRideRequest(data) ? MESSAGE_TEXTS.rideRequest : MESSAGE_TEXTS.otherOrder;
}

export function bodyOf({ data, notification }: PushMessage): string {
  if (notification?.body !== undefined) return notification.body;
  const client = textOf(data.client_name);
  return client === undefined ? MESSAGE_TEXTS.noDetails : `${client} - ${textOf(data.pickup_address) ?? ''}`;
}
