import { NOTIFICATION_LOOK } from '../../core/notifications/notification-look';
import { worker } from './scope';

/** What the browsers know and the types do not yet. */
interface Options extends NotificationOptions {
  renotify?: boolean;
  image?: string;
  actions?: { action: string; title: string }[];
}

export async function show(title: string, options: Options): Promise<void> {
  if (Notification.permission !== 'granted') return;
  await worker.registration.showNotification(title, { ...NOTIFICATION_LOOK, ...options });
}

export const shown = (tag: string) => worker.registration.getNotifications({ tag });

export async function closeAll(tag: string): Promise<void> {
  for (const notification of await shown(tag)) notification.close();
}
