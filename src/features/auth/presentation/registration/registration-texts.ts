/*
 * Holds the typed half of the registration as plain strings and joins it with the chosen half from
 * the form into one request. Trimming, parsing and the shaping of phone numbers happen only at
 * that point, so the strings can stay as they are in the fields.
 */
import { parseInteger } from '../../../../core/format/numbers';
import type { RegisterRequestEntity } from '../../domain/register-entity';
import type { RegistrationForm } from './registration-state';

/** What the captain types. */
export interface RegistrationTexts {
  name: string;
  email: string;
  phone: string;
  whatsapp: string;
  click: string;
  password: string;
  confirmPassword: string;
  address: string;
  vehicleCode: string;
  plateNumber: string;
  /**
   * Stays a string until registerRequest parses it; where that yields no number, the request gets
   * 0.
   */
  passengers: string;
}

export const NO_TEXTS: RegistrationTexts = {
  name: '',
  email: '',
  phone: '',
  whatsapp: '',
  click: '',
  password: '',
  confirmPassword: '',
  address: '',
  vehicleCode: '',
  plateNumber: '',
  passengers: '',
};

/** The part of a Jordanian number after the country code. */
const cleanJordanPhone = (text: string): string => text.trim().replace(/^(\+962|962|0)/, '');

/** The number as the backend knows it; nothing typed stays nothing. */
export function jordanPhone(text: string): string {
  const local = cleanJordanPhone(text);
  // 0791112223 loses its 0 and becomes 962791112223. An empty rest is returned as it is, so a
  // blank field does not turn into a bare 962.
  return local && `962${local}`;
}

/**
 * Both passwords go untrimmed, as a space may belong to them. Choices not made stay undefined,
 * apart from the gender.
 */
export function registerRequest(texts: RegistrationTexts, form: RegistrationForm): RegisterRequestEntity {
  const { photos } = form;
  return {
    name: texts.name.trim(),
    email: texts.email.trim(),
    password: texts.password,
    passwordConfirmation: texts.confirmPassword,
    phone: jordanPhone(texts.phone),
    whatsapp: jordanPhone(texts.whatsapp),
    click: texts.click.trim(),
    address: texts.address.trim(),
    gender: form.selectedGender ?? '',
    carId: form.selectedCarId,
    modelCarId: form.selectedCarModelId,
    manufactureYearId: form.selectedManufactureYearId,
    colorCarModelId: form.selectedColorCarModelId,
    vehicleCoding: texts.vehicleCode.trim(),
    plateNumber: texts.plateNumber.trim(),
    carSize: form.selectedCarSize,
    numberPassengers: parseInteger(texts.passengers) ?? 0,
    cityId: form.selectedCityId,
    personalPhoto: photos.personal,
    licensePhoto: photos.license,
    criminalRecord: photos.criminal_record,
    idPhoto: photos.id_front,
    idBackPhoto: photos.id_back,
    vehiclePhotos: form.vehiclePhotos,
  };
}
