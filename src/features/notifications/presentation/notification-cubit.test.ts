/*
 * Tests the notification cubit together with the real use cases, repository and data sources; the
 * network, the push service and the access token are faked. The phone helper builds this stack
 * anew for a test and hands out the fakes with the recorded states. A test steers the fakes, calls
 * the cubit, and then looks at what was sent, kept or emitted.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { AuthFailure, NetworkFailure, ServerFailure, ValidationFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import { Logger } from '../../../core/platform/logger';
import type { AccessToken } from '../../../core/session/access-token';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { clearStore } from '../../../core/storage/kv';
import { NotificationsLocalDataSource } from '../data/notifications-local-data-source';
import { NotificationsRemoteDataSource } from '../data/notifications-remote-data-source';
import { NotificationsRepositoryImpl } from '../data/notifications-repository-impl';
import type { PushMessaging } from '../data/push-messaging';
import { GetNotificationsUseCase, SaveFcmTokenUseCase } from '../domain/notifications-use-cases';
import { NotificationCubit, type NotificationState } from './notification-cubit';

const logger = new Logger();

/** A phone whose push service gives `pushToken`, and where the captain may be signed in. */
async function phone({ pushToken = async (): Promise<string | undefined> => 'push-1', isSignedIn = true } = {}) {
  const preferences = new AppPreferences(logger);
  await preferences.init();
  const local = new NotificationsLocalDataSource(preferences, logger);
  // Uploads succeed unless a test replaces this answer, while get has none until a test queues
  // one.
  const post = vi.fn().mockResolvedValue({ status: true });
  const get = vi.fn();
  const repository = new NotificationsRepositoryImpl(
    new NotificationsRemoteDataSource({ post, get } as unknown as NetworkService, logger),
  );
  // Holds the registered listeners, so that a test can report a new token by hand and count who is
  // listening.
  const refresh: ((token: string) => void)[] = [];
  const messaging = {
    requestPermission: async () => undefined,
    getToken: pushToken,
    onTokenRefresh: (listener: (token: string) => void) => {
      refresh.push(listener);
      // Unsubscribing empties the array, so a length of 0 shows that the cubit has let go.
      return () => refresh.splice(0);
    },
  } as unknown as PushMessaging;
  const cubit = new NotificationCubit(
    messaging,
    new GetNotificationsUseCase(repository),
    local,
    new SaveFcmTokenUseCase(repository),
    { read: async () => (isSignedIn ? 'access' : undefined) } as AccessToken,
    logger,
  );
  const states: NotificationState[] = [];
  // The recording begins with the first change after this; the cubit's initial state is not in it.
  cubit.listen((state) => states.push(state));
  return { cubit, states, local, post, get, refresh, sent: () => post.mock.calls.map(([, body]) => body.fcm_token) };
}

// The kept tokens lie in this store, and one left by an earlier test would be found and sent by
// the next.
beforeEach(() => clearStore('prefs'));

test('sends the token at every sync, and a new one as soon as it is known', async () => {
  const { cubit, local, refresh, sent } = await phone();
  await cubit.initializeFcmSync();
  await cubit.initializeFcmSync();
  // The second sync sends the token again but must not add a second listener, or a new token would
  // be uploaded twice.
  expect(refresh).toHaveLength(1);
  refresh[0]?.('push-2');
  // The listener starts the upload without waiting for it, so the test polls until the token is
  // kept as synced.
  await vi.waitFor(() => expect(local.getLastSyncedFcmToken()).toBe('push-2'));
  expect(sent()).toEqual(['push-1', 'push-1', 'push-2']);
  expect(cubit.state).toMatchObject({ fcmToken: 'push-2', tokenErrorMessage: undefined });
  cubit.close();
  expect(refresh).toHaveLength(0);
});

// Each row gives a situation and the tokens sent in it while an older one is kept. With nobody
// signed in, nothing goes out; when the push service fails or has no token, the kept one is sent.
test.each([
  ['a phone that nobody is signed in on', { isSignedIn: false }, []],
  ['a push service that fails', { pushToken: () => Promise.reject(new Error('offline')) }, ['kept']],
  ['a phone without push', { pushToken: async () => undefined }, ['kept']],
])('%s', async (_case, situation, expected) => {
  const { cubit, local, sent } = await phone(situation);
  await local.cacheFcmToken('kept');
  await cubit.initializeFcmSync();
  expect(sent()).toEqual(expected);
});

// A 409, or a message saying that the token exists, counts as success and leaves no message. The
// other failures leave one.
test.each([
  [new ServerFailure('Conflict', 409), undefined],
  [new ValidationFailure('The token Already EXISTS'), undefined],
  [new ServerFailure('Server Error', 500), 'ServerFailure: Server Error (Status: 500)'],
  [new NetworkFailure('No internet connection'), 'network_error'],
  [new AuthFailure('Unauthenticated.', 401), 'AuthFailure: Unauthenticated. (Status: 401)'],
])('an upload refused with %s leaves the message %s', async (failure, message) => {
  const { cubit, local, post } = await phone();
  post.mockRejectedValue(failure);
  await cubit.initializeFcmSync();
  expect(cubit.state.tokenErrorMessage).toBe(message);
  // Only an upload that counts as done marks its token as synced.
  expect(local.getLastSyncedFcmToken()).toBe(message ? undefined : 'push-1');
  cubit.clearTokenError();
  expect(cubit.state.tokenErrorMessage).toBeUndefined();
});

test('reads notifications from both places, and keeps the list when it cannot be loaded again', async () => {
  // The clock stands still because missing ids and dates are filled from it and compared exactly
  // below.
  vi.setSystemTime('2026-03-05T10:00:00+03:00');
  const { cubit, states, get } = await phone();
  const inner = { name: 'طلب جديد', customMessage: 'من عبدون', created_at: '2026-03-05T06:30:00Z' };
  const outer = { id: 'b', title: 'Wallet', data: {}, created_at: 'yesterday' };
  // The first entry is read from its inner data, so its outer title goes unused and the id 7
  // becomes "7". The second has an empty inner object and falls back to the outer fields, where
  // "yesterday" turns into now. The third has nothing to read and gets the defaults.
  get.mockResolvedValueOnce({ data: [{ id: 7, data: inner, title: 'unused' }, outer, { data: null }] });
  await cubit.fetchNotifications();
  const now = new Date();
  const { notifications } = cubit.state;
  expect(notifications).toEqual([
    { id: '7', title: 'طلب جديد', body: 'من عبدون', createdAt: new Date(inner.created_at), data: inner },
    { id: 'b', title: 'Wallet', body: '', createdAt: now, data: outer },
    { id: String(now.getTime()), title: 'Varno', body: '', createdAt: now, data: { data: null } },
  ]);
  // A text where an object belongs fails the whole reply, so the three notifications from before
  // have to stay.
  get.mockResolvedValueOnce({ data: ['broken'] });
  await cubit.fetchNotifications({ isRefresh: true });
  // The pairs are the first load and its end, then the refresh and its end.
  expect(states.map(({ isLoading, isRefreshing }) => [isLoading, isRefreshing])).toEqual([
    [true, false],
    [false, false],
    [false, true],
    [false, false],
  ]);
  expect(cubit.state).toMatchObject({ notifications, errorMessage: 'Exception: "data[]" is not an object' });
  // A reply without data is an empty list and no failure, so it does replace what was kept and
  // clears the message.
  get.mockResolvedValueOnce({ status: true });
  await cubit.fetchNotifications();
  expect(cubit.state).toMatchObject({ notifications: [], errorMessage: undefined });
  vi.useRealTimers();
});
