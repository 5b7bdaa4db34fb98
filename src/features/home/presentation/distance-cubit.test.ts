/*
 * Drives the distance cubit on a fake clock against backend calls that stay open until the test
 * answers them. Each test builds its own cubit through `distance()`, lets time run with `pass`,
 * and settles a load or a save at a chosen moment, so that steps, saves, loads and the end of a
 * session can overlap in an exact order. The use cases and the session are the real ones; only the
 * repository beneath them is replaced.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { failed, success } from '../../../core/network/result';
import { Logger } from '../../../core/platform/logger';
import { Session } from '../../../core/session/session';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { AppSecureStorage } from '../../../core/storage/app-secure-storage';
import type { RangeKm } from '../domain/home-entities';
import type { HomeRepository, HomeResult } from '../domain/home-repository';
import { GetCaptainDistanceUseCase, StoreCaptainDistanceUseCase } from '../domain/home-use-cases';
import { DistanceCubit } from './distance-cubit';

const range = (rangeKm: number) =>
  success<RangeKm>({ id: 1, captainId: 81, isActive: true, rangeKm, createdAt: '', updatedAt: '' });

/** A call that is answered by hand. */
function byHand() {
  // Answers go out in the order of the calls: the oldest open call gets the next one, and an
  // answer with no call waiting does nothing.
  const answers: ((result: Awaited<HomeResult<RangeKm | undefined>>) => void)[] = [];
  const call = vi.fn(
    (_rangeKm?: number): HomeResult<RangeKm | undefined> => new Promise((answer) => answers.push(answer)),
  );
  return { call, answer: (result: Awaited<HomeResult<RangeKm | undefined>>) => answers.shift()?.(result) };
}

/**
 * Load and save each have a queue of their own, so one can be answered while the other stays open.
 * `saved()` lists the distances sent so far, in order, answered or not.
 */
function distance() {
  const logger = new Logger();
  const session = new Session(new AppPreferences(logger), new AppSecureStorage(logger), logger);
  const load = byHand();
  const save = byHand();
  const repository = { getCaptainDistance: load.call, storeCaptainDistance: save.call } as unknown as HomeRepository;
  const cubit = new DistanceCubit(
    new GetCaptainDistanceUseCase(repository),
    new StoreCaptainDistanceUseCase(repository),
    session,
  );
  return { cubit, load, save, session, saved: () => save.call.mock.calls.map(([rangeKm]) => rangeKm) };
}

/**
 * The async form also lets promise callbacks run, so `pass(0)` is enough for the cubit to take in
 * an answer just given.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
});
afterEach(() => {
  vi.useRealTimers();
});

test('twenty taps make one save, a second after the last', async () => {
  const { cubit, saved } = distance();
  // The taps spread over 18 seconds, but each one restarts the one-second delay after only 0.9, so
  // nothing is sent until the last 0.1 has passed. Twenty steps of 0.5 lead from 10 to 20.
  for (let tap = 0; tap < 20; tap++) {
    cubit.incrementDistance();
    await pass(0.9);
  }
  expect(saved()).toEqual([]);
  await pass(0.1);
  expect([cubit.state.distance, saved()]).toEqual([20, [20]]);
});

// The limit is compared with the distance before the step: 99.8 is below 100 and goes on to 100.3,
// while exactly 100 and exactly 0.5 stay where they are.
test.each([
  [100, 100, 99.5],
  [99.8, 100.3, 99.3],
  [0.5, 1, 0.5],
  [7.3, 7.8, 6.8],
])('from %s km a step leads to %s and %s', async (start, up, down) => {
  const step = async (take: (cubit: DistanceCubit) => void) => {
    const { cubit, load } = distance();
    const loading = cubit.loadDistance();
    load.answer(range(start));
    await loading;
    take(cubit);
    return cubit.state.distance;
  };
  expect(await step((cubit) => cubit.incrementDistance())).toBe(up);
  expect(await step((cubit) => cubit.decrementDistance())).toBe(down);
});

test('a distance that could not be loaded is asked for again before the captain changes it, and only then', async () => {
  const { cubit, load } = distance();
  const first = cubit.loadDistance();
  // The first load is still open, so this one asks for nothing.
  await cubit.ensureDistance();
  load.answer(failed({ kind: 'NetworkFailure' }));
  await first;
  const second = cubit.ensureDistance();
  load.answer(range(5));
  await second;
  // The distance is known by now, which leaves the count at two calls: the failed one and its
  // repeat.
  await cubit.ensureDistance();
  expect([cubit.state.distance, load.call.mock.calls.length]).toEqual([5, 2]);
});

test('a load gives way to a step before it, during it, and to a save', async () => {
  const { cubit, load, save } = distance();
  const loads = [cubit.loadDistance()];
  // The step raises the change count while the load is open, so the 5 that arrives is taken as old
  // and 10.5 stays.
  cubit.incrementDistance();
  load.answer(range(5));
  await loads[0];
  expect(cubit.state.distance).toBe(10.5);

  // This load starts while the step still waits for its save, and the save ends before the answer
  // comes. Either of the two is enough to drop the 5.
  loads.push(cubit.loadDistance());
  await pass(1);
  save.answer(range(10.5));
  await pass(0);
  load.answer(range(5));
  await loads[1];
  expect(cubit.state).toEqual({ distance: 10.5, isLoading: false, isUpdating: false });

  // Nothing is unsaved and nothing changes on the way, so the backend's 6 is accepted.
  loads.push(cubit.loadDistance());
  load.answer(range(6));
  await loads[2];
  expect(cubit.state.distance).toBe(6);
});

test('saves go one after the other, and the last distance wins', async () => {
  const { cubit, save, saved } = distance();
  cubit.incrementDistance();
  await pass(1);
  // Its delay runs out while the first save is still open, so no second call is made. Once the
  // first save ends, the cubit sees 11 instead of the 10.5 it sent and saves again.
  cubit.incrementDistance();
  await pass(5);
  expect(saved()).toEqual([10.5]);
  save.answer(failed({ kind: 'NetworkFailure' }));
  await pass(0);
  expect(saved()).toEqual([10.5, 11]);
  // The distance sent is still the one shown, so this failure is not repeated and its message
  // stays until the next step clears it.
  save.answer(failed({ kind: 'NetworkFailure' }));
  await pass(0);
  expect(cubit.state).toMatchObject({ distance: 11, isUpdating: false, error: 'network_failure' });
  cubit.incrementDistance();
  expect(cubit.state.error).toBeUndefined();
});

test("a captain's unsaved step ends with his session", async () => {
  const { cubit, session, load, saved } = distance();
  const loading = cubit.loadDistance();
  cubit.incrementDistance();
  // This cancels the waiting save, returns the state to 10 and makes the open load belong to a
  // past shift, so its 40 is dropped.
  await session.end();
  load.answer(range(40));
  await loading;
  await pass(5);
  expect([cubit.state.distance, saved()]).toEqual([10, []]);
});
