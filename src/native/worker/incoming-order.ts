import { firstOf, type Json, textOf } from '../../core/format/json';
import { cancelledRideIn, MESSAGE_TEXTS } from '../../core/notifications/push-message';
import { readValue } from '../../core/storage/kv';
import { closeAll, show, shown } from './notifications';
import { openApp } from './pages';
import { type Action, clearOrder, isOver, keepOrder, type PendingOrder, pendingOrder } from './pending-order';
import { readTexts } from './texts';

export const ORDER_TAG = 'incoming-order';

/** A captain who has gone offline or switched the alerts off is left in peace. */
const wantsOrders = async (): Promise<boolean> =>
  (await readValue('device', 'online')) !== false && (await readValue('device', 'alerts')) !== false;

function describe(order: PendingOrder): string {
  const from = order.client_name ? `${order.client_name} - ${order.pickup_address ?? ''}` : order.pickup_address;
  const price = Number(order.estimated_price) > 0 ? `${order.estimated_price} د.أ` : undefined;
  const lines = [from, order.destination_address, price].map(textOf).filter(Boolean);
  return lines.join('\n') || MESSAGE_TEXTS.noDetails;
}

export async function showOrder(data: Json, title: string): Promise<void> {
  if (!(await wantsOrders())) return;
  const order = pendingOrder(data);
  const texts = await readTexts();
  const [before] = await shown(ORDER_TAG);
  const alert = show(title, {
    tag: ORDER_TAG,
    body: describe(order),
    // The same ride may be announced twice; it rings once.
    renotify: before?.data?.order_id !== order.order_id,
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
export async function answerOrder(alert: Notification, action: string): Promise<void> {
  const order: PendingOrder = alert.data;
  if (isOver(order)) {
    const texts = await readTexts();
    // It takes the alert's place. Closing that first would sometimes close this one, too.
    return show(texts.orderOver, { tag: ORDER_TAG, body: texts.orderOverBody, silent: true });
  }
  alert.close();
  const answer: Action | undefined = action === 'accepted' || action === 'rejected' ? action : undefined;
  const kept = keepOrder(pendingOrder(order, answer));
  // Not after the store: the browser lets the app open only for a moment after the tap.
  if (answer !== 'rejected') await openApp();
  await kept;
}

/** A quiet note takes the place of the alert: a push that shows nothing makes the browser show a note of its own. */
export async function cancelOrder(data: Json): Promise<void> {
  const id = cancelledRideIn(data);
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
