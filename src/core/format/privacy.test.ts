/*
 * Pins the exact masked text for captains and for customers, whose rules differ even for the same
 * kind of data. The table covers short, blank and malformed input as well as ordinary values. The
 * phone test adds a sweep over lengths, since the number of hidden digits depends on the length.
 */
import { expect, test } from 'vitest';
import { CaptainPrivacyHelper, PrivacyHelper } from './privacy';

/**
 * These marks are invisible in a failure message; the escapes make them visible here. A masked
 * name gets one or the other by whether its shown letters are Arabic.
 */
const LRM = '\u200e';
const RLM = '\u200f';
const captain = CaptainPrivacyHelper;

// The masks are computed while the table is built, so the titles carry the results and the row's
// index. For maskRides(57, 12), 12 * 83 + 57 * 47 is 3675, which leaves 175 after 3500; adding
// 1200 gives 1375, shown as 13**.
test.each([
  [captain.maskName('سامر الخطيب'), `${RLM}سا***${RLM}`],
  [captain.maskName(' Al Amin'), `${LRM}Al***${LRM}`],
  [captain.maskName('  '), 'كابتن'],
  [captain.maskPhone('079-000 0123'), '******123'],
  [captain.maskPhone('12345'), '***45'],
  [captain.maskPhone('1234'), '***4'],
  [captain.maskPhone('123'), '***'],
  [captain.maskEmail('samer@x.jo'), 'sa***@x.jo'],
  [captain.maskEmail('sa@x.jo'), 's***@x.jo'],
  [captain.maskEmail('@x.jo'), '***@x.jo'],
  [captain.maskEmail('a@b@c'), '***@***.com'],
  [captain.maskAddress('عمّان'), 'ع***'],
  [captain.maskVehicleModel(' Kia ', 'Rio'), 'Kia - ***'],
  [captain.maskVehicleModel('', 'Rio'), '***'],
  [captain.maskVehicleModel(), 'مركبة'],
  [captain.maskYear('2019'), `${LRM}20**${LRM}`],
  [captain.maskYear('19'), `${LRM}**${LRM}`],
  [captain.maskPlateNumber('20-48213'), `${LRM}***13${LRM}`],
  [captain.maskPlateNumber('482'), '***'],
  [captain.maskVehicleCode('7'), '*'],
  [captain.maskVehicleCode('C77'), 'C*'],
  [captain.maskRides(2345, 9), `${LRM}23**${LRM}`],
  [captain.maskRides(57, 12), `${LRM}13**${LRM}`],
  [captain.maskRides(0), `${LRM}12**${LRM}`],
  [captain.maskRides(12000), `${LRM}37**${LRM}`],
  [captain.maskRides(0, -5), `${LRM}43**${LRM}`],
  [PrivacyHelper.maskName('سامر خليل أحمد'), 'سا*** ***'],
  [PrivacyHelper.maskName('Al Amin'), 'Al ***'],
  [PrivacyHelper.maskName('س'), 'س***'],
  [PrivacyHelper.maskName(' عميل #482 '), 'عميل #482'],
  [PrivacyHelper.maskEmail('NONE'), '-'],
  [PrivacyHelper.maskEmail('samer@x.jo'), 'sa*****@x.jo'],
  [PrivacyHelper.maskEmail('ab@x.jo'), '**@x.jo'],
  [PrivacyHelper.maskEmail('samer'), 'sa***'],
])('%#: %s', (masked, expected) => expect(masked).toBe(expected));

test('a customer’s phone hides three digits or more, however short and however written', () => {
  expect(PrivacyHelper.maskPhoneNumber('+962 79 000 0123')).toBe('+96279*****23');
  expect(PrivacyHelper.maskPhoneNumber('0790000123')).toBe('07900***23');
  // Five digits show none at the front, ten show five and eleven show six; from there on the
  // hidden part grows.
  for (let length = 3; length <= 15; length++) {
    const masked = PrivacyHelper.maskPhoneNumber('123456789012345'.slice(0, length));
    expect(masked).toHaveLength(length);
    expect(masked.replace(/[^*]/g, '').length).toBeGreaterThanOrEqual(3);
  }
  expect(PrivacyHelper.maskPhoneNumber()).toBe('-');
});
