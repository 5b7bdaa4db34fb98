/*
 * Finds the vehicle's year, colour, type and pictures among the many shapes in which they may be
 * stored. Each resolver gathers candidates from both places in order of preference and gives the
 * first usable one, or undefined. Texts are judged by extractText, which passes over placeholders,
 * while firstIn only asks whether a value is present.
 */
import { firstOf, isObject, type Json, objectOf, textOf } from '../../../core/format/json';
import { type Attachments, pictureOf } from './attachments';

/*
 * The vehicle's traits lie in the captain's record or in the profile around it, plain or inside nested objects.
 * The record comes first.
 */
type Places = readonly [captain: Json, profile: Json];

/**
 * Compared after trimming, so " -- " counts as nothing too.
 */
const NOTHING = ['', 'null', '--', '---'];
/**
 * The order is the preference: Arabic goes before a general name, and that before English.
 */
const NAMES = ['ar', 'name', 'en', 'title', 'category_name', 'manufacture_year', 'year'];

/** What a value says to a reader, in Arabic where it has several languages. */
export function extractText(value: unknown): string | undefined {
  // Looks into nested objects as well: { name: { ar: ' ', en: 'Van' } } gives "Van", because the
  // blank Arabic text counts as nothing.
  if (isObject(value)) return NAMES.map((key) => extractText(value[key])).find((text) => text);
  if (typeof value === 'number') return String(value);
  const text = typeof value === 'string' ? value.trim() : '';
  return NOTHING.includes(text) ? undefined : text;
}

/**
 * Skips only null and undefined, so an empty text in the captain's record still hides the
 * profile's value.
 */
const firstIn = (places: Places, key: string): unknown =>
  places.map((place) => place[key]).find((value) => value !== undefined && value !== null);

/**
 * Unlike firstIn, this moves on from placeholders: ['--', 'Red'] gives "Red".
 */
const firstText = (values: readonly unknown[]): string | undefined => values.map(extractText).find((text) => text);

export function resolveManufactureYear(places: Places): string | undefined {
  const year = firstIn(places, 'manufacture_year');
  const inner = objectOf(firstIn(places, 'manufacture_year_obj')) ?? {};
  const said = isObject(year) ? textOf(firstOf(year, ['manufacture_year', 'year', 'name'])) : yearIn(textOf(year));
  // Uses || because yearIn gives an empty text for a blank year, which must lead on to the inner
  // object and at last to undefined.
  return said || textOf(firstOf(inner, ['manufacture_year', 'year'])) || undefined;
}

/** Some records hold the printed form of an object, such as "{id: 4, manufacture_year: 2019}". */
function yearIn(text = ''): string | undefined {
  // The example above gives "2019". Without four digits after the name there is no match, and the
  // result is undefined.
  if (text.includes('manufacture_year:')) return /manufacture_year:\s*([0-9]{4})/.exec(text)?.[1];
  // Other printed objects give nothing, so that braces and ids are not shown as a year.
  return text.trim().startsWith('{') || text.includes('id:') ? undefined : text.trim();
}

export function resolveColorName(places: Places): string | undefined {
  const color = objectOf(firstIn(places, 'color_car_model')) ?? {};
  return firstText([...places.map((place) => place.color_name), color.color_name, color.name]);
}

/**
 * The key matters more than the place: a vehicle_type in the profile goes before a category_name
 * in the captain's record.
 */
const TYPE_KEYS = ['vehicle_type', 'category_name', 'service_type', 'car_type', 'type_car', 'category'];

export function resolveVehicleType(places: Places): string | undefined {
  const services = places
    .flatMap(({ categories }) => (Array.isArray(categories) ? categories : []))
    .map((item) => (isObject(item) ? firstOf(item, ['name', 'title', 'category_name']) : item));
  const plain = TYPE_KEYS.flatMap((key) => places.map((place) => place[key]));
  const nested = places
    .flatMap(({ car, brand, model_car }) => [car, brand, model_car])
    .map((part) => firstOf(objectOf(part) ?? {}, ['category', 'category_name', 'type', 'service_type']));
  // The listed categories go first, then the plain keys, then what the nested car, brand and model
  // say.
  return firstText([...services, ...plain, ...nested]);
}

/**
 * Gives the first list that has pictures and never merges two: the record's, the profile's, then
 * the attachments. Without pictures the result is undefined, not an empty list.
 */
export function resolveCarImages(places: Places, attachments: Attachments): string[] | undefined {
  const listed = places.map(({ car_images }) =>
    Array.isArray(car_images) ? car_images.flatMap((image) => pictureOf(image) ?? []) : [],
  );
  const attached = [attachments.find('vehicle', 'car', 'مركبة', 'سيارة'), attachments.find()];
  return [...listed, ...attached].find((images) => images.length > 0);
}
