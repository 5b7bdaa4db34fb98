/*
 * Pins the two decimals of an amount and the currency label that goes with each language.
 */
import { expect, test } from 'vitest';
import { displayCurrencyLabel, formatBalance } from './money';

// 2.675 is stored slightly below its written value, so toFixed(2) gives 2.67.
test.each([
  [1234.5, 'en', '1,234.50'],
  [-3, 'en', '-3.00'],
  [2.675, 'en', '2.67'],
  [24.5, 'ar', '24.50'],
] as const)('%d in %s is %s', (amount, language, text) => expect(formatBalance(amount, language)).toBe(text));

test('dinars are written as people write them, other currencies as they came', () => {
  expect([displayCurrencyLabel('jod', 'en'), displayCurrencyLabel('jod', 'ar')]).toEqual(['JOD', 'د.ا']);
  expect(displayCurrencyLabel('USD', 'ar')).toBe('USD');
});
