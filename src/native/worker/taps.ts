/*
 * Leads a tap on a notification to the app. An order's alert is answered in the worker; other data
 * goes to the page as an `opened` event. If no page takes it, the event is stored, a later one
 * replacing it, until `takeWaitingTap` fetches it.
 */
import { readValue, removeValue, writeValue } from '../../core/storage/kv';
import type { PushEvent } from '../push-message';
import { answerOrder, ORDER_TAG } from './incoming-order';
import { openApp, tell } from './pages';
import { TRIP_TAG } from './trip';

/** A tap that had to open the app waits for it this long. */
const VALIDITY = 60_000;

interface Waiting {
  since: number;
  event: PushEvent;
}

export async function takeTap({ notification, action }: NotificationEvent): Promise<void> {
  const { tag, data } = notification;
  // The quiet notes under this tag are shown without data, so tapping them just opens the app.
  if (tag === ORDER_TAG && data) return answerOrder(notification, action);
  notification.close();
  if (tag === TRIP_TAG || !data) return void (await openApp());
  const event: PushEvent = { kind: 'opened', data };
  const page = await openApp();
  if (page && (await tell(page, 'push_channel', event))) return;
  await writeValue('device', 'tap', { since: Date.now(), event } satisfies Waiting);
}

/** The tap that opened the app, handed over once. */
export async function takeWaitingTap(): Promise<PushEvent[]> {
  const waiting = await readValue<Waiting>('device', 'tap');
  if (!waiting) return [];
  // Removed before its age is checked: a tap 61 seconds old is dropped for good.
  await removeValue('device', 'tap');
  return Date.now() - waiting.since > VALIDITY ? [] : [waiting.event];
}
