// @vitest-environment jsdom
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { NetworkFailure, ServerFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import { success } from '../../../core/network/result';
import { Logger } from '../../../core/platform/logger';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { AppSecureStorage } from '../../../core/storage/app-secure-storage';
import { clearStore } from '../../../core/storage/kv';
import { HomeLocalDataSource } from '../data/home-local-data-source';
import { HomeRemoteDataSource } from '../data/home-remote-data-source';
import { HomeRepositoryImpl } from '../data/home-repository-impl';
import {
  ChangeCategoryStatusUseCase,
  ChangeDriverStatusUseCase,
  GetCaptainBookingDetailsUseCase,
  GetCategoriesUseCase,
  GetCurrentLocationUseCase,
} from '../domain/home-use-cases';
import { HomeCubit } from './home-cubit';

const HERE = { latitude: 31.95, longitude: 35.91 };
/**
 * The second service has no `pivot`, so its status is undefined until a switch succeeds.
 */
const SERVICES = { data: { categories: [{ id: 1, name: 'Rides', pivot: { status: 1 } }, { id: 2 }] } };

/**
 * Builds a cubit on the real use cases, repository, data sources and storages. Only the edges are
 * replaced: the network, the positioning, the address lookup and the connected services. A test
 * changes one of these fakes, or what is stored, and then watches the states and the calls.
 */
async function home(user: object = { id: 881 }) {
  const logger = new Logger();
  const preferences = new AppPreferences(logger);
  await preferences.init();
  await preferences.saveUserModel({ ...user });
  const secure = new AppSecureStorage(logger);
  // Paths other than the list of services get an empty `data`, from which the repository must
  // still make usable details, such as a daily profit of 0.
  const get = vi.fn(async (path: string): Promise<unknown> => (path === '/services' ? SERVICES : { data: {} }));
  const put = vi.fn<NetworkService['put']>().mockResolvedValue({ status: true });
  const positions = {
    permission: async () => 'granted' as const,
    requestPermission: async () => 'granted' as const,
    current: vi.fn().mockResolvedValue(HERE),
    lastKnown: undefined,
  };
  const repository = new HomeRepositoryImpl(
    new HomeRemoteDataSource({ get, put } as unknown as NetworkService),
    new HomeLocalDataSource(positions, { lookUp: async () => [{ address: 'عبدون', types: [] }] }, preferences),
    logger,
  );
  const done: string[] = [];
  // The services write their names into one shared list, so a test can check the order between
  // them and not just that each was called.
  const note = (what: string) => async () => void done.push(what);
  const services = {
    location: { startLocationUpdates: vi.fn(note('upload')), stopLocationUpdates: vi.fn() },
    realtime: { initializePusher: note('realtime'), retryConnection: note('retry') },
    incomingOrders: { setDriverOnline: vi.fn(async (_isOnline: boolean) => undefined) },
  };
  const useCases = {
    changeDriverStatus: new ChangeDriverStatusUseCase(repository),
    getCurrentLocation: new GetCurrentLocationUseCase(repository),
    getCategories: new GetCategoriesUseCase(repository),
    changeCategoryStatus: new ChangeCategoryStatusUseCase(repository),
    getCaptainBookingDetails: new GetCaptainBookingDetailsUseCase(repository),
    getAllBookings: { call: async () => success([]) },
  };
  const cubit = new HomeCubit(useCases, services, preferences, secure, logger);
  // Collects the kinds from here on, so the initial state is not among them and the exact lists
  // below begin with the first action.
  const kinds: string[] = [];
  cubit.listen(({ kind }) => kinds.push(kind));
  return { cubit, kinds, done, get, put, positions, preferences, secure, services };
}

// The storages outlive a single cubit: without this, a status or a user from one test would decide
// the start of the next.
beforeEach(() => Promise.all([clearStore('prefs'), clearStore('secure')]));

describe('going online', () => {
  // The limit itself counts as too much debt: -1 is refused and -0.99 is not. The balance may be
  // stored as text or as a number, and one that is missing or cannot be read does not hold the
  // captain back.
  test.each([
    ['-1.00', false],
    [-1, false],
    [-5.25, false],
    ['-0.99', true],
    ['unknown', true],
    [undefined, true],
  ])('with a stored balance of %s: %s', async (amount, isOnline) => {
    const { cubit, kinds, put, secure } = await home({ id: 881, wallet: { amount } });
    await cubit.changeDriverStatus(true);
    // The second refusal equals the first, and the cubit must still emit it. An ordinary
    // comparison of states would swallow it and the tap would seem to do nothing.
    await cubit.changeDriverStatus(true);
    expect(cubit.isOnline).toBe(isOnline);
    // A refusal comes before anything is written, so the stored status is then undefined, not
    // false.
    expect(await secure.getDriverStatus()).toBe(isOnline || undefined);
    if (isOnline) {
      expect(put).toHaveBeenCalledWith('/active-account/true');
      return;
    }
    expect(put).not.toHaveBeenCalled();
    // Each tap is answered.
    expect(kinds).toEqual(['DriverStatusError', 'DriverStatusError']);
    expect(cubit.state).toEqual({ kind: 'DriverStatusError', message: 'debt_limit_reached' });
  });

  test('and offline again takes everything along, also for a captain in debt', async () => {
    const { cubit, kinds, preferences, secure, services } = await home({ id: 881 });
    await cubit.toggleDriverStatus();
    expect(kinds).toEqual([
      'DriverStatusLoading',
      'LocationUpdateServiceStarting',
      'LocationUpdateServiceStarted',
      'DriverStatusChanged',
    ]);
    // The debt arises while he is online. The balance is checked only on the way to online, so the
    // switch back passes with -3.
    await preferences.saveWalletBalance(-3);
    await cubit.toggleDriverStatus();
    // The first four kinds belong to going online. The stop is told before the changed status,
    // just as the start was.
    expect(kinds.slice(4)).toEqual(['DriverStatusLoading', 'LocationUpdateServiceStopped', 'DriverStatusChanged']);
    expect([cubit.isOnline, preferences.getData('driver_status'), await secure.getDriverStatus()]).toEqual([
      false,
      false,
      false,
    ]);
    expect(services.incomingOrders.setDriverOnline.mock.calls).toEqual([[true], [false]]);
  });

  // An answer counts only with a real boolean: the text 'true' is as invalid as no answer at all.
  // In each case the old status stays, nothing is stored and the upload does not start.
  test.each([
    [new NetworkFailure('No internet connection'), 'network_error'],
    [new ServerFailure('Busy', 500), 'Failed to change driver status: ServerFailure: Busy (Status: 500)'],
    [{ status: 'true' }, 'Failed to change driver status: Invalid response'],
    [undefined, 'Failed to change driver status: Invalid response'],
  ])('changes nothing when the backend answers %j', async (reply, message) => {
    const { cubit, put, preferences, services } = await home();
    // The errors in the table are thrown, as the network service would do, and the other rows are
    // returned as replies.
    put.mockImplementation(async () => {
      if (reply instanceof Error) throw reply;
      return reply;
    });
    await cubit.changeDriverStatus(true);
    expect(cubit.state).toEqual({ kind: 'DriverStatusError', message });
    expect([cubit.isOnline, preferences.getData('driver_status')]).toEqual([false, undefined]);
    expect(services.location.startLocationUpdates).not.toHaveBeenCalled();
  });

  test('succeeds on a phone that cannot write it down', async () => {
    const { cubit, preferences, secure } = await home();
    // The status is kept in two places and both writes fail here. Neither may turn a switch that
    // the backend has accepted into an error.
    vi.spyOn(preferences, 'setBool').mockRejectedValue(new Error('full'));
    vi.spyOn(secure, 'setDriverStatus').mockRejectedValue(new Error('full'));
    await cubit.changeDriverStatus(true);
    expect(cubit.state).toEqual({ kind: 'DriverStatusChanged', isOnline: true });
  });

  test('does not put the next captain online when the answer is late', async () => {
    const { cubit, put, preferences, secure, services } = await home();
    // The user changes while the request is open. The cubit compares the id from before the call,
    // 881, with the one after it, 882, and stops before it stores the status or starts a service.
    put.mockImplementation(async () => {
      await preferences.saveUserModel({ id: 882 });
      return { status: true };
    });
    await cubit.changeDriverStatus(true);
    expect(await secure.getDriverStatus()).toBeUndefined();
    expect(services.location.startLocationUpdates).not.toHaveBeenCalled();
  });
});

describe('the start of a shift', () => {
  test('is online on a new phone: upload first, then realtime, and all of it once', async () => {
    const { cubit, done, services } = await home();
    // The second call comes while the first is still waiting. The flag is set before the first
    // wait, so the second returns at once; set any later, both would start the services.
    await Promise.all([cubit.initializeHomeScreen(), cubit.initializeHomeScreen()]);
    // Nothing is stored yet, and a missing status counts as online.
    expect(cubit.isOnline).toBe(true);
    expect(done).toEqual(['upload', 'realtime']);
    expect(services.incomingOrders.setDriverOnline.mock.calls).toEqual([[true]]);
    expect(cubit.categories).toHaveLength(2);
    expect(cubit.captainBookingDetails).toMatchObject({ dailyProfit: 0 });
  });

  test('stays offline for a captain who was', async () => {
    const { cubit, done, secure } = await home();
    // A stored false is kept apart from a missing status. Realtime is connected for him all the
    // same; only the upload is left out.
    await secure.setDriverStatus(false);
    await cubit.initializeHomeScreen();
    expect([cubit.isOnline, done]).toEqual([false, ['realtime']]);
  });
});

describe('a service', () => {
  // Only an explicit false refuses. A reply without a status, here just a message, counts as
  // accepted, and a refusal without words gets a general message.
  test.each([
    [{ status: false, message: 'غير متاحة لمركبتك' }, 'غير متاحة لمركبتك'],
    [{ status: false }, 'service_switch_refused'],
    [{ message: 'OK' }, undefined],
  ])('switched with the answer %j', async (reply, refusal) => {
    const { cubit, kinds, put } = await home();
    await cubit.getCategories();
    put.mockResolvedValue(reply);
    await cubit.changeCategoryStatus(2, true);
    expect(put).toHaveBeenCalledWith('/status-service-captain', { category_id: 2, status: true });
    // The first service keeps its status, which arrived as 1 and is read as true. The second had
    // no `pivot`, so a refusal leaves it undefined and success has to create one.
    expect(cubit.categories.map(({ pivot }) => pivot?.status)).toEqual([true, refusal ? undefined : true]);
    if (refusal) {
      expect(cubit.state).toEqual({ kind: 'CategoryStatusChangeError', message: refusal, categoryId: 2 });
    } else expect(kinds.slice(-2)).toEqual(['CategoryStatusChanged', 'CategoriesLoaded']);
  });

  test('keeps its new status when an older list arrives', async () => {
    const { cubit, get } = await home();
    await cubit.getCategories();
    // The promise below puts its resolver here as soon as it is created. The empty function only
    // gives the variable a value until then.
    let answer: (reply: unknown) => void = () => undefined;
    get.mockReturnValueOnce(
      new Promise((resolve) => {
        answer = resolve;
      }),
    );
    const load = cubit.getCategories();
    // The switch takes a newer turn than the open load, so the old list is ignored when it comes.
    // Otherwise its status of 1 would turn the service on again.
    await cubit.changeCategoryStatus(1, false);
    answer(SERVICES);
    await load;
    expect(cubit.categories[0]?.pivot?.status).toBe(false);
  });
});

test('the last known place is shown until the phone finds one, and stays when it does not', async () => {
  const { cubit, kinds, positions, preferences } = await home();
  // Nothing is stored and no place was found before, so this failure has to be told.
  positions.current.mockRejectedValueOnce(new Error('no satellites'));
  await cubit.getCurrentLocation();
  expect(cubit.state).toEqual({ kind: 'LocationError', message: 'Failed to acquire location' });

  await cubit.getCurrentLocation();
  expect(cubit.currentLocation).toMatchObject(HERE);
  // The address may be stored after `getCurrentLocation` has returned, so the test waits for it;
  // the next call reads it back with the coordinates.
  await vi.waitFor(() => expect(preferences.getDriverAddress()).toBe('عبدون'));
  positions.current.mockRejectedValueOnce(new Error('no satellites'));
  await cubit.getCurrentLocation();
  expect(cubit.currentLocation).toEqual({ ...HERE, address: 'عبدون' });
  // The first two kinds are the loading and the error of the first attempt. From then on a place
  // is known, and a failure is silent.
  expect(kinds.slice(2)).not.toContain('LocationError');
});

test('a phone that has only two zeros to tell leads the car nowhere', async () => {
  const { cubit, positions, preferences } = await home();
  // Zero for both coordinates counts as no stored place, so the failed search ends in an error and
  // not in a position at 0, 0.
  await Promise.all([preferences.setDriverLatitude(0), preferences.setDriverLongitude(0)]);
  positions.current.mockRejectedValueOnce(new Error('no satellites'));
  await cubit.getCurrentLocation();
  expect(cubit.state).toEqual({ kind: 'LocationError', message: 'Failed to acquire location' });
});
