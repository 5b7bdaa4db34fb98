/*
 * Gives SecureValues error logging and fixed entry names. The token and online-flag methods go
 * through the general read, write and remove methods, so each kind of failure is handled in one
 * place. A caller cannot tell a failed read from a missing entry, as both give undefined.
 */
import type { Logger } from '../platform/logger';
import { SecureValues } from './secure-values';

/** What must not lie about in the clear. Reading and removing never fail; a failed write reaches the caller. */
export class AppSecureStorage {
  constructor(
    private readonly logger: Logger,
    private readonly values = new SecureValues(),
  ) {}

  async getSecureString(key: string): Promise<string | undefined> {
    try {
      // Without await here a rejection would pass by the catch.
      return await this.values.read(key);
    } catch (error) {
      this.logger.error(`Error reading from secure storage: ${key}, error: `, error);
      return undefined;
    }
  }

  async setSecureString(key: string, text: string): Promise<void> {
    try {
      await this.values.write(key, text);
    } catch (error) {
      this.logger.error(`Error writing to secure storage: ${key}, error: `, error);
      throw error;
    }
  }

  async removeSecure(key: string): Promise<void> {
    try {
      await this.values.remove(key);
    } catch (error) {
      this.logger.error(`Error removing from secure storage: ${key}, error: `, error);
    }
  }

  async clearSecure(): Promise<void> {
    try {
      await this.values.clear();
    } catch (error) {
      this.logger.error('Error clearing secure storage: ', error);
    }
  }

  getAccessToken(): Promise<string | undefined> {
    return this.getSecureString('access_token');
  }

  /**
   * removeSecure swallows its error, so the second token is removed even when the first removal
   * fails.
   */
  async clearTokens(): Promise<void> {
    await this.removeSecure('access_token');
    await this.removeSecure('refresh_token');
  }

  /**
   * Empties the whole store, the online flag included, where clearTokens takes two entries.
   */
  clear(): Promise<void> {
    return this.clearSecure();
  }

  /** Whether the captain was online; nothing when he never switched. */
  async getDriverStatus(): Promise<boolean | undefined> {
    const text = await this.getSecureString('driver_status');
    // 'True' and 'true' both give true; other text gives false.
    return text === undefined ? undefined : text.toLowerCase() === 'true';
  }

  setDriverStatus(online: boolean): Promise<void> {
    return this.setSecureString('driver_status', String(online));
  }
}
