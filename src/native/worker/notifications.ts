import { NOTIFICATION_LOOK } from '../../core/notifications/notification-look';
import { worker } from './scope';

/** What the browsers know and the types do not yet. */
interface Options extends NotificationOptions {
  renotify?: boolean;
  image?: string;
  actions?: { action: string; title: string }[];
}

/*
 * Asked for its notifications while it is showing one, the browser forgets that one. So the list waits for what is
 * being shown, though not for a slow picture, and a notification waits for the list.
 */
const PATIENCE = 1000;
const beingShown = new Set<Promise<void>>();
let listing: Promise<unknown> = Promise.resolve();

export async function show(title: string, options: Options): Promise<void> {
  if (Notification.permission !== 'granted') return;
  await listing;
  const done = worker.registration.showNotification(title, { ...NOTIFICATION_LOOK, ...options });
  beingShown.add(done);
  await done.finally(() => beingShown.delete(done));
}

export async function shown(tag: string): Promise<Notification[]> {
  await Promise.race([Promise.allSettled(beingShown), new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
  const list = worker.registration.getNotifications({ tag });
  listing = list.catch(() => undefined); // whoever asked hears of the failure
  return list;
}

export async function closeAll(tag: string): Promise<void> {
  for (const notification of await shown(tag)) notification.close();
}
