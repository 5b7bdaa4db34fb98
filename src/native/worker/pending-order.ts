import { firstOf, isObject, type Json } from '../../core/format/json';
import { orderIdOf } from '../../core/notifications/push-message';
import { readValue, removeValue, writeValue } from '../../core/storage/kv';
import { pages } from './pages';

/** How long an order waits: for its answer, and then for the app. */
export const VALIDITY = 60_000;
const COPY = 'native_pending_order_json';

/** The record's members and the other names under which a push may bring them. */
const MEMBERS: Readonly<Record<string, string>> = {
  client_id: 'clientId',
  client_user_id: 'clientUserId',
  captain_user_id: 'captainUserId',
  client_name: 'clientName',
  client_phone: 'clientPhone',
  pickup_address: 'pickupAddress',
  destination_address: 'destinationAddress',
  pickup_lat: 'pickupLatitude',
  pickup_lng: 'pickupLongitude',
  dest_lat: 'destinationLatitude',
  dest_lng: 'destinationLongitude',
  estimated_price: 'estimatedPrice',
  payment_method: 'paymentMethod',
  vehicle_type: 'vehicleType',
};

export type Action = 'accepted' | 'rejected';
export type PendingOrder = Json & { order_id: string; timestamp: number };

export function pendingOrder(data: Json, action?: Action): PendingOrder {
  const members = Object.entries(MEMBERS)
    .map(([name, other]) => [name, firstOf(data, [name, other])])
    .filter(([, value]) => value !== undefined);
  return {
    has_pending_order: true,
    order_id: orderIdOf(data),
    timestamp: Date.now(),
    ...Object.fromEntries(members),
    ...(action && { action }),
  };
}

export const isOver = ({ timestamp }: { timestamp: number }): boolean => Date.now() - timestamp > VALIDITY;

/** The app's preferences are another copy in memory, which is refreshed at this word. */
async function writePreference(key: string, value?: string): Promise<void> {
  await (value === undefined ? removeValue('prefs', key) : writeValue('prefs', key, value));
  const news = new BroadcastChannel('preferences');
  news.postMessage('changed');
  news.close();
}

export async function keepOrder(order: PendingOrder): Promise<void> {
  await Promise.all([writeValue('device', 'pending_order', order), writePreference(COPY, JSON.stringify(order))]);
  for (const page of await pages()) page.postMessage({ channel: 'order_event_channel', event: 'order_pending' });
}

/** False when another order, or its answer, has taken the place of the one that was to go. */
export async function clearReadOrder({ timestamp }: Json): Promise<boolean> {
  const order = await readValue<PendingOrder>('device', 'pending_order');
  if (timestamp !== undefined && order && order.timestamp !== timestamp) return false;
  await clearOrder();
  return true;
}

export async function clearOrder(): Promise<void> {
  await Promise.all([removeValue('device', 'pending_order'), writePreference(COPY)]);
}

/** What is over is removed as well: it holds the client's name and phone. */
export async function readOrder(): Promise<PendingOrder | undefined> {
  const order = await readValue<PendingOrder>('device', 'pending_order');
  if (!isObject(order) || !isOver(order)) return order;
  await clearOrder();
  return undefined;
}
