import {
  bodyOf,
  isRideCancellation,
  isRideRequest,
  orderIdOf,
  type PushMessage,
  readPushMessage,
  titleOf,
} from '../../core/notifications/push-message';
import { readValue } from '../../core/storage/kv';
import type { PushEvent } from '../push-message';
import { cancelOrder, showOrder } from './incoming-order';
import { show } from './notifications';
import { tell, visiblePage } from './pages';

async function showOther(message: PushMessage): Promise<void> {
  const image = message.notification?.image?.startsWith('https://') ? message.notification.image : undefined;
  await show(titleOf(message), { body: bodyOf(message), image, data: message.data });
}

/** The open and visible app deals with a push itself; `PushEvent` tells how. */
export async function takePush(data: PushMessageData | null): Promise<void> {
  // A push can be on its way while the captain signs out: the next one must not read it.
  if (!(await readValue('prefs', 'user_model'))) return;
  const message = readPushMessage(data?.json());
  const page = await visiblePage();
  const event: PushEvent = { kind: 'message', message };
  if (page && (await tell(page, 'push_channel', event))) return;
  if (isRideCancellation(message.data)) await cancelOrder(message.data);
  else if (isRideRequest(message.data) && orderIdOf(message.data)) await showOrder(message.data, titleOf(message));
  else await showOther(message);
}
