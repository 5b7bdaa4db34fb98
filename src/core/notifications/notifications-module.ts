/*
 * Ties the alert sounds, the notification display and the push message service together as lazy
 * singletons. Each factory asks the locator for its parts only when it runs, so the order of these
 * calls doesn't matter.
 */
import type { Locator } from '../di/locator';
import { Logger } from '../platform/logger';
import { AlertSounds, WebAudioSounds } from './alert-sounds';
import { LocalNotifications } from './local-notifications';
import { NotificationHelper } from './notification-helper';
import { NotificationService } from './notification-service';

export function register(sl: Locator): void {
  sl.lazySingleton(AlertSounds, () => new WebAudioSounds(sl.get(Logger)));
  sl.lazySingleton(NotificationHelper, () => new NotificationHelper(sl.get(AlertSounds)));
  sl.lazySingleton(LocalNotifications, () => new LocalNotifications());
  sl.lazySingleton(
    NotificationService,
    () => new NotificationService(sl.get(NotificationHelper), sl.get(LocalNotifications), sl.get(Logger)),
  );
}
