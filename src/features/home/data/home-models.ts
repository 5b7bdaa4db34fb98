/*
 * Turns untyped backend replies into home's entities. Services are read leniently: a field that
 * can't be read becomes 0, an empty text, '0' or undefined, and the rest of the list survives. The
 * distance record and the captain's figures go through `Reader`, which throws when a field has the
 * wrong form.
 */
import { FormatError, isObject, type Json, objectOf, Reader, textOf } from '../../../core/format/json';
import { decimalOf, wholeOf } from '../../../core/format/numbers';
import { writtenTimeOf } from '../../../core/format/written-time';
import type {
  CaptainBookingDetails,
  Category,
  CategoryName,
  CategoryPivot,
  CategoryStatusResponse,
  RangeKm,
} from '../domain/home-entities';

/**
 * Words are compared in lower case, so 'TRUE' is a yes. The text '1' is not, although the number 1
 * is.
 */
const saysYes = (value: unknown, ...words: string[]): boolean =>
  value === true || value === 1 || (typeof value === 'string' && ['true', ...words].includes(value.toLowerCase()));

function readName(value: unknown): CategoryName {
  // A name in one language serves for both.
  const { en, ar } = objectOf(value) ?? { en: value, ar: value };
  return { en: textOf(en) ?? '', ar: textOf(ar) ?? '' };
}

const readPivot = (source: Json): CategoryPivot => ({
  captainId: wholeOf(source.captain_id) ?? 0,
  categoryId: wholeOf(source.category_id) ?? 0,
  status: saysYes(source.status),
});

export function readCategory(source: Json): Category {
  // `||` and not `??`, so that a blank text counts as no price too: '  ' trims to '' and becomes
  // '0'.
  const price = (key: string) => textOf(source[key])?.trim() || '0';
  return {
    id: wholeOf(source.id) ?? 0,
    name: readName(source.name),
    image: textOf(source.image),
    startPrice: price('start_price'),
    startPriceOfKilo: price('start_price_of_kilo'),
    price: price('price'),
    pivot: isObject(source.pivot) ? readPivot(source.pivot) : undefined,
  };
}

/** The list lies with the captain, in the data or beside it. */
export function readCategories(reply: unknown): Category[] {
  const body = objectOf(reply) ?? {};
  const data = objectOf(body.data);
  const places = data ? [objectOf(data.captain)?.categories, data.categories] : [body.categories];
  // The first place that holds an array wins, even an empty one. Entries that aren't objects are
  // dropped before they are read.
  return (places.find(Array.isArray) ?? []).filter(isObject).map(readCategory);
}

/** Only a `status` that says otherwise is a refusal: some replies have none. */
export function readCategoryStatus(reply: unknown): CategoryStatusResponse {
  // The default makes a missing status the same as a null one, and both count as agreement.
  const { status = null, message } = objectOf(reply) ?? {};
  return { status: status === null || saysYes(status, 'success'), message: textOf(message) ?? '' };
}

/** Nothing when the captain has never chosen a distance. */
export function readRangeKm(reply: unknown): RangeKm | undefined {
  const body = objectOf(reply);
  // Only a literal true opens the record; 1 or 'true' gives undefined here.
  const range = body?.status === true ? new Reader(body).objectOrNone('data')?.objectOrNone('rangeKm') : undefined;
  if (!range) return undefined;
  const time = (key: string) => {
    if (!writtenTimeOf(range.text(key))) throw new FormatError(key, 'a time');
    // The text itself is handed on, since parsing only proves that it is a time.
    return range.text(key);
  };
  return {
    id: range.integer('id'),
    captainId: range.integer('captain_id'),
    isActive: [1, true].some((yes) => yes === range.source.is_active),
    rangeKm: decimalOf(range.source.range_km) ?? 1.5,
    createdAt: time('created_at'),
    updatedAt: time('updated_at'),
  };
}

export function readCaptainBookingDetails(reply: unknown): CaptainBookingDetails {
  const data = Reader.of(Reader.of(reply, 'reply').source.data, 'data');
  // A missing figure is 0, but one in quotes throws.
  const number = (key: string) => data.numberOrNone(key) ?? 0;
  return {
    totalTrips: data.integerOrNone('total_trips') ?? 0,
    totalDistanceKm: number('total_distance_km'),
    totalDurationHours: number('total_duration_hours'),
    dailyProfit: number('daily_profit'),
    weeklyProfit: number('weekly_profit'),
    monthlyProfit: number('monthly_profit'),
  };
}
