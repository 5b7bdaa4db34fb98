/*
 * Runs the form validators over tables that map a typed text to the message it must give, with
 * undefined for a valid text. The messages are compared as translation keys, so the tables don't
 * depend on any language's wording. The English family takes no keys and is checked apart, by its
 * finished sentences.
 */
import { describe, expect, test } from 'vitest';
import { AppValidators, AppFormValidator as v } from './app-form-validator';

// Without loaded texts a key shows itself.
describe.each([
  [
    'validateEmailOrPhone',
    v.validateEmailOrPhone,
    {
      '0791234567': undefined,
      '791234567': undefined,
      '+962791234567': undefined,
      '00962781234567': undefined,
      '962701234567': undefined,
      '0761234567': 'validation.invalid_phone',
      '+962 79 123 4567': 'validation.invalid_phone',
      '@ali': undefined,
      '@ali.b': 'validation.invalid_email',
      'Captain.One': undefined,
      '+abc': 'validation.invalid_username',
      ab: 'validation.invalid_username',
      'a@b.jo': undefined,
      'a@b': 'validation.invalid_email',
      '  ': 'validation.email_or_phone_required',
    },
  ],
  [
    'validateCaptainName',
    v.validateCaptainName,
    {
      'سامر  خليل أحمد الخطيب': undefined,
      'سامر خليل الخطيب': 'validation.name_four_parts',
      'Samer Khalil Ahmad Al2': 'validation.invalid_name',
      'Abdulrahman Abdullah Mohammad Alkhatib': 'validation.invalid_name',
      '': 'validation.name_required',
    },
  ],
  [
    'validatePassengersNumber',
    v.validatePassengersNumber,
    {
      '45': undefined,
      '46': 'validation.passengers_range',
      '0': 'validation.invalid_passengers',
      '-1': 'validation.invalid_passengers',
      '2.5': 'validation.invalid_passengers',
    },
  ],
  ['validatePhone', v.validatePhone, { '962791234567': undefined, '0791234567': 'validation.invalid_phone' }],
  ['validatePlateNumber', v.validatePlateNumber, { '20-48213': undefined, '20 48213': 'plate_number_alphanumeric' }],
  ['validatePassword', v.validatePassword, { '      ': undefined, '12345': 'validation.password_min_length' }],
  ['validateAddress', v.validateAddress, { ' عمّان ': undefined, ' عمان ': 'validation.address_min_length' }],
])('%s', (_name, validate, cases) => {
  // The validators arrive here as plain functions, cut off from their object, so one that used
  // "this" would fail. The four-part name of 38 characters breaks the limit of 30, not the rule on
  // parts. Six blanks pass as a password because it isn't trimmed, while an address is: the
  // doubled consonant's mark is what brings its text to five characters.
  test.each(Object.entries(cases))('"%s" gives %s', (text, message) => expect(validate(text)).toBe(message));
});

test('the English family names the field', () => {
  expect(AppValidators.required(' ')).toBe('This field is required');
  // Eleven characters are typed, but nine remain after trimming, one short of the minimum.
  expect(AppValidators.minLength(' 123456789 ', 10, 'Problem')).toBe('Problem must be at least 10 characters');
  expect(AppValidators.minLength('1234567890', 10, 'Problem')).toBeUndefined();
});
