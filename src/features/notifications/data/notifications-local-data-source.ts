import type { Logger } from '../../../core/platform/logger';
import type { AppPreferences } from '../../../core/storage/app-preferences';

const TOKEN = 'captin_app_fcm_token';
const LAST_SYNCED = 'captin_app_last_synced_fcm_token';

/** The push token, kept for a start at which the push service can't be asked. A full phone keeps none. */
export class NotificationsLocalDataSource {
  constructor(
    private readonly preferences: AppPreferences,
    private readonly logger: Logger,
  ) {}

  getCachedFcmToken = (): string | undefined => this.preferences.getString(TOKEN);
  cacheFcmToken = (token: string): Promise<void> => this.keep(TOKEN, token);
  getLastSyncedFcmToken = (): string | undefined => this.preferences.getString(LAST_SYNCED);
  cacheLastSyncedFcmToken = (token: string): Promise<void> => this.keep(LAST_SYNCED, token);

  private async keep(key: string, token: string): Promise<void> {
    try {
      await this.preferences.setString(key, token);
    } catch (error) {
      this.logger.error('❌ The push token could not be kept: ', error);
    }
  }
}
