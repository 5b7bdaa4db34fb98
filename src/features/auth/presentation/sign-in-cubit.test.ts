/*
 * Runs a sign-in through the real cubit, use case, repository, data source and stores, with the
 * network's post replaced by a mock. The helper signIn builds that chain anew, submits one fixed
 * login and returns the state together with the stores, so a test can compare what the page learns
 * with what stays on the phone. Both stores are emptied before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { NetworkService } from '../../../core/network/network-client';
import { Logger } from '../../../core/platform/logger';
import { AccessToken } from '../../../core/session/access-token';
import { Session } from '../../../core/session/session';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { AppSecureStorage } from '../../../core/storage/app-secure-storage';
import { clearStore } from '../../../core/storage/kv';
import { AuthRemoteDataSource } from '../data/auth-remote-data-source';
import { AuthRepositoryImpl } from '../data/auth-repository-impl';
import { SessionStore } from '../data/session-store';
import { UnverifiedAccount } from '../data/unverified-account';
import { SignInUseCase } from '../domain/auth-use-cases';
import { SignInCubit } from './sign-in-cubit';

const logger = new Logger();
const DATE = '2026-01-15';
const wallet = {
  id: 1,
  user_id: 880,
  amount: 12.5,
  debit_balance: 0,
  currency: 'JOD',
  wallet_code: 'W',
  type: 'x',
  created_at: DATE,
  updated_at: DATE,
};
/**
 * No captain is nested here, so a test can add one or leave it out. The token and the code have
 * distinctive values that a search through the stored data can find.
 */
const user = {
  id: 880,
  name: 'Samer',
  email_verified_at: DATE,
  access_token: 'secret',
  verification_code: 4711,
  is_active: 1,
  wallet,
};
/**
 * The captain's id differs from the user's, 57 against 880, so that a mix-up of the two shows.
 */
const captain = { id: 57, user_id: 880, captain_user_id: 880, created_at: DATE, updated_at: DATE };

/**
 * The secure store can be passed in, which lets a test hand over one that fails.
 */
async function signIn(reply: unknown, secure = new AppSecureStorage(logger)) {
  const preferences = new AppPreferences(logger);
  await preferences.init();
  const token = new AccessToken(secure, preferences);
  const post = vi.fn().mockResolvedValue(reply);
  const remote = new AuthRemoteDataSource({ post } as unknown as NetworkService, new UnverifiedAccount(preferences));
  const store = new SessionStore(token, secure, preferences, new Session(preferences, secure, logger), logger);
  const cubit = new SignInCubit(new SignInUseCase(new AuthRepositoryImpl(remote)), store);
  // The blanks and the "@" are there to be stripped; the request is expected to carry 'driver_1'.
  await cubit.signIn(' @driver_1 ', 'password');
  return { state: cubit.state, preferences, secure, token, post };
}

// The returned promise makes Vitest wait for both stores. Without the clearing, an id remembered
// by one case could turn up in a later one that expects undefined.
beforeEach(() => Promise.all([clearStore('prefs'), clearStore('secure')]));

test('keeps the captain under the ids that the features look for, and the token encrypted only', async () => {
  const { state, preferences, secure, token, post } = await signIn({
    status: true,
    message: 'OK',
    data: { ...user, captain },
  });
  expect(state.kind).toBe('SignInSuccess');
  expect(post.mock.calls[0]).toEqual(['/login', { email: 'driver_1', password: 'password' }, { app_type: 'captain' }]);
  expect(await token.read()).toBe('secret');
  expect(await secure.getSecureString('user_id')).toBe('57');
  // With a captain in the reply, userId holds the captain's id and captainUserId holds the user's.
  expect(['userId', 'captainId', 'captainUserId'].map((key) => preferences.getData(key))).toEqual([57, 57, 880]);
  expect(preferences.getUserModel()).toMatchObject({ id: 880, wallet_balance: '12.5', captain: { id: 57 } });
  const everything = preferences
    .keys()
    .map((key) => preferences.getData(key))
    .join();
  // Neither the token nor the verification code may turn up in the preferences or in the stored
  // user data.
  expect(everything + (await secure.getSecureString('user_data'))).not.toMatch(/secret|4711/);
});

test('inherits nothing from an account that is signed in behind the page', async () => {
  const before = new AppPreferences(logger);
  await before.init();
  await before.saveUserModel({ id: 881 });
  // Leftovers of account 881, written directly and not through a sign-in.
  await Promise.all(Object.entries({ captainId: 81, trip_started: true }).map((entry) => before.setData(...entry)));
  const { preferences } = await signIn({ status: true, message: 'OK', data: user });
  // This reply has no captain, so the user's own id 880 is the one that counts.
  expect(preferences.getUserId()).toBe(880);
  expect(['captainId', 'trip_started'].map((key) => preferences.getData(key))).toEqual([undefined, undefined]);
});

test('is no success while no store keeps the token', async () => {
  const broken = new AppSecureStorage(logger);
  // Rejecting the write makes the save fail after the backend has already accepted the login.
  vi.spyOn(broken, 'setSecureString').mockRejectedValue(new Error('full'));
  const { state } = await signIn({ status: true, message: 'OK', data: user }, broken);
  expect(state).toEqual({ kind: 'SignInFailure', message: 'Failed to save user data: Error: full' });
});

// The first reply has the status and data of an accepted login; its message alone makes it a
// refusal. The last column is the id remembered for the verification: the text '42' becomes the
// number 42, 0 is kept as 0, and a wrong password leaves nothing behind.
test.each([
  ['an unverified account', { status: true, message: 'Please verify', data: user }, 'Please verify', 880],
  [
    'an id outside the data',
    { status: false, message: '', id: '42' },
    'A verification code has been sent to your email.',
    42,
  ],
  ['an account that got no id yet', { status: false, message: 'Verify', data: { id: 0 } }, 'Verify', 0],
  ['a wrong password', { status: false, message: 'كلمة المرور غير صحيحة' }, 'كلمة المرور غير صحيحة', undefined],
])('%s is refused with the words of the backend', async (_case, reply, message, userId) => {
  const { state, preferences } = await signIn(reply);
  expect(state).toMatchObject({ kind: 'SignInFailure', message });
  expect(preferences.getData('unverified_user_id')).toBe(userId);
});

test('a reply that breaks its form names the member, not its value', async () => {
  // The latitude is a number here, where the reader of the reply demands a text.
  const data = { ...user, captain: { ...captain, latitude: 31.953971 } };
  const { state } = await signIn({ status: true, message: 'OK', data });
  expect(state).toMatchObject({ message: 'Failed to sign in: Exception: "data.captain.latitude" is not a text' });
});
