import { firstOf, type Json, textOf } from '../../core/format/json';
import { readValue } from '../../core/storage/kv';
import { closeAll, show, shown } from './notifications';
import { openApp } from './pages';
import {
  type Action,
  clearOrder,
  isOver,
  keepOrder,
  orderIdOf,
  type PendingOrder,
  pendingOrder,
} from './pending-order';
import { ORDER_TITLE, OTHER_BODY, readTexts } from './texts';

export const ORDER_TAG = 'incoming-order';
const STORE_LIMIT = 1000;

/** A ride that the captain can take at once. Other services' orders are notifications that lead to their pages. */
export function isRideRequest(data: Json): boolean {
  const type = textOf(data.type)?.toLowerCase() ?? '';
  const event = textOf(data.event)?.toLowerCase();
  return orderIdOf(data) !== '' && (['', 'new_order', 'ride'].includes(type) || event === 'new.order.request');
}

export const isCancellation = (data: Json): boolean => /cancel/i.test(`${data.type} ${data.event}`);

/** Only a captain who is not on duty, or has switched the alerts off, is left in peace. */
async function wantsOrders(): Promise<boolean> {
  const flags = Promise.all([readValue('device', 'online'), readValue('device', 'alerts')]);
  // A page that the phone froze in the middle of a write can hold up the store; the order cannot wait for it.
  const late = new Promise<unknown[]>((resolve) => setTimeout(() => resolve([]), STORE_LIMIT));
  return !(await Promise.race([flags, late])).includes(false);
}

function describe(order: PendingOrder): string {
  const from = order.client_name ? `${order.client_name} - ${order.pickup_address ?? ''}` : order.pickup_address;
  const price = Number(order.estimated_price) > 0 ? `${order.estimated_price} د.أ` : undefined;
  const lines = [from, order.destination_address, price].map(textOf).filter(Boolean);
  return lines.join('\n') || OTHER_BODY;
}

export async function showOrder(data: Json, title = ORDER_TITLE): Promise<void> {
  if (!(await wantsOrders())) return;
  const order = pendingOrder(data);
  const texts = await readTexts();
  const alert = show(title, {
    tag: ORDER_TAG,
    body: describe(order),
    renotify: true,
    requireInteraction: true,
    data: order,
    actions: [
      { action: 'accepted', title: texts.accept },
      { action: 'rejected', title: texts.reject },
    ],
  });
  await Promise.all([alert, keepOrder(order)]);
}

/** The captain has tapped the alert or one of its buttons. */
export async function answerOrder(order: PendingOrder, action: string): Promise<void> {
  if (isOver(order)) {
    const texts = await readTexts();
    return show(texts.orderOver, { tag: ORDER_TAG, body: texts.orderOverBody, silent: true });
  }
  const answer: Action | undefined = action === 'accepted' || action === 'rejected' ? action : undefined;
  const kept = keepOrder(pendingOrder(order, answer));
  // Not after the store: the browser lets the app open only for a moment after the tap.
  if (answer !== 'rejected') await openApp();
  await kept;
}

/** A quiet note takes the place of the alert: a push that shows nothing makes the browser show a note of its own. */
export async function cancelOrder(data: Json): Promise<void> {
  const id = textOf(firstOf(data, ['booking_id', 'order_id', 'id', 'trip_id']));
  const [alert] = await shown(ORDER_TAG);
  const isAlert = alert?.data?.order_id !== undefined && (!id || alert.data.order_id === id);
  const texts = await readTexts();
  if (isAlert) await clearOrder();
  await show(texts.orderCancelled, {
    tag: isAlert ? ORDER_TAG : `cancelled-${id}`,
    body: textOf(firstOf(data, ['reason', 'cancellation_reason', 'message'])) || texts.orderCancelledBody,
    silent: isAlert,
  });
}

export const closeAlert = () => closeAll(ORDER_TAG);
