/*
 * Runs the real navigation cubit, layout cubit and stores against an in-memory backend, with fake
 * time and positions fed by hand. A test builds an app, opens the order, drives with `at`, calls
 * the captain's steps or `heard`, then looks at the trip, at what the backend received and at the
 * saved order. Preferences and backend outlive a single app, so suspending one cubit and building
 * another plays a restart. Steps must come in the ride's order, since the cubit answers false to
 * one that does not fit the trip's stage.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { Json } from '../../../../core/format/json';
import { ServerFailure } from '../../../../core/network/failures';
import { TransportError } from '../../../../core/network/transport-error';
import { OrderPersistenceManager } from '../../../../core/order/order-persistence-manager';
import { orderFromJson } from '../../../../core/order/order-request';
import { Logger } from '../../../../core/platform/logger';
import { steadyClock } from '../../../../core/platform/steady-clock';
import { AppPreferences } from '../../../../core/storage/app-preferences';
import { clearStore } from '../../../../core/storage/kv';
import type { OrderRequestRemoteDataSource, RideUpdate } from '../../data/order-request-remote-data-source';
import { TripStore } from '../../data/trip-store';
import { targetOf } from '../../domain/trip';
import { chargedMinutes } from '../../domain/trip-clocks';
import { LayoutCubit } from './layout-cubit';
import { OrderNavigationCubit, type TripPosition } from './order-navigation-cubit';

const AMMAN = { latitude: 31.95, longitude: 35.91 };
/** About 1 km. */
const KM = 0.008993;

/**
 * The pickup is the point that `at` measures from, so `at(2)` is 2 km from the client. The fares
 * expected below follow from this tariff: the start price covers the first 2 km, so 4 km cost 1 +
 * (4 - 2) × 0.5 = 2.
 */
const order = orderFromJson({
  id: '77',
  pickup_latitude: AMMAN.latitude,
  pickup_longitude: AMMAN.longitude,
  destination_latitude: 32,
  destination_longitude: 35.95,
  estimated_price: 3.2,
  additional_info: { start_price: 1, start_price_of_kilo: 0.5, delay_price: 0.1 },
});
const lost = new TransportError('connectionError', { method: 'PUT', path: '', headers: {} });

/** A backend that keeps the ride's status, with what goes wrong on the way to it. */
class Backend {
  /**
   * What the backend believes. Undefined makes `getOrderStatus` answer nothing, as when the
   * booking can't be fetched.
   */
  status: string | undefined = 'confirmed';
  /**
   * Holds just the updates that reached the backend, so its length shows whether a step was sent
   * twice.
   */
  sent: RideUpdate[] = [];
  paid = 0;
  /**
   * Extra fields that go into the booking as well as into the reply to a ride update.
   */
  reply: Json = {};
  /**
   * 'lostBefore' and 'refused' leave the ride unchanged. 'lostAfter' changes it and loses the
   * answer, but the booking can still be asked for; 'cutOff' changes it and blocks that question
   * too.
   */
  trouble?: 'lostBefore' | 'lostAfter' | 'refused' | 'cutOff';

  remote = {
    getOrderStatus: async () =>
      this.status === undefined || this.trouble === 'cutOff' ? undefined : { statusBook: this.status, ...this.reply },
    updateRideStatus: async (_id: string, update: RideUpdate) => {
      if (this.trouble === 'lostBefore') throw lost;
      if (this.trouble === 'refused') throw new ServerFailure('Not now');
      // Recorded before the error for 'lostAfter' and 'cutOff' is thrown: the ride has moved on
      // although the phone sees a failure.
      this.sent.push(update);
      this.status = update.status;
      if (this.trouble === 'lostAfter' || this.trouble === 'cutOff') throw lost;
      return { status: true, data: this.reply };
    },
    // Each kind of trouble fails a payment here without recording it, and the status stays as it
    // was. A test that wants the ride paid after a lost answer must set the status itself.
    paidOrderRequest: async () => {
      if (this.trouble) throw new ServerFailure('No money');
      this.paid++;
    },
  } as unknown as OrderRequestRemoteDataSource;
}

