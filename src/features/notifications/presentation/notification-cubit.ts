import { Cubit } from '../../../core/cubit/cubit';
import { noParams } from '../../../core/network/result';
import { mapFailureToMessage } from '../../../core/network/typed-failures';
import type { Logger } from '../../../core/platform/logger';
import type { AccessToken } from '../../../core/session/access-token';
import type { NotificationsLocalDataSource } from '../data/notifications-local-data-source';
import type { PushMessaging } from '../data/push-messaging';
import type { AppNotification } from '../domain/notification-entities';
import type { GetNotificationsUseCase, SaveFcmTokenUseCase } from '../domain/notifications-use-cases';

/** One record rather than a union: the list stays on screen while it is loaded again and while the token is sent. */
export interface NotificationState {
  readonly notifications: readonly AppNotification[];
  readonly isLoading: boolean;
  readonly isRefreshing: boolean;
  /** Why the list could not be loaded. */
  readonly errorMessage?: string;
  /** Why the push token could not be sent. */
  readonly tokenErrorMessage?: string;
  readonly fcmToken?: string;
}

export class NotificationCubit extends Cubit<NotificationState> {
  private stopListening?: () => void;
  private turn = 0;

  constructor(
    private readonly messaging: PushMessaging,
    private readonly getNotifications: GetNotificationsUseCase,
    private readonly local: NotificationsLocalDataSource,
    private readonly saveFcmToken: SaveFcmTokenUseCase,
    private readonly accessToken: AccessToken,
    private readonly logger: Logger,
  ) {
    super({ notifications: [], isLoading: false, isRefreshing: false });
  }

  private change(change: Partial<NotificationState>): void {
    this.emit({ ...this.state, ...change });
  }

  /** Makes the captain reachable by push messages. Never fails; a token that could not be sent is told in the state. */
  async initializeFcmSync(): Promise<void> {
    await this.setupFirebaseMessaging();
    await this.setFcmToken();
  }

  async setupFirebaseMessaging(): Promise<void> {
    try {
      await this.messaging.requestPermission();
      const token = await this.messaging.getToken();
      if (token) {
        await this.local.cacheFcmToken(token);
        this.change({ fcmToken: token });
      }
      this.listenForTokenRefresh();
    } catch (error) {
      this.logger.debug(`ℹ️ FCM setup pending: ${error}`);
    }
  }

  private listenForTokenRefresh(): void {
    this.stopListening ??= this.own(this.messaging.onTokenRefresh((token) => void this.setFcmToken(token)));
  }

  /** Sends the given token, or the one that is kept. It is sent at each sync, also when the backend has it already. */
  async setFcmToken(given?: string): Promise<void> {
    if (given) await this.local.cacheFcmToken(given);
    const isSignedIn = (await this.accessToken.read())?.trim();
    if (!isSignedIn) {
      this.clearTokenError();
      return;
    }
    const token = given ?? this.local.getCachedFcmToken();
    if (!token?.trim()) return;
    this.clearTokenError();
    const result = await this.saveFcmToken.call({ token });
    // The captain may have signed out meanwhile: nothing of his is kept then.
    if (this.isClosed) return;
    if (!result.ok) {
      const message = mapFailureToMessage(result.failure);
      this.logger.error(`❌ Failed to synchronize FCM token: ${message} (Failure type: ${result.failure.kind})`);
      this.change({ tokenErrorMessage: message });
      return;
    }
    await this.local.cacheLastSyncedFcmToken(token);
    this.change({ tokenErrorMessage: undefined, fcmToken: token });
  }

  async fetchNotifications({ isRefresh = false } = {}): Promise<void> {
    this.change({ isLoading: !isRefresh, isRefreshing: isRefresh, errorMessage: undefined });
    const turn = ++this.turn;
    const result = await this.getNotifications.call(noParams);
    if (turn !== this.turn) return;
    const done = { isLoading: false, isRefreshing: false };
    if (result.ok) this.change({ ...done, notifications: result.value });
    else this.change({ ...done, errorMessage: mapFailureToMessage(result.failure) });
  }

  clearTokenError(): void {
    this.change({ tokenErrorMessage: undefined });
  }
}
