import { isObject, type Json, objectOf, textOf } from '../../core/format/json';
import { readValue } from '../../core/storage/kv';
import type { PushEvent, PushMessage } from '../push-message';
import { cancelOrder, isCancellation, isRideRequest, showOrder } from './incoming-order';
import { show } from './notifications';
import { tell, visiblePage } from './pages';
import { OTHER_BODY, OTHER_TITLE } from './texts';

function readMessage(data: PushMessageData | null): PushMessage {
  const source: unknown = data?.json();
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

async function showOther({ data, notification }: PushMessage): Promise<void> {
  const client = data.client_name && `${data.client_name} - ${data.pickup_address ?? ''}`;
  const image = notification?.image?.startsWith('https://') ? notification.image : undefined;
  await show(notification?.title ?? OTHER_TITLE, {
    body: notification?.body ?? (textOf(client) || OTHER_BODY),
    image,
    data: data satisfies Json,
  });
}

/** The open and visible app deals with a push itself; `PushEvent` tells how. */
export async function takePush(data: PushMessageData | null): Promise<void> {
  // A push can be on its way while the captain signs out: the next one must not read it.
  if (!(await readValue('prefs', 'user_model'))) return;
  const message = readMessage(data);
  const page = await visiblePage();
  const event: PushEvent = { kind: 'message', message };
  if (page && (await tell(page, 'push_channel', event))) return;
  if (isCancellation(message.data)) await cancelOrder(message.data);
  else if (isRideRequest(message.data)) await showOrder(message.data, message.notification?.title);
  else await showOther(message);
}
