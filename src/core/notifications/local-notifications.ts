import type { Json } from '../format/json';
import { AppSnackBar } from '../widgets/snack-bars';
import { NOTIFICATION_LOOK } from './notification-look';
import { loadPicture } from './notification-picture';

export interface LocalNotification {
  readonly title: string;
  readonly body: string;
  /** The address of a picture. */
  readonly image?: string;
  /** Comes back with a tap. */
  readonly data: Json;
  /** The app rings for it by itself. */
  readonly isQuiet?: boolean;
  /** A later notification with the same tag takes its place. */
  readonly tag?: string;
}

const BANNER_TIME = 6000;

/** Shows notifications while the app is open: the phone's own, or a banner where the captain allowed none. */
export class LocalNotifications {
  async show(notification: LocalNotification, onBannerTap: () => void): Promise<void> {
    const registration = await allowedRegistration();
    if (!registration) {
      AppSnackBar.show(`${notification.title}\n${notification.body}`, 'info', BANNER_TIME, onBannerTap);
      return;
    }
    const { title, image, isQuiet, ...options } = notification;
    const picture = image && (await loadPicture(image));
    try {
      await registration.showNotification(title, {
        ...NOTIFICATION_LOOK,
        ...options,
        // Until the captain has touched the app, the browser lets it make no sound.
        silent: isQuiet && navigator.userActivation?.hasBeenActive,
        ...(picture && { image: picture }),
      });
    } finally {
      if (picture) URL.revokeObjectURL(picture);
    }
  }
}

async function allowedRegistration(): Promise<ServiceWorkerRegistration | undefined> {
  if (!('Notification' in globalThis) || Notification.permission !== 'granted') return undefined;
  const registration = await navigator.serviceWorker?.getRegistration();
  return registration?.active ? registration : undefined;
}
