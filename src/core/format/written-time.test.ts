/*
 * Checks that the local fields of the result hold the written time, or the UTC time where a zone
 * is named.
 */
import { lightFormat } from 'date-fns';
import { expect, test } from 'vitest';
import { writtenTimeOf } from './written-time';

// 2026-15-01 has the right form but no such month, so the date itself is invalid.
test.each([
  ['2026-05-01 21:30:00', '2026-05-01 21:30'],
  ['2026-05-01T21:30', '2026-05-01 21:30'],
  ['2026-05-01', '2026-05-01 00:00'],
  ['2026-05-01T21:30:00.000000Z', '2026-05-01 21:30'],
  ['2026-05-01T21:30:00+03:00', '2026-05-01 18:30'],
  ['yesterday', undefined],
  ['2026-15-01', undefined],
])('%s is shown as %s, whatever the zone of the phone', (text, shown) => {
  const time = writtenTimeOf(text);
  expect(time && lightFormat(time, 'yyyy-MM-dd HH:mm')).toBe(shown);
});
