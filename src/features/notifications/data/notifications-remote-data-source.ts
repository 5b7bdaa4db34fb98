/*
 * Uploads the push token and fetches the unread notifications. Errors are thrown on to the
 * repository, except the refusal of a token that the backend already has.
 */
import { Failure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import type { Logger } from '../../../core/platform/logger';
import type { AppNotification } from '../domain/notification-entities';
import { readNotifications } from './notification-model';

/**
 * Matches anywhere in the message and in either case, so "The token Already EXISTS" counts as
 * known.
 */
const KNOWN_TOKEN = /already|duplicate|exists/i;

export class NotificationsRemoteDataSource {
  constructor(
    private readonly network: NetworkService,
    private readonly logger: Logger,
  ) {}

  /**
   * Returning without an error means that the backend has the token, be it new or known.
   */
  async saveFcmToken(token: string): Promise<void> {
    try {
      await this.network.post('/save-fcm-token', { fcm_token: token });
    } catch (error) {
      // The backend refuses a token that it already has; the captain can be reached all the same.
      const isKnown = error instanceof Failure && (error.status === 409 || KNOWN_TOKEN.test(error.message));
      if (!isKnown) throw error;
      this.logger.debug(`ℹ️ FCM token already registered on backend (${error.status}): ${error.message}`);
    }
  }

  async getUnreadNotifications(): Promise<AppNotification[]> {
    return readNotifications(await this.network.get('/unread-notifications'));
  }
}
