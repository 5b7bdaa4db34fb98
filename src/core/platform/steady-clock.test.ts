// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SteadyClock } from './steady-clock';

const HOUR = 3_600_000;
let hidden = false;

const show = (isShown: boolean) => {
  hidden = !isShown;
  document.dispatchEvent(new Event('visibilitychange'));
};

beforeEach(() => {
  // Only these two are faked: advanceTimersByTime moves both clocks, setSystemTime only Date, as
  // when someone sets the phone's clock.
  vi.useFakeTimers({ toFake: ['Date', 'performance'] });
  vi.spyOn(document, 'hidden', 'get').mockImplementation(() => hidden);
  show(true);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

// An hour ahead in the open app exceeds DRIFT, so lead becomes -3,600,000 and 120,000 ms are
// counted; after hiding, the same hour counts as sleep and gives 3,720,000.
test.each([
  { what: 'set ahead', by: HOUR, isHidden: false, counted: 0 },
  { what: 'set back', by: -HOUR, isHidden: false, counted: 0 },
  { what: 'gone on while the phone slept', by: HOUR, isHidden: true, counted: HOUR },
  { what: 'set back while the app was hidden', by: -HOUR, isHidden: true, counted: 0 },
])('a clock that was $what counts $counted', ({ by, isHidden, counted }) => {
  const clock = new SteadyClock();
  clock.start();
  const start = clock.now();
  vi.advanceTimersByTime(90_000);
  if (isHidden) show(false);
  vi.setSystemTime(Date.now() + by);
  // look runs before mayHaveSlept is cleared, so the jump is still judged as one of a hidden app.
  if (isHidden) show(true);
  vi.advanceTimersByTime(30_000);
  expect(clock.now() - start).toBe(120_000 + counted);
  // What is kept by the phone's clock reads the same after a restart.
  const kept = clock.toPhone(start);
  expect(Date.now() - kept).toBe(120_000 + counted);
  expect(clock.fromPhone(kept)).toBe(start);
});
