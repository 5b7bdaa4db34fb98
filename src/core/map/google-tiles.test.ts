// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GoogleTiles } from './google-tiles';

const HOUR = 3_600_000;
const fetched = vi.fn<(address: string, options?: RequestInit) => Promise<Response>>();

// The fake clock also drives `Date.now`, so the expiry made here and the check in `GoogleTiles`
// move together. The expiry is given in seconds and as text.
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', fetched);
  let made = 0;
  fetched.mockImplementation(async () =>
    Response.json({ session: `s${++made}`, expiry: `${(Date.now() + HOUR) / 1000}` }),
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  // Clears the counted calls too, on which `toHaveBeenCalledTimes` depends.
  fetched.mockReset();
});

/**
 * With traffic on there are two looks: source 0 is the ground and source 1 the overlay. `ask`
 * fills in a tile's numbers and drops the scheme, since `sign` expects the address to begin with
 * the host.
 */
function make() {
  const tiles = new GoogleTiles('KEY', 'https://tiles.test');
  const { sources } = tiles.style([], { language: 'ar', traffic: true });
  const addresses = Object.values(sources).map(({ tiles }) => tiles?.[0] ?? '');
  const ask = async (source = 0) =>
    tiles.sign((addresses[source] ?? '').replace('steady://', '').replace('{z}/{x}/{y}', '3/4/5'));
  return { tiles, ask };
}

test('all pictures of one look share a session, which is renewed before it ends', async () => {
  const { ask } = make();
  // The first two ask while the session is still being made and get the same promise; the third
  // has another look and so gets `s2`.
  const signed = await Promise.all([ask(), ask(), ask(1)]);
  expect(signed).toEqual([
    'https://tiles.test/v1/2dtiles/3/4/5?session=s1&key=KEY',
    'https://tiles.test/v1/2dtiles/3/4/5?session=s1&key=KEY',
    'https://tiles.test/v1/2dtiles/3/4/5?session=s2&key=KEY',
  ]);
  // A session counts as ended 60 seconds early, so 30 seconds before its expiry a new one is
  // begun.
  vi.advanceTimersByTime(HOUR - 30_000);
  expect(await ask()).toContain('session=s3&');
});

test('a refusal is not asked about again by every picture, but some seconds later', async () => {
  const { ask } = make();
  // Only the first request is refused, and it doesn't raise `made`, so the later success is `s1`.
  fetched.mockImplementationOnce(async () => Response.json({ error: { code: 403 } }, { status: 403 }));
  await expect(ask()).rejects.toThrow('403');
  await expect(ask()).rejects.toThrow('403');
  expect(fetched).toHaveBeenCalledTimes(1);
  // The pause is over at exactly 5000 milliseconds, as the check is a strict "less than".
  vi.advanceTimersByTime(5000);
  expect(await ask()).toContain('session=s1&');
});

test('other addresses pass unsigned, so the key goes nowhere else', () => {
  // The answer is a plain undefined, not a promise, and comes before a session is asked for.
  expect(make().tiles.sign('https://elsewhere.test/v1/2dtiles/1/2/3?look=0')).toBeUndefined();
});