let preferences: AppPreferences;
let backend: Backend;
/**
 * Leads to the position listener of the app that was opened last, and does nothing while no trip
 * is watched.
 */
let move: (position: TripPosition) => void = () => undefined;

/**
 * A second call stands for a restart: new cubits on the same preferences and backend. Suspend the
 * old cubit before opening the new one, because its stop function resets `move` whichever listener
 * is set by then.
 */
function app() {
  const logger = new Logger();
  const orders = new OrderPersistenceManager(preferences, logger);
  const layout = new LayoutCubit(backend.remote, preferences);
  const surroundings = {
    watchPositions: (listener: typeof move) => {
      move = listener;
      return () => {
        move = () => undefined;
      };
    },
    joinTripChannel: vi.fn(),
    leaveTripChannel: vi.fn(),
  };
  const cubit = new OrderNavigationCubit(layout, new TripStore(preferences), orders, surroundings, logger);
  return { cubit, layout, orders };
}

/**
 * The default speed keeps the car from counting as standing; pass 0 to let it stand. Passing
 * undefined gives 10 again, so a phone that tells no speed has to be played through `move`
 * directly.
 */
const at = (kilometres: number, speed = 10) =>
  move({ point: { ...AMMAN, latitude: AMMAN.latitude + kilometres * KM }, speed });

/**
 * Leaves the trip in stage 'driving' with the car at kilometre 0, so a later `at(4)` means 4 km
 * driven.
 */
async function driving() {
  const started = app();
  await started.cubit.open(order);
  at(0);
  await started.cubit.driverArrived();
  await started.cubit.startTrip();
  return started;
}

beforeEach(async () => {
  // Only these clocks and timers are faked. Time stands still until a test advances it, which
  // makes waiting minutes and the ten-second retry exact.
  vi.useFakeTimers({ toFake: ['Date', 'performance', 'setTimeout', 'clearTimeout'], now: new Date(2026, 0, 15, 8) });
  await clearStore('prefs');
  preferences = new AppPreferences(new Logger());
  await preferences.init();
  await preferences.setData('userId', 880);
  backend = new Backend();
});
afterEach(() => vi.useRealTimers());

test('a ride from the client to the payment', async () => {
  const { cubit, orders } = app();
  await orders.saveOrder(order, 'accepted');
  await cubit.open(order);
  // 2 km is outside the client's zone and 690 m is inside it.
  at(2);
  expect(cubit.trip).toMatchObject({ stage: 'toClient', isInClientZone: false });
  at(0.69);
  expect(cubit.trip?.isInClientZone).toBe(true);
  expect(await cubit.driverArrived()).toBe(true);
  vi.advanceTimersByTime(125_000); // two full minutes of waiting
  expect(await cubit.startTrip()).toBe(true);
  // The ride began at 0.69, so ending at 5.69 makes 5 km.
  at(3.69);
  at(5.69);
  expect(cubit.trip?.kilometres).toBeCloseTo(5, 1);
  expect(await cubit.endTrip()).toBe(true);
  // 1 + (5 - 2) × 0.5 + 2 × 0.1
  expect(backend.sent.at(-1)).toMatchObject({ status: 'finished', amount: 2.7, newAmount: '2.70', startsTrip: false });
  // Ending the ride does not forget the order; that happens once it is paid, which the check after
  // `pay` shows.
  expect(orders.getSavedOrder()).toBeDefined();
  // No way back to the client is looked for.
  expect(cubit.trip && targetOf(cubit.trip)).toMatchObject({ latitude: 32 });
  // Moves the trip from 'summary' to 'payUp', the one stage in which `pay` does anything.
  cubit.confirmSummary();
  expect(await cubit.pay()).toBe(true);
  expect(cubit.trip?.stage).toBe('rating');
  expect(orders.getSavedOrder()).toBeUndefined();
  cubit.finish();
  expect(cubit.state.kind).toBe('TripFinished');
  expect(backend.sent.map(({ status }) => status)).toEqual(['driver_arrived', 'start_trip', 'finished']);
});

