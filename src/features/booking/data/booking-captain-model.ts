/*
 * Turns the backend's reply into bookings with their captains. The list in the reply is walked
 * item by item; the captain is read here, with the vehicle records going through Part, and the
 * booking is left to readBooking. Missing members get defaults, so even an empty captain object
 * yields an entity.
 */
import { type Json, Reader, textOf } from '../../../core/format/json';
import type { BookingWithCaptain, CaptainEntity } from '../domain/booking-entities';
import { readCategory } from './booking-category-model';
import { readBooking } from './booking-model';

/** One vehicle record of a captain; an absent one is read as an empty object. */
class Part {
  private readonly reader: Reader;

  constructor(captain: Reader, key: string) {
    // The empty reader lets the accessors below work without a check: a missing car_model gives
    // the id 0, an empty name and a tax of '0.0'.
    this.reader = captain.objectOrNone(key) ?? new Reader({});
  }

  get source(): Json {
    return this.reader.source;
  }

  /**
   * Reads other whole numbers too, such as category_id. A missing one becomes 0, so 0 must not be
   * taken for a real id.
   */
  id = (key = 'id'): number => this.reader.integerOrNone(key) ?? 0;
  text = (key: string, otherwise = ''): string => textOf(this.source[key]) ?? otherwise;
  times = () => ({ createdAt: this.text('created_at'), updatedAt: this.text('updated_at') });
}

function readCaptain(captain: Reader): CaptainEntity {
  // Coordinates, rating and gratuity stay texts in the entity, which is why their default is '0.0'
  // and not a number.
  const text = (key: string, otherwise = '') => textOf(captain.source[key]) ?? otherwise;
  const brand = new Part(captain, 'brand');
  const model = new Part(captain, 'car_model');
  const year = new Part(captain, 'manufacture_year');
  const color = new Part(captain, 'colorCarModel');
  // A color has a list of photos, where an entry without text becomes an empty one so that
  // positions are kept. A brand has a single photo and gets no default for it.
  const photos = color.source.photo;
  // A value that is not an array, a missing one included, is read as no categories.
  const { categories } = captain.source;
  return {
    id: captain.integerOrNone('id') ?? 0,
    userId: captain.integerOrNone('user_id') ?? 0,
    name: text('name'),
    email: text('email'),
    personalPhoto: text('personal_photo'),
    phone: text('phone'),
    username: text('username'),
    vehicleCoding: text('vehicleCoding'),
    plateNumber: text('plateNumber'),
    motorNumber: text('motorNumber', 'Not available'),
    latitude: text('latitude', '0.0'),
    longitude: text('longitude', '0.0'),
    brand: {
      id: brand.id(),
      categoryId: brand.id('category_id'),
      brand: brand.text('brand'),
      photo: textOf(brand.source.photo),
      ...brand.times(),
    },
    carModel: {
      id: model.id(),
      carId: model.id('car_id'),
      modelName: model.text('model_name'),
      tax: model.text('tax', '0.0'),
      commission: model.text('commission', '0.0'),
      total: model.text('total', '0.0'),
      ...model.times(),
    },
    categories: Array.isArray(categories)
      ? categories.map((category) => readCategory(Reader.of(category, 'category').source))
      : [],
    manufactureYear: {
      id: year.id(),
      modelCarId: year.id('model_car_id'),
      manufactureYear: year.text('manufacture_year'),
      ...year.times(),
    },
    colorCarModel: {
      id: color.id(),
      modelCarId: color.id('model_car_id'),
      colorName: color.text('color_name'),
      photo: Array.isArray(photos) ? photos.map((photo) => textOf(photo) ?? '') : [],
      ...color.times(),
    },
    rating: text('rating', '0.0'),
    gratuity: text('gratuity', '0.0'),
  };
}

export function readBookingWithCaptain(source: unknown): BookingWithCaptain {
  const item = Reader.of(source, 'item');
  // An item that lacks its captain or booking is not dropped; the reader concerned gets an empty
  // object.
  return {
    captain: readCaptain(item.objectOrNone('captain') ?? new Reader({})),
    booking: readBooking(item.objectOrNone('booking')?.source ?? {}),
  };
}

/**
 * A reply without data gives an empty list, and the order of the bookings stays that of the reply.
 */
export const readAllBookings = (reply: unknown): BookingWithCaptain[] =>
  (Reader.of(reply, 'reply').listOrNone('data') ?? []).map(readBookingWithCaptain);
