/** The captain's record and his vehicle. Pictures are as the backend stores them: `ImageUrlHelper` finds them. */
export interface CaptainProfileEntity {
  /** Not the person's id. */
  id: number;
  userId?: number;
  latitude?: string;
  longitude?: string;
  vehicleCoding?: string;
  plateNumber?: string;
  carSize?: string;
  numberPassengers?: number;
  motorNumber?: string;
  carId?: number;
  modelCarId?: number;
  manufactureYearId?: number;
  colorCarModelId?: number;
  /** The brand. */
  carName?: string;
  modelName?: string;
  manufactureYear?: string;
  colorName?: string;
  vehicleType?: string;
  /** Never empty: absent without any. */
  carImages?: readonly string[];
  width?: string;
  height?: string;
  licensePhoto?: string;
  criminalRecord?: string;
  idPhoto?: string;
  photo?: string;
  idBackPhoto?: string;
  createdAt?: string;
  updatedAt?: string;
  rating: string;
  trips: number;
}

export interface WalletProfileEntity {
  id: number;
  amount: string;
  amountRegister: string;
  amountPoint: string;
  currency: string;
  walletCode: string;
}

/** The captain as a person, with his vehicle and his wallet. */
export interface ProfileEntity {
  id: number;
  name: string;
  email: string;
  phone: string;
  address: string;
  personalPhoto: string;
  type: string;
  gender: string;
  walletBalance: string;
  emailVerifiedAt?: string;
  verifiedAt?: string;
  isActive: boolean;
  createdAt?: string;
  updatedAt?: string;
  isBoolean: boolean;
  username?: string;
  whatsapp?: string;
  click?: string;
  cityName?: string;
  cityId?: number;
  captain?: CaptainProfileEntity;
  wallet?: WalletProfileEntity;
  client?: unknown;
  rating: string;
  trips: number;
}

export const isApproved = ({ verifiedAt, isActive, isBoolean }: ProfileEntity): boolean =>
  !['', '0', 'null'].includes(verifiedAt ?? '') || isActive || isBoolean;

/** The backend says the balance in two places, of which one may have stayed at zero. */
export function displayBalance({ wallet, walletBalance }: ProfileEntity): string {
  const said = [wallet?.amount.trim(), walletBalance.trim()].filter((amount) => amount);
  return said.find((amount) => !['0', '0.0', '0.00'].includes(amount ?? '')) ?? said[0] ?? '0.00';
}

export interface EditProfileRequest {
  userId: number;
  name: string;
  email: string;
  address: string;
  phone: string;
}
