import { isValid, lightFormat, parseISO } from 'date-fns';

/** The moment that an ISO 8601 text names. A text without a zone, also a mere date, is meant in the phone's own. */
export function dateTimeOf(value: unknown): Date | undefined {
  if (typeof value !== 'string') return undefined;
  const date = parseISO(value.trim());
  return isValid(date) ? date : undefined;
}

/** The phone's date and time as ISO 8601 text without a zone, as stored texts have it. */
export const localDateTimeText = (date: Date): string => lightFormat(date, "yyyy-MM-dd'T'HH:mm:ss.SSS");