test('the backend is not asked about an end that the captain has just reported', async () => {
  const { cubit } = await driving();
  // Spied on after the ride was opened, so the question that `open` asks is not counted.
  const ask = vi.spyOn(backend.remote, 'getOrderStatus');
  // Not awaited on purpose. The cubit sets the task and the sent step before its first wait, so
  // the event below already finds them and is recognised as the captain's own.
  const ending = cubit.endTrip();
  await cubit.heard('finished');
  await ending;
  // By now the trip is in its summary and no longer on the road, so the repeated event raises no
  // question.
  await cubit.heard('finished');
  cubit.confirmSummary();
  const paying = cubit.pay();
  // While the task is 'paying' the event is left alone, and the answer to `pay` itself moves the
  // trip to 'rating'.
  await cubit.heard('paid');
  await paying;
  expect(cubit.trip?.stage).toBe('rating');
  expect(ask).not.toHaveBeenCalled();
});

test('nor about a cancellation of his own', async () => {
  const { cubit } = app();
  await cubit.open(order);
  const ask = vi.spyOn(backend.remote, 'getOrderStatus');
  const cancelling = cubit.cancelTrip();
  // Without the check for a step being taken, this event would make the cubit ask the backend.
  await cubit.heard('cancelled');
  await cancelling;
  expect(cubit.state.kind).toBe('TripCancelled');
  expect(ask).not.toHaveBeenCalled();
});

test('a payment whose answer gets lost is found with the backend', async () => {
  const { cubit } = await driving();
  await cubit.endTrip();
  cubit.confirmSummary();
  backend.trouble = 'lostAfter';
  const paying = cubit.pay();
  // Set by hand, because the fake payment throws before it records anything.
  backend.status = 'paid';
  await cubit.heard('paid');
  await paying;
  // The event was passed over during the payment. It is the question asked after the failed `pay`
  // that finds the ride paid, and `pay` does not wait for it.
  await vi.waitFor(() => expect(cubit.trip?.stage).toBe('rating'));
});

describe('a restart', () => {
  test('finds the trip with its clocks, fees and kilometres, and adds the way driven meanwhile', async () => {
    const first = await driving();
    // These positions come within five seconds of the last save, so they are emitted but not
    // stored. The stored place is still kilometre 0, and the straight line from there to kilometre
    // 3 gives the 3 km expected below.
    at(1);
    at(1, 0);
    vi.advanceTimersByTime(9000);
    first.cubit.suspend();
    vi.advanceTimersByTime(600_000);

    const { cubit } = app();
    await cubit.open(order);
    at(3);
    // 9 s before the suspension and 600 s after it make 609 s since the start.
    expect(cubit.trip).toMatchObject({ stage: 'driving', clocks: { startedAt: steadyClock.now() - 609_000 } });
    expect(cubit.trip?.kilometres).toBeCloseTo(3, 1);
  });

  test('between the end and the payment leads back to the payment, with the amount that was sent', async () => {
    const first = await driving();
    await first.cubit.endTrip();
    first.cubit.suspend();
    // With no answer from the backend, stage and amount can come only from the store. The amount
    // is the bare start price, as no distance was driven.
    backend.status = undefined; // the network is dead as well
    const { cubit } = app();
    await cubit.open(order);
    expect(cubit.trip).toMatchObject({ stage: 'payUp', finalAmount: 1 });
  });

  test('of another booking starts from nothing', async () => {
    const first = await driving();
    at(4);
    first.cubit.suspend();
    const { cubit } = app();
    // The backend still says 'start_trip' from the first ride; left so, the new trip would follow
    // it into driving.
    backend.status = 'confirmed';
    await cubit.open({ ...order, id: '78' });
    expect(cubit.trip).toMatchObject({ stage: 'toClient', kilometres: 0, clocks: { standingMinutes: 0 } });
  });
});

