/*
 * Checks which preference keys come out of the many shapes of raw input.
 */
import { expect, test } from 'vitest';
import { CustomerPreferenceHelper } from './customer-preference-helper';

// Each row pairs a raw value with its expected keys in order. Repeats collapse by label, so two
// spellings of an unknown wish both stay.
test.each([
  ['1, ,quiet،بدون تدخين', ['no_speed', 'quiet', 'no_smoke']],
  [
    [3, 'no_smoking', 'NO_SMOKE', 4],
    ['no_smoke', 'no_music'],
  ],
  [{ data: [{ title: '', id: 4 }, { name: 'سيدات' }, {}] }, ['no_music', 'women']],
  [{ id: 5 }, ['executive']],
  [[{ id: 11, title: { ar: 'تكييف', en: 'Cool' } }], ['تكييف']],
  ['بدون سرعة وبدون تدخين', ['no_speed']],
  ['Window Open, window open', ['window open', 'window open']],
  [['عائلي', null, ' '], ['family']],
  [7, ['business']],
  [undefined, []],
  ['  ', []],
  [{}, []],
])('%j asks for %j', (raw, keys) => {
  expect(CustomerPreferenceHelper.parsePreferences(raw).map(({ key }) => key)).toEqual(keys);
});
