/** Everything that a captain's registration carries. */
export interface RegisterRequestEntity {
  name: string;
  email: string;
  password: string;
  passwordConfirmation: string;
  phone: string;
  whatsapp: string;
  /** The alias under which he receives CliQ transfers. */
  click: string;
  address: string;
  gender: string;
  carId?: number;
  modelCarId?: number;
  manufactureYearId?: number;
  colorCarModelId?: number;
  vehicleCoding: string;
  plateNumber: string;
  carSize?: string;
  numberPassengers: number;
  cityId?: number;
  personalPhoto?: File;
  licensePhoto?: File;
  criminalRecord?: File;
  idPhoto?: File;
  idBackPhoto?: File;
  vehiclePhotos: readonly File[];
}

export interface RegisterResponseEntity {
  /** The account that is to be verified now. */
  userId?: number;
  message?: string;
  status: boolean;
}