describe('a step', () => {
  test('tapped twice is sent once', async () => {
    const { cubit } = app();
    await cubit.open(order);
    // The first call sets the task before it waits, so the second finds it and returns false
    // without sending.
    expect(await Promise.all([cubit.driverArrived(), cubit.driverArrived()])).toEqual([true, false]);
    expect(backend.sent).toHaveLength(1);
  });

  test('whose answer got lost counts, and is not sent again', async () => {
    const { cubit } = app();
    await cubit.open(order);
    backend.trouble = 'lostAfter';
    expect(await cubit.driverArrived()).toBe(true);
    // The request threw, yet the step counts, since the backend already had the new status.
    expect(backend.sent).toHaveLength(1);
  });

  test('that ends the ride is heard of meanwhile, and still leads to the summary', async () => {
    const { cubit } = await driving();
    backend.trouble = 'lostAfter';
    const ending = cubit.endTrip();
    void cubit.heard('finished');
    expect(await ending).toBe(true);
    // Long enough for a retry to run, had one been left behind. An end that the phone did not send
    // would lead to 'payUp' and skip the summary.
    await vi.advanceTimersByTimeAsync(10_000);
    expect(cubit.trip?.stage).toBe('summary');
  });

  describe.each([
    ['after a restart', true],
    ['when the network is back', false],
  ])('that was taken before the network died is known %s', (_when, isRestarted) => {
    // Lets two minutes pass with the network dead, then restores it. The cubit learns the outcome
    // either from its next retry within ten seconds or, after a restart, from the question that
    // `open` asks.
    const goOn = async (cubit: OrderNavigationCubit) => {
      await vi.advanceTimersByTimeAsync(125_000);
      backend.trouble = undefined;
      if (!isRestarted) {
        await vi.advanceTimersByTimeAsync(10_000);
        return cubit;
      }
      cubit.suspend();
      const restarted = app();
      await restarted.cubit.open(order);
      return restarted.cubit;
    };

    test('the client pays from the arrival on', async () => {
      const { cubit } = app();
      await cubit.open(order);
      backend.trouble = 'cutOff';
      expect(await cubit.driverArrived()).toBe(false);
      const { trip } = await goOn(cubit);
      expect(trip?.stage).toBe('waiting');
      // Waiting counts from the moment of the tap, which was kept with the sent step. That is 125
      // s after the restart and 135 s with the retry, two full minutes either way.
      expect(trip && chargedMinutes(trip.clocks, steadyClock.now())).toBe(2);
    });

    test('the end keeps the amount that was sent', async () => {
      const { cubit } = await driving();
      at(4);
      backend.trouble = 'cutOff';
      expect(await cubit.endTrip()).toBe(false);
      // The unconfirmed trip is still 'driving' and goes on measuring. 9 km would cost 4.5, but
      // the amount sent at 4 km, 1 + 2 × 0.5 = 2, is the one that stands.
      at(9);
      expect((await goOn(cubit)).trip).toMatchObject({ stage: 'summary', finalAmount: 2 });
      expect(backend.sent.filter(({ status }) => status === 'finished')).toHaveLength(1);
    });

    test("the captain's own cancellation is not the client's", async () => {
      const { cubit } = app();
      await cubit.open(order);
      backend.trouble = 'cutOff';
      expect(await cubit.cancelTrip()).toBe(false);
      // The sent step is kept while it is unanswered, also in the store. It tells the captain's
      // cancellation from the client's when the backend reports 'cancelled'.
      expect((await goOn(cubit)).state.kind).toBe('TripCancelled');
    });
  });

  test('that the backend never got can be taken again; nothing is claimed', async () => {
    const { cubit, layout } = await driving();
    at(3);
    backend.trouble = 'lostBefore';
    expect(await cubit.endTrip()).toBe(false);
    expect(layout.state.kind).toBe('RideUpdateError');
    expect(cubit.trip).toMatchObject({ stage: 'driving', task: undefined });
    at(4); // it goes on counting
    backend.trouble = undefined;
    expect(await cubit.endTrip()).toBe(true);
    // The failed attempt froze nothing: the fare is worked out anew at 4 km, 1 + 2 × 0.5 = 2.
    expect(backend.sent.at(-1)?.amount).toBe(2);
  });

  test('refused because the client has cancelled ends the trip', async () => {
    const { cubit } = app();
    await cubit.open(order);
    backend.trouble = 'refused';
    backend.status = 'cancelled';
    expect(await cubit.driverArrived()).toBe(false);
    // The refused step returns before the cubit has asked the backend for the reason, hence the
    // wait.
    await vi.waitFor(() => expect(cubit.state.kind).toBe('TripCancelledByClient'));
  });
});

