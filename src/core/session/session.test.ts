/*
 * Runs the real storage, token, session and HTTP client together against a stubbed fetch that
 * answers 401, and checks what an ended session removes and what it leaves. phone() wires the
 * objects anew for each test, while their data lies in a database whose preferences and encrypted
 * texts beforeEach empties. A refusal passes from the client through the interceptor to the
 * manager, and its effects are read back from the token, the preferences and the sign-in spy. The
 * last two tests send no request and work on the storage directly.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { HttpClient } from '../network/http-client';
import { TokenInterceptor } from '../network/token-interceptor';
import { Logger } from '../platform/logger';
import { AppPreferences } from '../storage/app-preferences';
import { AppSecureStorage } from '../storage/app-secure-storage';
import { clearStore } from '../storage/kv';
import { GlobalOverlayService } from '../widgets/global-overlay-service';
import { snackBars } from '../widgets/snack-bars';
import { AccessToken } from './access-token';
import { AuthSessionManager } from './auth-session-manager';
import { Session } from './session';

const logger = new Logger();

/**
 * The preferences must be open before anything is written, as setData rejects until init has
 * finished.
 */
async function phone() {
  const preferences = new AppPreferences(logger);
  await preferences.init();
  const secure = new AppSecureStorage(logger);
  const token = new AccessToken(secure, preferences);
  const session = new Session(preferences, secure, logger);
  const openSignIn = vi.fn();
  const manager = new AuthSessionManager(session, preferences, new GlobalOverlayService(), openSignIn, logger);
  const client = new HttpClient({
    baseUrl: '',
    timeout: 1000,
    interceptors: [new TokenInterceptor(preferences, token, () => manager)],
  });
  return { preferences, secure, token, session, client, openSignIn };
}

const answer = (status: number) => new Response('{}', { status });

beforeEach(async () => {
  await Promise.all([clearStore('prefs'), clearStore('secure')]);
  // The body of a Response can be read only once, so each call gets a new one.
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => answer(401)),
  );
});

describe('a session that the backend has ended', () => {
  test('five refused calls end it once, and leave neither token nor record', async () => {
    const { client, token, preferences, session, openSignIn } = await phone();
    await token.save('old');
    await preferences.saveUserModel({ id: 880, name: 'Samer' });
    // The throw happens inside the async wrapper in tearDown, so guard logs it and stopOther still
    // runs.
    const stop = vi.fn(() => {
      throw new Error('cannot stop');
    });
    const stopOther = vi.fn();
    session.whileSignedIn('upload', stop);
    session.whileSignedIn('realtime', stopOther);

    const calls = Array.from({ length: 5 }, (_, i) => client.request('GET', `/booking/show/${i}`));
    // Promise.all would reject at the first refused call, before the others have settled.
    const ended = await Promise.allSettled(calls);
    expect(ended.every(({ status }) => status === 'rejected')).toBe(true);
    expect(openSignIn).toHaveBeenCalledOnce();
    expect(stop).toHaveBeenCalledOnce();
    expect(stopOther).toHaveBeenCalledOnce();
    expect(await token.read()).toBeUndefined();
    expect(preferences.isLoggedInUser()).toBe(false);
    expect(snackBars.state.card?.message).toBe('Your session has expired. Please sign in again.');
  });

  test('what never stops does not hold it up', async () => {
    const { token, session } = await phone();
    await token.save('old');
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    // This promise stays open, so only the timer in tearDown can finish the race.
    session.whileSignedIn('device side', () => new Promise(() => undefined));
    const ended = session.end();
    // end() reaches its setTimeout before it first waits, so the timer already exists when the
    // clock moves by the 2000 ms of LONGEST_STOP.
    await vi.advanceTimersByTimeAsync(2000);
    vi.useRealTimers();
    await ended;
    expect(await token.read()).toBeUndefined();
  });

  test('a refusal of a wrong password, and one of an older token, end nothing', async () => {
    const { client, token, openSignIn } = await phone();
    // Sent while no token is stored, so there is no session to end.
    await client.request('POST', '/login').catch(() => undefined);
    await token.save('old');
    // The request starts while 'old' is stored, but 'new' has replaced it when the 401 arrives.
    vi.mocked(fetch).mockImplementation(async () => {
      await token.save('new');
      return answer(401);
    });
    await client.request('GET', '/services').catch(() => undefined);
    expect(openSignIn).not.toHaveBeenCalled();
  });

  test('a new sign-in can expire at once', async () => {
    const { client, token, session, openSignIn } = await phone();
    await token.save('first');
    await client.request('GET', '/services').catch(() => undefined);
    await token.save('second');
    await session.begin(880);
    await client.request('GET', '/services').catch(() => undefined);
    // Session.end forgets its promise once the teardown is over, so the second refusal can start
    // another one.
    expect(openSignIn).toHaveBeenCalledTimes(2);
  });
});

test("what belongs to the phone stays; a captain's trip and prayers wait for him alone", async () => {
  const { preferences, session } = await phone();
  const stored = {
    language_code: 'ar',
    onboarding_completed: true,
    radar_intro_seen: true,
    captin_app_fcm_token: 'push',
    current_order_data: '{"id":"7"}',
    trip_started: true,
    quran_memorized_ayahs: ['1:1'],
    'prayer_log_2026-12-31': '{}',
  };
  for (const [key, value] of Object.entries(stored)) await preferences.setData(key, value);
  // putAside is given only the preferences, so the record must be there to tell whose things are
  // put aside.
  await preferences.saveUserModel({ id: 880 });
  await session.end();

  expect(preferences.isOnboardingCompleted()).toBe(true);
  // A wiped key would give the default 'en'.
  expect(preferences.getLanguageCode()).toBe('ar');
  expect(preferences.getData('captin_app_fcm_token')).toBeUndefined();
  // Captain 881 gets no order, and his sign-in leaves what waits for 880 untouched.
  await session.begin(881);
  expect(preferences.getData('current_order_data')).toBeUndefined();
  await session.begin(880);
  expect(preferences.getData('current_order_data')).toBe('{"id":"7"}');
  expect(preferences.getData('quran_memorized_ayahs')).toEqual(['1:1']);
  expect(preferences.getData('prayer_log_2026-12-31')).toBe('{}');
});

test('a token that an earlier version left in the clear is used once more, then moved', async () => {
  const { preferences, secure, token } = await phone();
  // setData is used because saveUserModel would drop access_token from the record.
  await preferences.setData('user_model', JSON.stringify({ id: 880, access_token: 'clear' }));
  await preferences.setData('accessToken', 'clear');
  expect(await token.read()).toBe('clear');
  expect(await secure.getAccessToken()).toBe('clear');
  expect(preferences.getData('accessToken')).toBeUndefined();
  expect(preferences.getString('user_model')).toBe('{"id":880}');
});
