// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { NetworkFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import { Logger } from '../../../core/platform/logger';
import { Session } from '../../../core/session/session';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { AppSecureStorage } from '../../../core/storage/app-secure-storage';
import { clearStore } from '../../../core/storage/kv';
import { ProfileRemoteDataSource } from '../data/profile-remote-data-source';
import { ProfileRepositoryImpl } from '../data/profile-repository-impl';
import { EditProfileUseCase, ProfileUseCase } from '../domain/profile-use-cases';
import { ProfileCubit } from './profile-cubit';

/**
 * Written under the backend's names, as the phone keeps it. The negative amount stands for a debt.
 */
const KEPT = { id: 881, name: 'Samer', captain: { id: 81 }, wallet: { amount: '-5.0' } };
const EDIT = { userId: 881, name: 'Sami', email: '', address: '', phone: '' };
const OFFLINE = new NetworkFailure('No internet connection');

/**
 * Builds the real chain from the cubit down to the data source, with real preferences and session.
 * Only the network is faked, so the tests can check what ends up in storage.
 */
async function profile() {
  const logger = new Logger();
  const preferences = new AppPreferences(logger);
  await preferences.init();
  // Saved before any load, so that loadProfile finds a record to show first.
  await preferences.saveUserModel(KEPT);
  const secure = new AppSecureStorage(logger);
  const session = new Session(preferences, secure, logger);
  const network = { get: vi.fn(), put: vi.fn(), post: vi.fn() };
  const remote = new ProfileRemoteDataSource(network as unknown as NetworkService);
  const repository = new ProfileRepositoryImpl(remote);
  const cubit = new ProfileCubit(
    new ProfileUseCase(repository),
    new EditProfileUseCase(repository),
    preferences,
    session,
    logger,
  );
  // Keeps states short: a loaded profile is noted by its name, others by their kind without
  // "Profile", so "ProfileEditLoading" becomes "EditLoading".
  const seen: string[] = [];
  cubit.listen((state) => {
    seen.push(state.kind === 'ProfileLoaded' ? state.profile.name : state.kind.replace('Profile', ''));
  });
  return { cubit, seen, preferences, secure, ...network };
}

// The stores outlive a single test, so a captain or token left by one would otherwise show up in
// the next.
beforeEach(() => Promise.all([clearStore('prefs'), clearStore('secure')]));

test("the backend's profile becomes the captain's record, and a part that it leaves out stays", async () => {
  const { cubit, seen, preferences, get } = await profile();
  // The reply has no wallet, which is the part that must stay.
  get.mockResolvedValue({ status: true, data: { id: 881, name: 'Samer K.', captain: { id: 82 } } });
  await cubit.loadProfile();
  // "Samer" comes from the phone, "Samer K." from the backend.
  expect(seen).toEqual(['Loading', 'Samer', 'Samer K.']);
  expect([preferences.getUserName(), preferences.getData('captainId')]).toEqual(['Samer K.', 82]);
  expect(preferences.getWalletBalance()).toBe('-5.0');
});

test('a wallet that has stayed at zero in one place does not hide a debt', async () => {
  const { cubit, preferences, get } = await profile();
  // displayBalance passes over the wallet's "0.00" and takes "-5.25" from the profile, and keep
  // stores that as the wallet's amount.
  get.mockResolvedValue({ status: true, data: { ...KEPT, wallet_balance: '-5.25', wallet: { amount: '0.00' } } });
  await cubit.loadProfile();
  expect(preferences.getWalletBalance()).toBe('-5.25');
});

// The refusal carries a profile, yet its status is 1 and not true. The last reply is read as a
// profile itself, gets the id 0 and is turned down.
test.each([
  ['no network', OFFLINE],
  ['a refusal', { status: 1, data: { id: 881, name: 'X' } }],
  ['a reply without data', { status: true, message: 'OK' }],
])('%s leaves the profile and the record as they are', async (_case, reply) => {
  const { cubit, seen, preferences, get } = await profile();
  get.mockImplementation(async () => {
    if (reply instanceof Error) throw reply;
    return reply;
  });
  await cubit.loadProfile();
  // No failure is emitted, because a loaded profile is already on screen.
  expect(seen).toEqual(['Loading', 'Samer']);
  expect(preferences.getUserModel()).toEqual(KEPT);
});

test('a late reply is not written over the next captain', async () => {
  const { cubit, seen, preferences, get } = await profile();
  // The captain changes while the request is under way. The load began with 881 and finds 882
  // afterwards, so it drops the reply.
  get.mockImplementation(async () => {
    await preferences.saveUserModel({ id: 882, name: 'Rami' });
    return { status: true, data: KEPT };
  });
  await cubit.loadProfile();
  expect([seen, preferences.getUserName()]).toEqual([['Loading', 'Samer'], 'Rami']);
});

test('saved changes that the backend does not repeat are a success, and are read again', async () => {
  const { cubit, seen, preferences, get, put } = await profile();
  // Without data the reply yields no profile, which an edit accepts as a success.
  put.mockResolvedValue({ status: true });
  get.mockResolvedValue({ status: true, data: { ...KEPT, name: 'Sami' } });
  await cubit.editProfile(EDIT);
  // The cubit doesn't wait for the reload that follows an edit, so the test has to.
  await vi.waitFor(() => expect(preferences.getUserName()).toBe('Sami'));
  // "Samer" appears once more because the edit's reply gave nothing to keep, and the reload shows
  // the phone's record first.
  expect(seen).toEqual(['EditLoading', 'EditSuccess', 'Loading', 'Samer', 'Sami']);
});

test('signing out removes the captain from the phone; without a network he stays', async () => {
  const { cubit, seen, preferences, secure, get, post } = await profile();
  await secure.setSecureString('access_token', 'secret');
  // Rejects only the first request; the second sign-out below gets through.
  post.mockRejectedValueOnce(OFFLINE);
  await cubit.logout();
  expect(cubit.state).toEqual({ kind: 'ProfileFailure', message: 'No internet connection' });
  expect(await secure.getAccessToken()).toBe('secret');

  // A load that is under way, and one that starts meanwhile, must not look like the outcome.
  get.mockRejectedValue(OFFLINE);
  // This load has shown the kept profile before signing out begins, and its failure must then go
  // unheard. The one started after logout returns at once.
  const loads = [cubit.loadProfile()];
  const signingOut = cubit.logout();
  loads.push(cubit.loadProfile());
  await Promise.all([...loads, signingOut]);
  // The first two states belong to the failed attempt. Then come the load's "Loading" and "Samer"
  // and the sign-out's "Loading"; "Initial" comes from the callback that the load left with the
  // session.
  expect(seen.slice(2)).toEqual(['Loading', 'Samer', 'Loading', 'Initial', 'LogoutSuccess']);
  expect([preferences.isLoggedInUser(), await secure.getAccessToken()]).toEqual([false, undefined]);
});
