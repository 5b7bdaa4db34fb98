import { type Json, objectOf, parseObject, textIn, textOf } from '../format/json';
import { decimalOf, integerOf, realText } from '../format/numbers';
import { PreferenceAccess } from './preference-access';

const positive = (value: number | undefined): number | undefined => (value && value > 0 ? value : undefined);

/**
 * The captain's settings, his last position and his own record, which sign-in, the profile and the wallet write.
 * The record's getters read it afresh at each call.
 */
export class AppPreferences extends PreferenceAccess {
  // Settings

  getLanguageCode(): string {
    return this.getString('language_code') ?? 'en';
  }

  setLanguageCode(code: string): Promise<void> {
    return this.setData('language_code', code);
  }

  isOnboardingCompleted(): boolean {
    return this.getData('onboarding_completed') === true;
  }

  setOnboardingCompleted(): Promise<void> {
    return this.setData('onboarding_completed', true);
  }

  // The captain's place and whether he is online

  /** The online flag; the secure store holds the copy that is read at the start. */
  setBool(online: boolean): Promise<void> {
    return this.setData('driver_status', online);
  }

  setDriverLatitude(latitude: number): Promise<void> {
    return this.setData('driver_latitude', latitude);
  }

  setDriverLongitude(longitude: number): Promise<void> {
    return this.setData('driver_longitude', longitude);
  }

  getDriverLatitudeSync(): number | undefined {
    return decimalOf(this.getData('driver_latitude'));
  }

  getDriverLongitudeSync(): number | undefined {
    return decimalOf(this.getData('driver_longitude'));
  }

  setDriverAddress(address: string): Promise<void> {
    return this.setData('driver_address', address);
  }

  getDriverAddress(): string | undefined {
    return this.getString('driver_address');
  }

  // The signed-in user

  getUserModel(): Json | undefined {
    return this.getModel('user_model') ?? this.getModel('userModel');
  }

  private getModel(key: string): Json | undefined {
    if (!this.isOpen) {
      this.logger.error('❌ AppPreferences.getModel: _prefs is null! Initialize first.');
      return undefined;
    }
    const text = this.getString(key);
    if (text === undefined) return undefined;
    const model = parseObject(text);
    if (!model) this.logger.error(`❌ AppPreferences.getModel: Error decoding JSON: ${key} holds no object`);
    return model;
  }

  /** The token and the one-time code belong to no plain store, so they are left out. */
  async saveUserModel(model: Json): Promise<void> {
    const { access_token: _token, verification_code: _code, ...record } = model;
    try {
      // Without a wait before it, a second write started right after this one sees its change.
      if (!this.isOpen) await this.init();
      await this.setData('user_model', JSON.stringify(record));
    } catch (error) {
      this.logger.error('❌ AppPreferences.saveModel: Error saving: ', error);
    }
  }

  getUserId(): number | undefined {
    const value = this.getUserModel()?.id ?? this.getData('userId') ?? this.getData('captainUserId');
    return integerOf(value);
  }

  getCaptainProfileId(): number | undefined {
    return positive(integerOf(this.getCaptainData()?.id ?? this.storedCaptainId()));
  }

  getCaptainId(): number | undefined {
    return (
      positive(integerOf(this.getCaptainData()?.id)) ??
      positive(integerOf(this.storedCaptainId())) ??
      this.getCaptainProfileId() ??
      this.getUserId()
    );
  }

  private storedCaptainId() {
    return this.getData('captainId') ?? this.getData('captain_id');
  }

  getCaptainUserId(): number | undefined {
    const captain = this.getCaptainData();
    return positive(integerOf(captain?.user_id ?? captain?.captain_user_id)) ?? this.getUserId();
  }

  getClientUserId(): number | undefined {
    return integerOf(objectOf(this.getUserModel()?.client)?.user_id);
  }

  getCaptainData(): Json | undefined {
    return objectOf(this.getUserModel()?.captain);
  }

  getWalletData(): Json | undefined {
    return objectOf(this.getUserModel()?.wallet);
  }

  getCaptainLatitude(): string | undefined {
    return textOf(this.getCaptainData()?.latitude);
  }

  getCaptainLongitude(): string | undefined {
    return textOf(this.getCaptainData()?.longitude);
  }

  getNumberPassengers(): number | undefined {
    return integerOf(this.getCaptainData()?.number_passengers);
  }

  /** Only where an earlier version of the app left it; the token's place is the secure store. */
  getAccessToken(): string | undefined {
    return this.userText('access_token');
  }

  getUserName = (): string | undefined => this.userText('name');
  getUserEmail = (): string | undefined => this.userText('email');
  getUserPhone = (): string | undefined => this.userText('phone');
  getUserAddress = (): string | undefined => this.userText('address');
  getUserPhoto = (): string | undefined => this.userText('personal_photo');
  getUserType = (): string | undefined => this.userText('type');

  private userText(key: string): string | undefined {
    return textOf(this.getUserModel()?.[key]);
  }

  isAdmin(): boolean {
    return this.getUserType() === 'admin';
  }

  isUserBlocked(): boolean {
    const active = this.getUserModel()?.is_active;
    return active === false || active === 0 || active === 'false' || active === '0';
  }

  isLoggedInUser(): boolean {
    const stored = (key: string) => this.getData(key) !== undefined;
    const token = textIn(this.getData('access_token')) || textIn(this.getData('accessToken'));
    return stored('user_model') || stored('userModel') || Boolean(token);
  }

  // The wallet inside the user's record

  getWalletBalance(): string | undefined {
    return textOf(this.getWalletData()?.amount);
  }

  /** Never the account's verification code, which opens the account: this one is shown and copied. */
  getWalletCode(): string | undefined {
    const wallet = this.getWalletData();
    return textOf(wallet?.wallet_code ?? wallet?.code ?? this.getUserModel()?.code);
  }

  async saveWalletCode(code: string): Promise<void> {
    const user = this.getUserModel();
    if (!user) return;
    await this.saveUserModel({ ...user, wallet: { ...objectOf(user.wallet), wallet_code: code } });
  }

  async saveWalletBalance(balance: number): Promise<void> {
    const user = this.getUserModel();
    if (!user) return;
    const wallet = objectOf(user.wallet) ?? { currency: 'JOD' };
    await this.saveUserModel({
      ...user,
      wallet: { ...wallet, amount: realText(balance) },
      wallet_balance: balance,
    });
  }
}
