import type { Json } from '../format/json';
import { textIn } from '../format/json';
import type { AppPreferences } from '../storage/app-preferences';
import type { AppSecureStorage } from '../storage/app-secure-storage';

const OLD_KEYS = ['accessToken', 'access_token'] as const;

/**
 * The one way to the captain's token. It lies encrypted in the secure store and nowhere else.
 * Earlier versions left it in the preferences too: those places are read once more, then cleaned.
 */
export class AccessToken {
  constructor(
    private readonly secure: AppSecureStorage,
    private readonly preferences: AppPreferences,
  ) {}

  async read(): Promise<string | undefined> {
    const token = await this.secure.getAccessToken();
    if (token !== undefined) return token || undefined;
    return this.takeOver();
  }

  async save(token: string): Promise<void> {
    await this.secure.setSecureString('access_token', token);
    await this.cleanOldPlaces();
  }

  private async takeOver(): Promise<string | undefined> {
    const old = [this.preferences.getAccessToken(), ...OLD_KEYS.map((key) => textIn(this.preferences.getData(key)))];
    const token = old.find((text) => text);
    if (token) await this.save(token).catch(() => undefined); // it stays where it was, and is read there again
    return token;
  }

  async cleanOldPlaces(): Promise<void> {
    for (const key of OLD_KEYS) {
      if (this.preferences.getData(key) !== undefined) await this.preferences.removeData(key);
    }
    const user: Json | undefined = this.preferences.getUserModel();
    if (user && 'access_token' in user) await this.preferences.saveUserModel(user);
    if (this.preferences.getData('userModel') !== undefined) await this.preferences.removeData('userModel');
  }
}
