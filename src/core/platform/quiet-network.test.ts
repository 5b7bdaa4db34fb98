/*
 * Plays downloads at a steady pace to quietNetwork and measures how long it waits.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { quietNetwork } from './quiet-network';

afterEach(() => {
  vi.useRealTimers();
});

// A download every 1000 ms restarts the 3000 ms timer until the 60,000 ms limit ends the wait; at
// 4900 ms the timer has run out before the first download.
test.each([
  { what: 'streets that keep coming', every: 1000, wait: 60_000 },
  // The network delivers some of them a little earlier than 5 seconds after the last.
  { what: 'the positions of a captain who is online', every: 4900, wait: 3000 },
])('$what are waited for $wait ms', async ({ every, wait }) => {
  vi.useFakeTimers();
  vi.stubGlobal(
    'PerformanceObserver',
    class {
      constructor(private readonly onDownload: () => void) {}
      observe = () => void setInterval(this.onDownload, every);
      disconnect = () => undefined;
    },
  );
  const started = Date.now();
  const waited = quietNetwork().then(() => Date.now() - started);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await waited).toBe(wait);
});
