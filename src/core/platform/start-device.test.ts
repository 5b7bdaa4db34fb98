// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { invoke } from '../../native/page';
import { Locator } from '../di/locator';
import { IncomingOrderService } from '../notifications/incoming-order-service';
import { Session } from '../session/session';
import { AppPreferences } from '../storage/app-preferences';
import { AppSecureStorage } from '../storage/app-secure-storage';
import { BackgroundServiceManager } from './background-service-manager';
import { device } from './device';
import { register } from './device-module';
import { Logger, logger } from './logger';
import { startDevice } from './start-device';

// The device side gets null for each call, so the calls themselves can be read from the mock.
vi.mock('../../native/page', () => ({ invoke: vi.fn(async () => null), PlatformError: Error }));

test('each of two captains takes his orders and his trip with him when he leaves', async () => {
  const sl = new Locator();
  const preferences = new AppPreferences(logger);
  await preferences.init();
  const session = new Session(preferences, new AppSecureStorage(logger), logger);
  sl.lazySingleton(Logger, () => logger);
  sl.lazySingleton(AppPreferences, () => preferences);
  sl.lazySingleton(Session, () => session);
  // startDevice awaits load before it asks the locator for the device services, so they are
  // registered at this point.
  vi.spyOn(device, 'load').mockImplementation(async () => register(sl));
  await startDevice(sl);

  // Two rounds, because stop is handed to whileSignedIn anew on every onBegin; one handed over
  // only at the start would miss the second captain.
  for (const captain of [881, 882]) {
    await session.begin(captain);
    await sl.get(IncomingOrderService).setDriverOnline(true);
    await sl.get(BackgroundServiceManager).startTripService('', '', '');
    // Forgets the calls of going online and starting the trip, so what is read below comes from
    // session.end.
    vi.mocked(invoke).mockClear();
    await session.end();
    const stopped = vi.mocked(invoke).mock.calls.map(([, method, args]) => [method, args]);
    expect(stopped).toContainEqual(['setDriverOnline', { isOnline: false }]);
    // Order is left open: stop sends setDriverOnline first and the others together.
    expect(stopped.map(([method]) => method)).toEqual(
      expect.arrayContaining(['cancelNotification', 'clearPendingOrder', 'stopTripService']),
    );
    expect(sl.get(BackgroundServiceManager).isTripServiceRunning).toBe(false);
  }
});
