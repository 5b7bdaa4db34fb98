/*
 * Registers how the feature's objects are built, from the push service and data sources through
 * the repository and use cases up to the cubit. A builder asks the locator for its parts only when
 * it runs, so the order of these registrations is free as long as they are in place before the
 * first get.
 */
import type { Locator } from '../../core/di/locator';
import { NetworkService } from '../../core/network/network-client';
import { Logger } from '../../core/platform/logger';
import { AccessToken } from '../../core/session/access-token';
import { AppPreferences } from '../../core/storage/app-preferences';
import { NotificationsLocalDataSource } from './data/notifications-local-data-source';
import { NotificationsRemoteDataSource } from './data/notifications-remote-data-source';
import { NotificationsRepositoryImpl } from './data/notifications-repository-impl';
import { PushMessaging } from './data/push-messaging';
import { NotificationsRepository } from './domain/notifications-repository';
import { GetNotificationsUseCase, SaveFcmTokenUseCase } from './domain/notifications-use-cases';
import { NotificationCubit } from './presentation/notification-cubit';

export function register(sl: Locator): void {
  // One instance, so its connection and its last token are shared by the cubits that use it.
  sl.lazySingleton(PushMessaging, () => new PushMessaging(sl.get(Logger)));
  sl.lazySingleton(
    NotificationsRemoteDataSource,
    () => new NotificationsRemoteDataSource(sl.get(NetworkService), sl.get(Logger)),
  );
  sl.lazySingleton(
    NotificationsLocalDataSource,
    () => new NotificationsLocalDataSource(sl.get(AppPreferences), sl.get(Logger)),
  );
  // Registered under the abstract class, which exists at runtime and can serve as a key, as an
  // interface could not.
  sl.lazySingleton(
    NotificationsRepository,
    () => new NotificationsRepositoryImpl(sl.get(NotificationsRemoteDataSource)),
  );
  sl.lazySingleton(GetNotificationsUseCase, () => new GetNotificationsUseCase(sl.get(NotificationsRepository)));
  sl.lazySingleton(SaveFcmTokenUseCase, () => new SaveFcmTokenUseCase(sl.get(NotificationsRepository)));
  // Each get builds a new cubit with its own list and messages, so closing one leaves another
  // alone; the parts beneath are shared.
  sl.factory(
    NotificationCubit,
    () =>
      new NotificationCubit(
        sl.get(PushMessaging),
        sl.get(GetNotificationsUseCase),
        sl.get(NotificationsLocalDataSource),
        sl.get(SaveFcmTokenUseCase),
        sl.get(AccessToken),
        sl.get(Logger),
      ),
  );
}
