export interface WalletEntity {
  id: number;
  user_id: number;
  amount: string;
  debit_balance: string;
  currency: string;
  wallet_code: string;
  type: string;
  created_at: string;
  updated_at: string;
}

export interface CaptainEntity {
  /** The captain's profile; the person is `user_id`. */
  id: number;
  user_id: number;
  captain_user_id: number;
  width?: string;
  height?: string;
  motor_number?: string;
  license_photo?: string;
  criminal_record?: string;
  latitude?: string;
  longitude?: string;
  id_photo?: string;
  photo?: string;
  created_at: string;
  updated_at: string;
  car_id?: number;
  model_car_id?: number;
  manufacture_year_id?: number;
  color_car_model_id?: number;
  id_back_photo?: string;
  vehicle_coding?: string;
  plate_number?: string;
  car_size?: string;
  number_passengers?: number;
}

/**
 * The signed-in user. This is also the record that the phone keeps and every feature reads, so its members have the
 * names that it is stored under.
 */
export interface UserDataEntity {
  id: number;
  name: string;
  email: string;
  phone: string;
  address: string;
  email_verified_at?: string;
  verified_at?: string;
  type: string;
  gender: string;
  is_active: boolean;
  personal_photo: string;
  created_at: string;
  updated_at: string;
  is_boolean: boolean;
  wallet_balance: string;
  username?: string;
  fcm_token?: string;
  access_token: string;
  license_photo?: string;
  criminal_record?: string;
  id_photo?: string;
  photo?: string;
  id_back_photo?: string;
  wallet: WalletEntity;
  client?: unknown;
  captain?: CaptainEntity;
  merchant?: unknown;
  attachments: readonly unknown[];
}

export interface SignInResponseEntity {
  status: boolean;
  message: string;
  data: UserDataEntity;
}

/** `email` carries whatever the captain signs in with: an e-mail address, a phone number or a user name. */
export interface SignInRequestEntity {
  email: string;
  password: string;
}
