// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { locator } from '../core/di/locator';
import { AccessToken } from '../core/session/access-token';
import { Session } from '../core/session/session';
import { AppPreferences } from '../core/storage/app-preferences';
import { clearStore } from '../core/storage/kv';
import { setupLocator } from './setup-locator';
import { startNotifications } from './start-notifications';

/** A phone that receives the push messages of the captain who used it last, and shows one of them. */
function subscribedPhone() {
  // The fakes below change this very object, so a test can hold on to it and read afterwards what
  // became of the subscription and the notification.
  const phone = { isSubscribed: true, isShown: true };
  const subscription = {
    unsubscribe: async () => {
      phone.isSubscribed = false;
    },
  };
  const close = () => {
    phone.isShown = false;
  };
  const registration = {
    getNotifications: async () => [{ close }],
    pushManager: { getSubscription: async () => (phone.isSubscribed ? subscription : null) },
  };
  // In a browser "ready" is a promise; awaiting the plain object gives the same registration.
  const serviceWorker = { getRegistration: async () => registration, ready: registration, addEventListener: vi.fn() };
  // The property must stay configurable because the test defines it three times: once for the
  // leftover phone and once for each captain.
  Object.defineProperty(navigator, 'serviceWorker', { value: serviceWorker, configurable: true });
  return phone;
}

beforeEach(() => clearStore('prefs'));

test('push messages reach the phone for the captain who is signed in, and for nobody after him', async () => {
  setupLocator(locator);
  await locator.get(AppPreferences).init();
  const session = locator.get(Session);
  const leftOver = subscribedPhone();
  // No token has been saved yet, so the start itself must end the subscription that an earlier
  // captain left behind.
  await startNotifications(locator);
  expect(leftOver).toEqual({ isSubscribed: false, isShown: false });

  // Two captains in a row show that the clean-up is set up again at each sign-in and not just once
  // at the start.
  for (const captain of [880, 881]) {
    await locator.get(AccessToken).save(`token-${captain}`);
    await session.begin(captain);
    // Made after the session has begun, so what clears this phone can only be the end of the
    // session.
    const phone = subscribedPhone();
    await session.end();
    expect(phone).toEqual({ isSubscribed: false, isShown: false });
  }
});
