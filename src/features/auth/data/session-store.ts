import type { Logger } from '../../../core/platform/logger';
import type { AccessToken } from '../../../core/session/access-token';
import type { Session } from '../../../core/session/session';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import type { AppSecureStorage } from '../../../core/storage/app-secure-storage';
import type { UserDataEntity } from '../domain/user-entity';

/** Keeps the signed-in captain on the phone, where every feature finds him. */
export class SessionStore {
  constructor(
    private readonly token: AccessToken,
    private readonly secure: AppSecureStorage,
    private readonly preferences: AppPreferences,
    private readonly session: Session,
    private readonly logger: Logger,
  ) {}

  /**
   * Fails only when the token could not be kept: without it the captain is not signed in. Everything else can be
   * read from the backend again.
   */
  async save(user: UserDataEntity): Promise<void> {
    // An account under review is signed in behind this page. The next captain inherits nothing of it.
    const before = this.preferences.getUserModel()?.id;
    if (before !== undefined && before !== user.id) await this.session.end();
    await this.token.save(user.access_token);
    const { access_token: _token, ...record } = user;
    // These two hold the captain's profile id, while "id" inside the record stays the person's.
    const profileId = user.captain?.id ?? user.id;
    try {
      await this.secure.setSecureString('user_id', String(profileId));
      await this.secure.setSecureString('user_data', JSON.stringify(record));
    } catch (error) {
      this.logger.error('❌ Secure Storage Error: ', error);
    }
    try {
      await this.saveIds(user, profileId);
      await this.preferences.saveUserModel(record);
    } catch (error) {
      this.logger.error('❌ AppPreferences Error: ', error);
    }
    await this.session.begin(user.id);
  }

  private async saveIds(user: UserDataEntity, profileId: number): Promise<void> {
    const { captain } = user;
    const values = {
      userId: profileId,
      ...(captain && captain.id > 0 && { captainId: captain.id }),
      captainUserId: captain?.captain_user_id ?? user.id,
      userName: user.name,
      userEmail: user.email,
      userPhone: user.phone,
    };
    await Promise.all(Object.entries(values).map(([key, value]) => this.preferences.setData(key, value)));
  }
}
