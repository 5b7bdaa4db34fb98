/*
 * Checks how readSettings copes with replies of different shapes, and that a wrongly typed id is
 * refused.
 */
import { expect, test } from 'vitest';
import { readSettings } from './settings-model';

// Only the fields named in each expectation are compared. The first case shows a number read as
// text and an empty whatsapp filled from the phone.
test.each([
  [
    {
      data: [
        { key: 'phone', value: 790000100 },
        { name: 'whatsapp', value: null },
      ],
    },
    { supportPhone: '790000100', whatsapp: '790000100' },
  ],
  [[{ key: '', name: 'phone', value: '1' }], { supportPhone: '' }],
  [{ name: { ar: ' ', en: 'Varno' } }, { appName: 'Varno' }],
  [
    { name: 'null', phone: '---' },
    { appName: 'Varno VIP', supportPhone: '' },
  ],
  [{ click_company: 'VARNO' }, { clickCompany: 'VARNO', cliqAlias: 'VARNO' }],
  [{ account_holder: 'شركة فارنو' }, { accountHolder: 'Varno VIP', cliqAlias: 'Cliq_company' }],
  ['nothing', { id: 0 }],
])('reads %j', (reply, expected) => expect(readSettings(reply)).toMatchObject(expected));

// Unlike a missing text, a text in place of the id gets no default.
test('an id of another kind fails the whole read', () => {
  expect(() => readSettings({ id: '7' })).toThrow('"id" is not a whole number');
});
