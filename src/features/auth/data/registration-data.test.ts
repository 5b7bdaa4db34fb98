// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { NetworkFailure, ServerFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import { formOf } from '../../../core/network/send';
import { Logger } from '../../../core/platform/logger';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { clearStore } from '../../../core/storage/kv';
import type { RegisterRequestEntity } from '../domain/register-entity';
import { AuthRemoteDataSource } from './auth-remote-data-source';
import { readCars, readCities, readManufactureYears } from './lookup-models';
import { registerForm } from './register-model';
import { RegistrationRemoteDataSource } from './registration-remote-data-source';
import { UnverifiedAccount } from './unverified-account';
import { VerificationRemoteDataSource } from './verification-remote-data-source';

const EMAIL = 'samer@example.com';
/**
 * The ids of car, model, year, colour and city are left out on purpose of the form test, and
 * vehicleCoding is empty: none of them may show up as a field.
 */
const request: RegisterRequestEntity = {
  name: 'Samer',
  email: EMAIL,
  password: 'secret1',
  passwordConfirmation: 'secret1',
  phone: '962791112223',
  whatsapp: '962791112223',
  click: 'S',
  address: 'Amman',
  gender: 'male',
  vehicleCoding: '',
  plateNumber: '2048213',
  numberPassengers: 4,
  personalPhoto: new File([], 'me.jpg'),
  vehiclePhotos: ['a.jpg', 'b.jpg', 'c.jpg'].map((name) => new File([], name)),
};

let preferences: AppPreferences;
let unverified: UnverifiedAccount;
// The preferences outlive a single test, so the store is emptied before a new AppPreferences reads
// it. Otherwise an id kept by one test would be found by the next.
beforeEach(async () => {
  await clearStore('prefs');
  preferences = new AppPreferences(new Logger());
  await preferences.init();
  unverified = new UnverifiedAccount(preferences);
});

/**
 * One handler answers both post and postForm unless a second is given, so a test can count uploads
 * apart from plain calls.
 */
const network = (post: unknown, postForm = post) => ({ post, postForm }) as unknown as NetworkService;
/**
 * Both data sources get the same UnverifiedAccount, so an id noted during the sign-in is visible
 * to the test as well.
 */
const registering = (service: NetworkService) =>
  new RegistrationRemoteDataSource(service, unverified, new AuthRemoteDataSource(service, unverified));

test('the form holds what is there, and the first photo of the car twice', () => {
  // Files are compared by name and the other fields by key alone, which shows the order and the
  // repeated keys.
  const form = [...formOf(registerForm(request))].map(([key, value]) =>
    value instanceof File ? `${key}=${value.name}` : key,
  );
  // The first nine keys, name to gender, are skipped. After motor_number comes plate_number at
  // once, because the undefined ids and the empty vehicle_coding are gone.
  expect(form.slice(9)).toEqual([
    'width',
    'height',
    'motor_number',
    'plate_number',
    'number_passengers',
    'personal_photo=me.jpg',
    'photo=a.jpg',
    'vehicle_photos[]=a.jpg',
    'vehicle_photos[]=b.jpg',
    'vehicle_photos[]=c.jpg',
  ]);
});

// A number stands for the id of a registration that succeeded, a text for the message of one that
// failed. The second row is a success in spite of its false status, since it carries an id.
// 'Taken' comes through as the backend wrote it, while the format error gets the prefix given to
// named.
test.each([
  [{ status: true, data: { user_id: '57' } }, 57],
  [{ status: false, id: 57, message: 'Verify now' }, 57],
  [{ status: true }, undefined],
  [{ status: false, message: 'Taken' }, 'Taken'],
  [{ message: 'OK', data: { id: 57 } }, 'Failed to register: Exception: "reply.status" is not true or false'],
  [[], 'Unexpected response format from server'],
])('the reply %j to a registration means %s', async (reply, outcome) => {
  const remote = registering(network(async () => reply));
  // Both arms of then return a plain value, so one expect covers success and failure alike.
  const result = await remote.register(request).then(
    ({ userId }) => userId,
    ({ message }) => message,
  );
  expect(result).toBe(outcome);
  // An accepted reply without an id, as in the third row, leaves nothing behind in
  // UnverifiedAccount.
  expect(unverified.idFor(EMAIL)).toBe(outcome === 57 ? 57 : undefined);
});

