// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { NetworkService } from '../network/network-client';
import { Logger } from '../platform/logger';
import { Session } from '../session/session';
import { AppPreferences } from '../storage/app-preferences';
import { AppSecureStorage } from '../storage/app-secure-storage';
import { clearStore } from '../storage/kv';
import { FakePositions } from './fake-positions';
import { LocationUpdateService } from './location-update-service';
import { UpdateCaptainLocationUseCase } from './update-captain-location';

const AMMAN = { latitude: 31.95, longitude: 35.91 };
const CAPTAIN = { id: 7, captain: { id: 12 } };
const logger = new Logger();

type Get = NetworkService['get'];
/** An answer that comes after so many seconds, unless the request is called off. */
const after =
  (seconds: number): Get =>
  (_path, options) =>
    new Promise((resolve, reject) => {
      // The timer is not cleared on abort; its late `resolve` changes nothing, since the promise
      // has already been rejected.
      setTimeout(resolve, seconds * 1000);
      options?.signal?.addEventListener('abort', () => reject(new Error('called off')));
    });

async function setUp(answer: Get = after(0), positions = new FakePositions(AMMAN)) {
  const preferences = new AppPreferences(logger);
  await preferences.init();
  // Without a stored profile the service would not start, and the upload takes both ids from it: 7
  // for the user, 12 for the captain.
  await preferences.saveUserModel(CAPTAIN);
  const get = vi.fn(answer);
  const upload = new UpdateCaptainLocationUseCase({ get } as unknown as NetworkService, preferences);
  const session = new Session(preferences, new AppSecureStorage(logger), logger);
  const service = new LocationUpdateService(positions, upload, preferences, session, logger);
  const sent = () => get.mock.calls.map(([path, options]) => `${path} ${options?.queryParameters?.latitude}`);
  return { service, session, preferences, positions, get, sent };
}

/**
 * The async form also lets promises settle between the timers, so `pass(0)` is enough for the
 * first upload to go out.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

// The phone's store works with immediates, so those stay real.
beforeEach(async () => {
  await clearStore('prefs');
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
});
afterEach(() => {
  vi.useRealTimers();
});

test('sends at once and then every 5 seconds, with both ids; moves alone send nothing', async () => {
  const { service, positions, get, sent } = await setUp();
  // The second call finds the run that the first one set before its first wait, and returns;
  // otherwise two clocks would send.
  await Promise.all([service.startLocationUpdates(), service.startLocationUpdates()]);
  await pass(1);
  positions.move({ latitude: 32, longitude: 36 });
  positions.move({ latitude: 33, longitude: 36 });
  await pass(9);
  // Uploads fall at 0, 5 and 10 seconds. Both moves come at second 1, so the place at latitude 32
  // is never sent and 33 goes out twice.
  expect(sent()).toEqual([
    '/captains/update_location/7 31.95',
    '/captains/update_location/7 33.0',
    '/captains/update_location/7 33.0',
  ]);
  expect(get.mock.calls[1]?.[1]?.queryParameters).toEqual({
    latitude: '33.0',
    longitude: '36.0',
    captain_id: 12,
    user_id: 7,
  });
});

test('tries the profile’s id after a refusal', async () => {
  // Refuses just the path with the user's id 7, so a second request with the captain's id 12 can
  // only come from the fallback.
  const refusal: Get = async (path) => {
    if (path.endsWith('/7')) throw new Error('404');
  };
  const { service, sent } = await setUp(refusal);
  await service.startLocationUpdates();
  await pass(0);
  expect(sent()).toEqual(['/captains/update_location/7 31.95', '/captains/update_location/12 31.95']);
});

test('calls a slow upload off after 4 seconds, so that never two run side by side', async () => {
  const { service, get } = await setUp(after(60));
  await service.startLocationUpdates();
  await pass(3.9);
  const signals = () => get.mock.calls.map(([, options]) => options?.signal?.aborted);
  expect(signals()).toEqual([false]);
  await pass(1.5);
  // The first upload is aborted at 4 seconds and the next tick comes at 5, so at 5.4 there are two
  // requests and only the newer one is still open.
  expect(signals()).toEqual([true, false]);
});

test('signing out during an upload leaves nothing running, and nothing of the captain behind', async () => {
  const { service, session, preferences, positions, get } = await setUp(after(3));
  await service.startLocationUpdates();
  // One second into an upload of three, so the request is still open when the session ends.
  await pass(1);
  await session.end();
  expect(get.mock.calls[0]?.[1]?.signal?.aborted).toBe(true);
  expect(positions.device.watches.size).toBe(0);
  // The watch is gone, so this move must neither be stored again nor lead to an upload.
  positions.move({ latitude: 33, longitude: 36 });
  await pass(60);
  expect(get).toHaveBeenCalledTimes(1);
  expect(preferences.getDriverLatitudeSync()).toBeUndefined();
  expect(service.lastFix).toBeUndefined();
  await service.startLocationUpdates();
  // The service refuses to start for a session that has ended, so no run is left behind.
  expect(service.isRunning).toBe(false);
});

test('signing out while the phone still asks for the permission starts nothing afterwards', async () => {
  const { service, session, positions, get } = await setUp();
  let answer: ((permission: 'granted') => void) | undefined;
  // The fake phone would say `granted`, and the service asks only after a `denied`. This answer
  // holds once; later calls reach the real method.
  vi.spyOn(positions, 'permission').mockResolvedValueOnce('denied');
  vi.spyOn(positions, 'requestPermission').mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const start = service.startLocationUpdates();
  await pass(1);
  await session.end();
  // The answer arrives after the run was stopped. The service has to look at its own run again
  // after the wait, or it would start a clock that nobody stops.
  answer?.('granted');
  await start;
  await pass(60);
  expect(get).not.toHaveBeenCalled();
});

test('stored coordinates are sent, but are no fix; half of them is nothing', async () => {
  const { service, preferences, positions, sent } = await setUp(after(0), new FakePositions());
  await preferences.setDriverLatitude(31.95);
  // A zero counts as missing, so the stored pair is not used. The search that follows finds
  // nothing either, as this phone has no position.
  await preferences.setDriverLongitude(0);
  await service.startLocationUpdates();
  await pass(4);
  expect(sent()).toEqual([]);
  await preferences.setDriverLongitude(35.91);
  // Reaches second 9, past the tick at 5 but before the one at 10, hence exactly one upload.
  await pass(5);
  expect(sent()).toEqual(['/captains/update_location/7 31.95']);
  expect(service.lastFix).toBeUndefined();
  positions.move({ latitude: 32.5, longitude: 36 });
  expect(service.lastFix).toMatchObject({ latitude: 32.5 });
  // The watch was opened by the first tick although there was no place to send, so the move is
  // recorded without waiting for the clock.
  expect(preferences.getDriverLatitudeSync()).toBe(32.5);
});

test('without permission nothing is sent, and the captain is reported as soon as he allows it', async () => {
  const positions = new FakePositions(AMMAN);
  positions.device.state = 'denied';
  const { service, get } = await setUp(after(0), positions);
  await service.startLocationUpdates();
  // The clock runs on without permission: the ticks at 5, 10, 15 and 20 each ask again and send
  // nothing. The one at 25 finds it granted, opens the watch and uploads.
  await pass(20);
  expect(get).not.toHaveBeenCalled();
  positions.device.state = 'granted';
  await pass(5);
  expect(get).toHaveBeenCalledTimes(1);
});
