const FORM = /^\d{4}-\d\d-\d\d(T\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:?\d\d)?)?$/i;
const ZONE = /T.*(Z|[+-]\d\d:?\d\d)$/i;

/**
 * A date and time as the history pages show it: as written, or in UTC where the text names a zone.
 * What to show are the local fields of the result, so that any formatter may be used on it.
 */
export function writtenTimeOf(value: unknown): Date | undefined {
  if (typeof value !== 'string') return undefined;
  const text = value.trim().replace(' ', 'T');
  if (!FORM.test(text)) return undefined;
  // A mere date is read as UTC by itself.
  const time = new Date(text.includes('T') && !ZONE.test(text) ? `${text}Z` : text);
  if (Number.isNaN(time.getTime())) return undefined;
  return new Date(
    time.getUTCFullYear(),
    time.getUTCMonth(),
    time.getUTCDate(),
    time.getUTCHours(),
    time.getUTCMinutes(),
    time.getUTCSeconds(),
    time.getUTCMilliseconds(),
  );
}