describe('an event', () => {
  // Each row gives the event, the backend's status, and the state and stage that result. Where the
  // two disagree about an ending, the backend wins. An event that lies behind the trip, such as
  // 'driver_arrived' while driving, changes nothing. The stage is undefined once the trip is over.
  test.each([
    ['cancelled', 'start_trip', 'TripRunning', 'driving'],
    ['Cancel after trip', 'cancel after trip', 'TripCancelledByClient', undefined],
    ['paid', 'start_trip', 'TripRunning', 'driving'],
    ['paid', 'paid', 'TripRunning', 'rating'],
    ['driver_arrived', 'start_trip', 'TripRunning', 'driving'],
    ['finished', 'finished', 'TripRunning', 'payUp'],
  ])('"%s" while the backend says "%s": %s, %s', async (event, status, kind, stage) => {
    const { cubit } = await driving();
    backend.status = status;
    await cubit.heard(event);
    expect(cubit.state.kind).toBe(kind);
    expect(cubit.trip?.stage).toBe(stage);
  });

  test('that the backend could not confirm is asked for again', async () => {
    const { cubit } = await driving();
    backend.status = undefined;
    await cubit.heard('cancelled', 'changed my mind');
    expect(cubit.trip?.stage).toBe('driving');
    backend.status = 'cancelled';
    // The retry comes after ten seconds and carries the reason from the event along, as the
    // booking holds none.
    await vi.advanceTimersByTimeAsync(10_000);
    expect(cubit.state).toEqual({ kind: 'TripCancelledByClient', reason: 'changed my mind' });
  });
});

test.each([
  ['gets on', 0.1, 0],
  ['stands', 0, 2],
])('a car that %s is known by its way where the phone tells no speed', async (_case, step, standingMinutes) => {
  const { cubit } = await driving();
  // Fifteen fixes, nine seconds apart, span 126 s from first to last: two full minutes for the
  // standing car. The moving one covers 100 m between fixes, about 11 m/s.
  for (let fix = 0; fix <= 14; fix++) {
    move({ point: { ...AMMAN, latitude: AMMAN.latitude + fix * step * KM } });
    vi.advanceTimersByTime(9000);
  }
  expect(cubit.trip?.clocks.standingMinutes).toBe(standingMinutes);
});

test('the tariff comes with the first reply when the booking could not be asked', async () => {
  const { cubit } = app();
  // `open` gets no booking and the order brings no tariff, so the price must come from the reply
  // to `driverArrived`: 1.5 + (4 - 2) × 0.5 = 2.5.
  backend.status = undefined;
  backend.reply = { category: { start_price: 1.5, start_price_of_kilo: 0.5 } };
  await cubit.open({ ...order, additionalInfo: undefined });
  at(0);
  await cubit.driverArrived();
  await cubit.startTrip();
  at(4);
  await cubit.endTrip();
  expect(backend.sent.at(-1)?.amount).toBe(2.5);
});

test('a payment that fails leaves the ride to be paid', async () => {
  const { cubit, orders } = await driving();
  await orders.saveOrder(order, 'accepted');
  await cubit.endTrip();
  cubit.confirmSummary();
  // Set after the end has been reported, because it would refuse that step as well.
  backend.trouble = 'refused';
  expect(await cubit.pay()).toBe(false);
  expect(cubit.trip).toMatchObject({ stage: 'payUp', task: undefined });
  expect(orders.getSavedOrder()).toBeDefined();
});

// The reason sent depends on the distance to the client. Before the ride starts the amount is the
// order's estimated price, 3.2, and not a fare by kilometres.
test.each([
  [0, 'cancelled', 2, 3.2],
  [5, 'cancelled', 1, 3.2],
])('cancelling %s km from the client sends "%s" with reason %s', async (distance, status, cancelReason, amount) => {
  const { cubit } = app();
  await cubit.open(order);
  at(distance);
  expect(await cubit.cancelTrip()).toBe(true);
  expect(backend.sent.at(-1)).toMatchObject({ status, cancelReason, amount });
  expect(cubit.state.kind).toBe('TripCancelled');
});