// The last column is the number of times the form is uploaded over both attempts.
test.each([
  ['had registered him: nothing goes out again', { status: false, data: { id: 57 } }, 1],
  ['knows nothing of him: it goes out again', { status: false, message: 'Wrong password' }, 2],
])('after a lost answer the backend is asked first, and %s', async (_case, signInReply, sent) => {
  const post = vi.fn(async () => signInReply);
  // The first upload gets no answer; a later one would succeed with 57. Both rows therefore end
  // with the same id, and the count of uploads tells them apart.
  const postForm = vi
    .fn()
    .mockRejectedValueOnce(new NetworkFailure('No internet connection'))
    .mockResolvedValue({ status: true, id: 57 });
  const remote = registering(network(post, postForm));
  await expect(remote.register(request)).rejects.toThrow('No internet connection');
  // The first attempt has no lost answer behind it, so no sign-in may come before the upload.
  expect(post).not.toHaveBeenCalled();
  expect(await remote.register(request)).toMatchObject({ userId: 57 });
  expect(postForm).toHaveBeenCalledTimes(sent);
  // In the first row register returns before its own call of keep, so the id must have been kept
  // on the sign-in path.
  expect(unverified.idFor(EMAIL)).toBe(57);
});

test('the id of an unverified account is used for its own e-mail only', () => {
  unverified.keep(57, EMAIL);
  // The comparison ignores upper and lower case. Asking without an e-mail skips the comparison and
  // gives the id that is kept.
  expect(['Samer@Example.com', undefined, 'other@example.com'].map((email) => unverified.idFor(email))).toEqual([
    57,
    57,
    undefined,
  ]);
});

test('without an id the e-mail goes alone, and the id is looked up only after a refusal', async () => {
  // This backend refuses a verification without an id and names the account at the login, which
  // forces the whole detour: refusal, look-up, second try.
  const post = vi.fn(async (path: string, body: { id?: number }) => {
    if (path === '/login') return { status: false, data: { id: 57 } };
    if (!body.id) throw new ServerFailure('The id field is required.', 422);
    return { message: 'Verified' };
  });
  // The 12 belongs to someone else and must not turn up in the calls below.
  unverified.keep(12, 'other@example.com');
  const remote = new VerificationRemoteDataSource(network(post), unverified);
  await remote.verifyAccount({ email: EMAIL, verificationCode: '123456' });
  const body = { status: 'code', verification_code: '123456', email: EMAIL };
  // The calls are cut down to path and body, leaving out further arguments such as the login's
  // options. Their order is the point: the look-up comes second, after the refusal.
  expect(post.mock.calls.map(([path, sent]) => [path, sent])).toEqual([
    ['/verification-account', body],
    ['/login', { email: EMAIL, password: '' }],
    ['/verification-account', { ...body, id: 57 }],
  ]);
  // The look-up kept 57 in place of 12, and the successful verification then forgot it, so neither
  // key is left.
  expect(preferences.keys()).toEqual([]);
});

test.each([{ status: false, message: 'Wrong code' }, '<html>Sign in to the hotel network</html>'])(
  'the reply %j verifies nothing and sends no link',
  async (reply) => {
    const remote = new VerificationRemoteDataSource(
      network(async () => reply),
      unverified,
    );
    // With an id given, a refusal is final: there is no look-up, and the account stays remembered
    // because forget runs only after an accepted reply. The second reply is no object at all and
    // fails while it is being read.
    unverified.keep(57, EMAIL);
    await expect(remote.verifyAccount({ id: 57, verificationCode: '123456' })).rejects.toThrow();
    await expect(remote.forgotPassword(EMAIL)).rejects.toThrow();
    expect(unverified.idFor(EMAIL)).toBe(57);
  },
);

test('cities are read in every form, cars only in the right one', () => {
  // In turn: an object, its JSON text, one name with spaces around it, JSON that cannot be parsed,
  // and a number. The ids go out as texts, which the city reader accepts.
  const names = [{ en: 'Amman', ar: 'عمّان' }, '{"en":"Amman","ar":"عمّان"}', ' Zarqa ', '{broken}', 7];
  // Unparsable JSON is taken as the name itself, and a number gives two empty names; neither loses
  // the city or the rest of the list.
  expect(readCities({ data: names.map((name, index) => ({ id: String(index), name })) })).toEqual([
    { id: 0, nameEn: 'Amman', nameAr: 'عمّان' },
    { id: 1, nameEn: 'Amman', nameAr: 'عمّان' },
    { id: 2, nameEn: 'Zarqa', nameAr: 'Zarqa' },
    { id: 3, nameEn: '{broken}', nameAr: '{broken}' },
    { id: 4, nameEn: '', nameAr: '' },
  ]);
  // listOf checks message and status before the items, so both must be right for the errors below
  // to come from the items.
  const reply = (data: unknown) => ({ status: true, message: '', data });
  // The same text id that a city may have makes the whole list of cars fail.
  expect(() => readCars(reply([{ id: '1', brand: 'Kia' }]))).toThrow('"data.id" is not a whole number');
  expect(() => readManufactureYears(reply([{ id: 1, manufacture_year: 2020 }]))).toThrow('is not a text');
});
