/*
 * Turns a registration request into the fields of the multipart call, and the backend's reply into
 * a typed response. The two functions share no state: registerForm runs before the call,
 * readRegisterResponse after it on a body already known to be an object.
 */
import { firstOf, type Json, objectOf, Reader } from '../../../core/format/json';
import { integerOf } from '../../../core/format/numbers';
import type { RegisterRequestEntity, RegisterResponseEntity } from '../domain/register-entity';

/** The form of the registration call, in the order in which it is sent. */
export function registerForm(request: RegisterRequestEntity): Json {
  // Fields that are undefined drop out when formOf builds the form. An empty vehicleCoding becomes
  // undefined through || and so is not sent as an empty text.
  return {
    name: request.name,
    email: request.email,
    password: request.password,
    password_confirmation: request.passwordConfirmation,
    phone: request.phone,
    whatsapp: request.whatsapp,
    click: request.click,
    address: request.address,
    gender: request.gender,
    width: '0',
    height: '0',
    motor_number: '0',
    car_id: request.carId,
    model_car_id: request.modelCarId,
    manufacture_year_id: request.manufactureYearId,
    color_car_model_id: request.colorCarModelId,
    vehicle_coding: request.vehicleCoding || undefined,
    plate_number: request.plateNumber || undefined,
    car_size: request.carSize,
    number_passengers: request.numberPassengers,
    city_id: request.cityId,
    personal_photo: request.personalPhoto,
    license_photo: request.licensePhoto,
    criminal_record: request.criminalRecord,
    id_photo: request.idPhoto,
    id_back_photo: request.idBackPhoto,
    // The vehicle's main picture is one of its own field and of the list.
    photo: request.vehiclePhotos[0],
    'vehicle_photos[]': request.vehiclePhotos,
  };
}

export function readRegisterResponse(body: Json): RegisterResponseEntity {
  const reader = new Reader(body, 'reply.');
  const ids = ['id', 'user_id'];
  // An id at the top level wins over one inside data, so { id: 57 } and { data: { user_id: 57 } }
  // both give 57. Without any id userId is undefined, but a missing status throws even when an id
  // is there.
  return {
    userId: integerOf(firstOf(body, ids) ?? firstOf(objectOf(body.data) ?? {}, ids)),
    message: reader.textOrNone('message'),
    status: reader.boolean('status'),
  };
}
