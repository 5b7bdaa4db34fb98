// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadTile } from './tile-loader';

/**
 * One mock serves both tests; the reset after each test clears its calls and queued replies.
 */
const fetched = vi.fn<typeof fetch>();
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', fetched);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  fetched.mockReset();
});

const url = 'steady://https://tiles.test/1/2/3';

test('a square is asked for again until it arrives', async () => {
  fetched
    .mockRejectedValueOnce(new TypeError('no network'))
    .mockResolvedValueOnce(new Response('', { status: 503 }))
    .mockResolvedValueOnce(new Response('streets'));
  const square = loadTile({ url }, new AbortController());
  // Two failed tries cost two pauses of 4000 ms, so 10,000 ms reaches the third reply.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(new TextDecoder().decode((await square).data)).toBe('streets');
  expect(fetched.mock.calls.map(([address]) => address)).toEqual(Array(3).fill('https://tiles.test/1/2/3'));
});

test('a square that does not exist, or is no longer wanted, is given up', async () => {
  fetched.mockResolvedValueOnce(new Response('', { status: 404 }));
  await expect(loadTile({ url }, new AbortController())).rejects.toMatchObject({ status: 404 });

  // This answer repeats for every call, so only the abort can end the loop.
  fetched.mockRejectedValue(new TypeError('no network'));
  const wanted = new AbortController();
  const square = loadTile({ url }, wanted);
  // Attached before the abort, so the rejection finds a handler waiting.
  const given = expect(square).rejects.toThrow();
  // 100 ms falls inside the first 4000 ms pause.
  await vi.advanceTimersByTimeAsync(100);
  wanted.abort();
  await given;
  await vi.advanceTimersByTimeAsync(20_000);
  // One call for the 404 and one before the abort; 20,000 ms would have left time for more.
  expect(fetched).toHaveBeenCalledTimes(2);
});
