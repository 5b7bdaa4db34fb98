import type { Locator } from '../core/di/locator';
import { AlertSounds } from '../core/notifications/alert-sounds';
import { NotificationService } from '../core/notifications/notification-service';
import { notificationServices } from '../core/notifications/notifications';
import { endPushSubscription } from '../core/notifications/push-subscription';
import { AccessToken } from '../core/session/access-token';
import { Session } from '../core/session/session';
import { listen } from '../native/page';
import { NotificationTaps } from './notification-taps';

/** From here on the open app rings for push messages, shows them, and follows taps on notifications. */
export async function startNotifications(sl: Locator): Promise<void> {
  await notificationServices.load();
  sl.get(AlertSounds).unlockAtFirstTouch();
  const taps = new NotificationTaps();
  const service = sl.get(NotificationService);
  service.onTap((data) => taps.handlePayloadNavigation(data));
  service.init(listen);
  await guardPushSubscription(sl);
}

/** The phone receives push messages for the captain who is signed in, and for nobody else. */
async function guardPushSubscription(sl: Locator): Promise<void> {
  const session = sl.get(Session);
  const endWithSession = () => session.whileSignedIn('push subscription', endPushSubscription);
  session.onBegin(endWithSession);
  endWithSession();
  if (!(await sl.get(AccessToken).read())) await endPushSubscription();
}
