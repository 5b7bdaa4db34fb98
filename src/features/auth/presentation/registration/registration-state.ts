import {
  type CarEntity,
  type CarModelSimpleEntity,
  type CityEntity,
  type ColorCarModelEntity,
  GOVERNORATES,
  type ManufactureYearEntity,
} from '../../domain/lookup-entities';

/** A list of the backend. It always belongs to the choice above it: that one's change empties it. */
export interface Lookup<T> {
  readonly status: 'notAsked' | 'loading' | 'loaded' | 'failed';
  readonly items: readonly T[];
}

export const NOT_ASKED: Lookup<never> = { status: 'notAsked', items: [] };
export const LOADING: Lookup<never> = { status: 'loading', items: [] };

export type DocumentType = 'personal' | 'id_front' | 'id_back' | 'license' | 'criminal_record';

/** Everything but the texts, which the page holds. */
export interface RegistrationForm {
  readonly cars: Lookup<CarEntity>;
  readonly cities: readonly CityEntity[];
  readonly carModels: Lookup<CarModelSimpleEntity>;
  readonly colorCarModels: Lookup<ColorCarModelEntity>;
  readonly manufactureYears: Lookup<ManufactureYearEntity>;
  readonly selectedGender?: string;
  readonly selectedCarSize?: string;
  readonly selectedCarId?: number;
  readonly selectedCarModelId?: number;
  readonly selectedManufactureYearId?: number;
  readonly selectedColorCarModelId?: number;
  readonly selectedCityId?: number;
  readonly photos: Readonly<Partial<Record<DocumentType, File>>>;
  readonly vehiclePhotos: readonly File[];
  /** While the registration is on its way: how much of it has gone out, from 0 to 1. */
  readonly sent?: number;
}

export const EMPTY_FORM: RegistrationForm = {
  cars: NOT_ASKED,
  cities: GOVERNORATES,
  carModels: NOT_ASKED,
  colorCarModels: NOT_ASKED,
  manufactureYears: NOT_ASKED,
  photos: {},
  vehiclePhotos: [],
};

/** The account that is to be verified now. The form may hold another address by then. */
export interface RegistrationSuccess {
  kind: 'RegistrationSuccess';
  email: string;
  userId?: number;
}

/** What has just happened. The form is the same through all of them. */
export type RegistrationEvent =
  | { kind: 'RegistrationInitial' }
  | { kind: 'RegistrationDataLoading' }
  | { kind: 'RegistrationDataLoaded' }
  | { kind: 'RegistrationFormUpdated' }
  | { kind: 'RegistrationSubmitting' }
  | RegistrationSuccess
  | { kind: 'RegistrationError'; message: string };

export type RegistrationState = RegistrationEvent & { form: RegistrationForm };
