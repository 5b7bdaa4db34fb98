// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { FakePositions } from './fake-positions';

const HOME = { latitude: 31.95, longitude: 35.91 };
/** About 1.1 and 11 metres north of it. */
const ONE_STEP = { ...HOME, latitude: 31.95001 };
const TEN_STEPS = { ...HOME, latitude: 31.9501 };

/**
 * A timer fires only after all waiting microtasks, in which both the fake phone and a joining
 * watcher get their first position.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

test('everyone shares one watch, hears moves beyond his own distance, and joins with the latest position', async () => {
  const positions = new FakePositions(HOME);
  const heard: string[] = [];
  const stopFine = positions.watch(({ latitude }) => heard.push(`fine ${latitude}`));
  const stopCoarse = positions.watch(({ latitude }) => heard.push(`coarse ${latitude}`), { distanceFilter: 5 });
  await settle();
  // 1.1 metres is within the coarse watcher's 5, so only the fine one hears it. The next move is
  // measured from the position last told to him, about 11 metres back, and is told.
  positions.move(ONE_STEP);
  positions.move(TEN_STEPS);
  expect(positions.device.watches.size).toBe(1);
  stopFine();
  positions.watch(({ latitude }) => heard.push(`late ${latitude}`));
  await settle();
  expect(heard).toEqual([
    'fine 31.95',
    'coarse 31.95',
    'fine 31.95001',
    'fine 31.9501',
    'coarse 31.9501',
    'late 31.9501',
  ]);
  stopCoarse();
  // The late watcher is still there, and the phone's watch closes only with the last one.
  expect(positions.device.watches.size).toBe(1);
});

// Null and NaN both mean that the phone can't tell, while 0 is a real speed and a real heading
// (north) and must be kept.
test.each([
  [
    { speed: 8.5, heading: 90 },
    { speed: 8.5, heading: 90 },
  ],
  [{ speed: null, heading: Number.NaN }, {}],
  [
    { speed: 0, heading: 0 },
    { speed: 0, heading: 0 },
  ],
])('a phone that reports %j is known to move like %j', async (motion, expected) => {
  const positions = new FakePositions();
  positions.move(HOME, motion);
  const { speed, heading } = await positions.current(1000);
  expect({ speed, heading }).toEqual({ speed: undefined, heading: undefined, ...expected });
});

test('a hidden app hears nothing, a question ends in time, and coming back tells the place at once', async () => {
  vi.useFakeTimers();
  const positions = new FakePositions(HOME);
  const heard = vi.fn();
  positions.watch(heard);
  await vi.advanceTimersByTimeAsync(1);
  positions.hide();
  positions.move(TEN_STEPS);
  // The expectation is attached before the clock moves, so the rejection finds a handler. The
  // device is hidden but the page's `visibilityState` is not, so `current` does ask and ends by
  // its own timer.
  const question = expect(positions.current(4000)).rejects.toMatchObject({ kind: 'timeout' });
  await vi.advanceTimersByTimeAsync(4000);
  await question;
  expect(heard).toHaveBeenCalledTimes(1);
  // Coming back replaces the watch, and the new one tells the place that the phone reached while
  // hidden.
  positions.show();
  await vi.advanceTimersByTimeAsync(1);
  expect(heard).toHaveBeenLastCalledWith(expect.objectContaining(TEN_STEPS));
  vi.useRealTimers();
});

test('a watch that was refused goes on once the captain has allowed it', async () => {
  const positions = new FakePositions(HOME);
  positions.device.state = 'denied';
  const heard = vi.fn();
  const onError = vi.fn();
  positions.watch(heard, { onError });
  await settle();
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ kind: 'denied' }));
  positions.device.state = 'granted';
  // The refusal closed the phone's watch but kept the watcher. Asking for the permission is what
  // opens a new watch for him here.
  expect(await positions.permission()).toBe('granted');
  await settle();
  expect(heard).toHaveBeenCalledTimes(1);
});

test('a hidden app need not wait to learn that it gets no position', async () => {
  vi.useRealTimers();
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  // Rejected before the phone is asked, so the 10 seconds never begin to run.
  await expect(new FakePositions(HOME).current(10_000)).rejects.toThrow('unavailable');
});
