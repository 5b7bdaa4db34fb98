import { integerOf } from '../../../core/format/numbers';
import type { AppPreferences } from '../../../core/storage/app-preferences';

const ID = 'unverified_user_id';
const EMAIL = 'unverified_user_email';

const sameAddress = (a: string, b: string | undefined): boolean => a.trim().toLowerCase() === b?.trim().toLowerCase();

/** Remembers which account waits for its verification. Losing it only costs a look-up, so nobody waits for a write. */
export class UnverifiedAccount {
  constructor(private readonly preferences: AppPreferences) {}

  /** An id of 0 stands for none; it still takes the place of an earlier account's. */
  keep(userId: number | undefined, email: string | undefined): void {
    if (userId === undefined) return;
    this.write(userId, email?.trim() || undefined);
  }

  forget(): void {
    this.write(undefined, undefined);
  }

  /** The id is of use only for its own e-mail: another captain may have registered on this phone before. */
  idFor(email: string | undefined): number | undefined {
    if (email && !sameAddress(email, this.preferences.getString(EMAIL))) return undefined;
    const id = integerOf(this.preferences.getData(ID));
    return id && id > 0 ? id : undefined;
  }

  private write(userId: number | undefined, email: string | undefined): void {
    const writes = [this.preferences.setData(ID, userId), this.preferences.setData(EMAIL, email)];
    Promise.all(writes).catch(() => undefined);
  }
}
