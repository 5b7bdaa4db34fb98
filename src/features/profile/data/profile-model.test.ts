// @vitest-environment jsdom
import { describe, expect, test } from 'vitest';
import { displayBalance, isApproved } from '../domain/profile-entity';
import { readProfile, writeProfile } from './profile-model';

const attachment = (type_attachment: string, value: string) => ({ type_attachment, attachment: value });

describe('the profile', () => {
  // Each row checks only the fields it lists. Some rows fix an order of preference: 1.5 is no
  // whole number, so the governorate's 3 becomes the city id, and a status of 'approved' outweighs
  // is_active false. A personal photo of 'NONE' gives way to another photo but stays when there is
  // none.
  test.each([
    [{ email: 'samer@example.com' }, { id: 0, username: 'samer', walletBalance: '0.00', rating: '0.0' }],
    [
      { wallet: { amount: '0.00' }, wallet_balance: 12.5 },
      { walletBalance: '12.5', wallet: { amount: '0.00' } },
    ],
    [{ wallet: { amount: '' } }, { walletBalance: '' }],
    [{ governorate: { name: 'إربد' } }, { cityName: 'إربد' }],
    [{ governorate: 'الكرك', city: { name: 'إربد' } }, { cityName: 'الكرك' }],
    [{ city_id: '12' }, { cityId: 12 }],
    [{ city_id: 1.5, governorate_id: 3 }, { cityId: 3 }],
    [{ total_trips: 30 }, { trips: 30 }],
    [{ is_active: 'yes' }, { isActive: false }],
    [{ is_active: false, status: 'approved' }, { isActive: true }],
    [{ personal_photo: 'NONE', photo: 'a.jpg' }, { personalPhoto: 'a.jpg' }],
    [{ personal_photo: 'NONE' }, { personalPhoto: 'NONE' }],
  ])('in %j', (source, expected) => expect(readProfile(source)).toMatchObject(expected));

  test('is refused when a part has another form', () => {
    // The profile's own id must be a real number, although city_id above is accepted as the text
    // '12'.
    expect(() => readProfile({ id: '7' })).toThrow('"id" is not a whole number');
    expect(() => readProfile({ captain: [] })).toThrow('"captain" is not an object');
  });
});

describe('the vehicle', () => {
  // The year may come as text that merely resembles an object; if no year is in it,
  // manufacture_year_obj is used. Names made of dashes are passed over, so the second category's
  // title becomes the vehicle type, ahead of car_type.
  test.each([
    [{ manufacture_year: '{id: 4, manufacture_year: 2019}' }, { manufactureYear: '2019' }],
    [{ manufacture_year: '{id: 4}', manufacture_year_obj: { year: 2020 } }, { manufactureYear: '2020' }],
    [{ manufacture_year: { year: 2021 } }, { manufactureYear: '2021' }],
    [{ color_name: ' -- ', color_car_model: { color_name: { ar: 'أبيض', en: 'White' } } }, { colorName: 'أبيض' }],
    [{ categories: [{ name: '---' }, { title: 'مشاوير' }], car_type: 'SUV' }, { vehicleType: 'مشاوير' }],
    [{ car: { brand: 'Kia', type: 'sedan' } }, { carName: 'Kia', vehicleType: 'sedan' }],
    [{ car_images: ['NONE', 'c.jpg'] }, { carImages: ['c.jpg'] }],
    [{ count_travel: '8' }, { trips: 8 }],
  ])('in %j', (captain, expected) => expect(readProfile({ captain }).captain).toMatchObject(expected));

  test('and its papers may lie among the attachments', () => {
    // The first kind contains both the word for identity and the one for back, so the same picture
    // fills both fields.
    const attachments = [attachment('خلفي هوية', 'back.jpg'), attachment('رخصة القيادة', 'licence.jpg')];
    // There is no captain part here: the record itself is read as the captain, which gives him the
    // id 7.
    expect(readProfile({ type: 'captain', id: 7, attachments }).captain).toMatchObject({
      id: 7,
      idPhoto: 'back.jpg',
      idBackPhoto: 'back.jpg',
      licensePhoto: 'licence.jpg',
      carImages: ['back.jpg', 'licence.jpg'],
    });
  });
});

test('what the phone keeps reads as the same profile', () => {
  const profile = readProfile({
    id: 881,
    is_active: 1,
    email_verified_at: '2026-01-15',
    captain: { id: 81, id_back_photo: 'b.jpg', car_images: ['c.jpg'], model_car: { model_name: 'Corolla' } },
    wallet: { amount: 3, code: 'W' },
    client: { user_id: 5 },
  });
  // The trip through JSON drops undefined fields. toEqual treats those as equal to missing ones,
  // where toStrictEqual would fail.
  expect(readProfile(JSON.parse(JSON.stringify(writeProfile(profile))))).toEqual(profile);
});

// A zero amount yields to a balance that is not zero, any other amount wins, and if both are zero
// the amount keeps its own spelling.
test.each([
  ['0.00', '12.5', '12.5'],
  ['7', '12.5', '7'],
  ['0', '0.0', '0'],
  [undefined, '', '0.00'],
])('a wallet of %s and a balance of %s show %s', (amount, wallet_balance, shown) => {
  // An undefined amount leaves the wallet out entirely instead of giving an empty one.
  expect(displayBalance(readProfile({ wallet: amount && { amount }, wallet_balance }))).toBe(shown);
});

// The texts '0' and 'null' do not count as a verification date; the second row is approved through
// is_boolean.
test.each([
  [{ verified_at: '0' }, false],
  [{ verified_at: 'null', is_boolean: 1 }, true],
  [{ verified_at: '2026-01-15' }, true],
])('%j: approved is %s', (source, approved) => expect(isApproved(readProfile(source))).toBe(approved));
