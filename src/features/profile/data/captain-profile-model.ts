/*
 * Turns the backend's loose captain record into the profile entity. Most fields are read from the
 * captain's own record, but papers, vehicle details and attachments may also lie in the record
 * around it. Fields with several possible homes are tried in a fixed order, and the first that
 * yields a value wins.
 */
import { type Json, Reader, textOf } from '../../../core/format/json';
import { integerOf } from '../../../core/format/numbers';
import type { CaptainProfileEntity } from '../domain/profile-entity';
import { Attachments, pictureOf } from './attachments';
import { resolveCarImages, resolveColorName, resolveManufactureYear, resolveVehicleType } from './vehicle-model';

/** The first of the keys that spells a whole number. */
export const countIn = (source: Json, ...keys: string[]): number =>
  keys.map((key) => integerOf(source[key])).find((count) => count !== undefined) ?? 0;

/** `profile` is the record around the captain's; without one he is his own. */
export function readCaptainProfile(source: Json, profile: Json = source): CaptainProfileEntity {
  const captain = new Reader(source, 'captain.');
  // The captain's own record comes first. When no outer record is given, both entries are the same
  // object.
  const places = [source, profile] as const;
  // Only a missing or null list gives way to the captain's own; an empty one on the outer record
  // still counts.
  const attachments = new Attachments(profile.attachments ?? source.attachments);
  const text = (key: string) => textOf(source[key]);
  const integer = (key: string) => integerOf(source[key]);
  // A picture under the key itself wins, the captain's before the outer record's. Otherwise the
  // first attachment whose kind contains one of the words is taken, so one attachment can serve
  // two papers.
  const paper = (key: string, ...words: string[]) =>
    pictureOf(source[key]) ?? pictureOf(profile[key]) ?? attachments.find(...words)[0];
  // Id, rating and trips have fallbacks, while other fields may stay undefined. For trips the
  // first key with a whole number decides, even when that number is 0, so the order of the keys
  // matters.
  return {
    id: captain.integerOrNone('id') ?? 0,
    userId: captain.integerOrNone('user_id'),
    latitude: text('latitude'),
    longitude: text('longitude'),
    vehicleCoding: text('vehicle_coding'),
    plateNumber: text('plate_number'),
    carSize: text('car_size'),
    numberPassengers: integer('number_passengers'),
    motorNumber: text('motor_number'),
    carId: integer('car_id'),
    modelCarId: integer('model_car_id'),
    manufactureYearId: integer('manufacture_year_id'),
    colorCarModelId: integer('color_car_model_id'),
    carName: text('car_name') ?? textOf(captain.objectOrNone('car')?.source.brand),
    modelName: text('model_name') ?? textOf(captain.objectOrNone('model_car')?.source.model_name),
    manufactureYear: resolveManufactureYear(places),
    colorName: resolveColorName(places),
    vehicleType: resolveVehicleType(places),
    carImages: resolveCarImages(places, attachments),
    width: text('width'),
    height: text('height'),
    licensePhoto: paper('license_photo', 'license', 'رخصة'),
    criminalRecord: paper('criminal_record', 'criminal', 'سجل', 'عدلي', 'محكومية'),
    idPhoto: paper('id_photo', 'id_photo', 'id photo', 'هوية'),
    photo: paper('photo', 'personal', 'photo', 'شخصية'),
    idBackPhoto: paper('id_back_photo', 'id_back', 'back', 'خلفي'),
    createdAt: text('created_at'),
    updatedAt: text('updated_at'),
    rating: text('rating') ?? text('rate') ?? '0.0',
    trips: countIn(source, 'trips', 'number_of_trips', 'count_trips', 'count_travel', 'total_trips'),
  };
}
