import type { Result } from '../../../core/network/result';
import type { TypedFailure } from '../../../core/network/typed-failures';
import type { AppNotification } from './notification-entities';

export abstract class NotificationsRepository {
  /** Lets the backend reach this phone with push messages for the signed-in captain. */
  abstract saveFcmToken(token: string): Promise<Result<void, TypedFailure>>;
  abstract getUnreadNotifications(): Promise<Result<AppNotification[], TypedFailure>>;
}
