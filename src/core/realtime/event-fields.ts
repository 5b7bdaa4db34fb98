import { firstOf, isObject, type Json, textOf } from '../format/json';

const NESTED = ['booking', 'order', 'trip', 'data'];

/** The first text that a level of the event has under these keys; a level without a usable one is passed over. */
function search(data: Json, top: string[], nested: string[], isUsable = (_text: string) => true): string | undefined {
  const inside = NESTED.map((key) => data[key]).filter(isObject);
  const texts = [firstOf(data, top), ...inside.map((level) => firstOf(level, nested))].map(textOf);
  return texts.find((text) => text !== undefined && isUsable(text));
}

/** "unknown" concerns whatever order the captain has in hand. */
export const extractBookingId = (data: Json): string =>
  search(data, ['booking_id', 'order_id', 'id', 'trip_id'], ['booking_id', 'order_id', 'id']) ?? 'unknown';

const STATUS = ['status', 'statusBook'];
export const extractStatus = (data: Json): string => search(data, STATUS, STATUS) ?? '';

const REASON = ['reason', 'cancellation_reason', 'message'];
export const extractReason = (data: Json, fallback: string): string =>
  search(data, REASON, REASON, (text) => text.trim() !== '') ?? fallback;
