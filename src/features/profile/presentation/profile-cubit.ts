import { Cubit } from '../../../core/cubit/cubit';
import { objectOf } from '../../../core/format/json';
import type { Logger } from '../../../core/platform/logger';
import type { Session } from '../../../core/session/session';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import { readProfile, writeProfile } from '../data/profile-model';
import { displayBalance, type EditProfileRequest, type ProfileEntity } from '../domain/profile-entity';
import type { EditProfileUseCase, ProfileUseCase } from '../domain/profile-use-cases';

export type ProfileState =
  | { kind: 'ProfileInitial' }
  | { kind: 'ProfileLoading' }
  | { kind: 'ProfileLoaded'; profile: ProfileEntity }
  | { kind: 'ProfileFailure'; message: string }
  | { kind: 'ProfileEditLoading' }
  | { kind: 'ProfileEditSuccess' }
  | { kind: 'ProfileEditFailure'; message: string }
  | { kind: 'ProfileLogoutSuccess' };

/**
 * The captain's profile, one for the whole app. What the backend tells of it is also the captain's record on the
 * phone, which every feature reads.
 */
export class ProfileCubit extends Cubit<ProfileState> {
  private isSigningOut = false;

  constructor(
    private readonly profiles: ProfileUseCase,
    private readonly edit: EditProfileUseCase,
    private readonly preferences: AppPreferences,
    private readonly session: Session,
    private readonly logger: Logger,
  ) {
    super({ kind: 'ProfileInitial' });
  }

  /** Each outcome is news, also when it is the same again. */
  protected override same(): boolean {
    return false;
  }

  /** Shows the record on the phone until the backend's is there. A failure leaves what is on screen. */
  async loadProfile(): Promise<void> {
    // Whoever waits for the end of signing out must hear of nothing else.
    if (this.isSigningOut) return;
    this.session.whileSignedIn('profile', () => this.emit({ kind: 'ProfileInitial' }));
    this.emit({ kind: 'ProfileLoading' });
    const kept = this.keptProfile();
    if (kept) this.emit({ kind: 'ProfileLoaded', profile: kept });

    const captain = this.preferences.getUserId();
    const result = await this.profiles.getProfile();
    if (this.isSigningOut || captain !== this.preferences.getUserId()) return;
    if (result.ok) {
      this.keep(result.value);
      this.emit({ kind: 'ProfileLoaded', profile: result.value });
    } else if (this.state.kind !== 'ProfileLoaded') {
      this.emit({ kind: 'ProfileFailure', message: result.failure.message });
    }
  }

  async editProfile(request: EditProfileRequest): Promise<void> {
    this.emit({ kind: 'ProfileEditLoading' });
    const captain = this.preferences.getUserId();
    const result = await this.edit.call(request);
    if (captain !== this.preferences.getUserId()) return;
    if (!result.ok) {
      this.emit({ kind: 'ProfileEditFailure', message: result.failure.message });
      return;
    }
    if (result.value) this.keep(result.value);
    this.emit({ kind: 'ProfileEditSuccess' });
    void this.loadProfile();
  }

  /** Nothing of the captain is left on the phone after it. Without a network he stays signed in. */
  async logout(): Promise<void> {
    if (this.isSigningOut) return;
    this.isSigningOut = true;
    this.emit({ kind: 'ProfileLoading' });
    const result = await this.profiles.logout();
    if (result.ok) await this.session.end();
    this.isSigningOut = false;
    this.emit(
      result.ok ? { kind: 'ProfileLogoutSuccess' } : { kind: 'ProfileFailure', message: result.failure.message },
    );
  }

  private keptProfile(): ProfileEntity | undefined {
    const record = this.preferences.getUserModel();
    try {
      return record && readProfile(record);
    } catch (error) {
      this.logger.error('❌ ProfileCubit: Failed to load profile from cache: ', error);
      return undefined;
    }
  }

  private keep(profile: ProfileEntity): void {
    const before = this.preferences.getUserModel();
    const record = writeProfile(profile);
    // A reply that leaves a part out says nothing about it: the debt in the wallet, say, stays.
    const captain = record.captain ?? objectOf(before?.captain);
    // Going online looks for a debt here, so a place that has stayed at zero must not hide one.
    const wallet = profile.wallet
      ? { ...objectOf(record.wallet), amount: displayBalance(profile) }
      : objectOf(before?.wallet);
    void this.preferences.saveUserModel({ ...record, captain, wallet });
    if (!profile.captain?.id) return;
    this.preferences
      .setData('captainId', profile.captain.id)
      .catch((error) => this.logger.error("The captain's id could not be kept: ", error));
  }
}
