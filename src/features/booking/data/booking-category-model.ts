/*
 * Turns a category from a reply into a CategoryEntity without gaps: texts that can't be read
 * become '' or '0.0', and a missing id becomes 0.
 */
import { isObject, type Json, parseObject, Reader, textIn, textOf } from '../../../core/format/json';
import type { CategoryEntity } from '../domain/booking-entities';

/** A text in several languages comes as an object, or as the text of one. */
export const readTexts = (value: unknown): Json | undefined =>
  isObject(value) ? value : parseObject(textIn(value) ?? '');

export function readCategory(source: Json): CategoryEntity {
  const text = (key: string, otherwise: string) => textOf(source[key]) ?? otherwise;
  // A language whose value can't be read keeps its key with ''. Names that readTexts can't read at
  // all give an empty record.
  const names = Object.entries(readTexts(source.name) ?? {}).map(([language, name]) => [language, textOf(name) ?? '']);
  return {
    id: new Reader(source).integerOrNone('id') ?? 0,
    name: Object.fromEntries(names),
    image: text('image', ''),
    startPrice: text('start_price', '0.0'),
    startPriceOfKilo: text('start_price_of_kilo', '0.0'),
    price: text('price', '0.0'),
    createdAt: text('created_at', ''),
    updatedAt: text('updated_at', ''),
  };
}
