// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadPicture } from './notification-picture';

/**
 * The content is all zeros, since the loader looks only at the content type and the length. Its
 * limit is 1,000,000 bytes, so 900,000 pass and 1,100,000 don't.
 */
const picture = (size: number, type = 'image/png') =>
  new Response(new Uint8Array(size), { headers: { 'content-type': type } });

beforeEach(() => {
  // jsdom brings no `createObjectURL`; without this one the loader's catch would turn the good
  // picture into undefined too.
  URL.createObjectURL = () => 'blob:picture';
});
afterEach(() => {
  vi.unstubAllGlobals();
});

test.each([
  ['a picture', 'https://cdn.example/a.png', () => picture(900_000), 'blob:picture'],
  ['one that is too large', 'https://cdn.example/a.png', () => picture(1_100_000), undefined],
  ['a page in place of a picture', 'https://cdn.example/a.png', () => picture(10, 'text/html'), undefined],
  ['a lost connection', 'https://cdn.example/a.png', () => Promise.reject(new TypeError('offline')), undefined],
  ['an address without encryption', 'http://cdn.example/a.png', () => picture(10), undefined],
  ['no address at all', 'a.png', () => picture(10), undefined],
])('%s', async (_case, address, answer, expected) => {
  vi.stubGlobal('fetch', async () => answer());
  expect(await loadPicture(address)).toBe(expected);
});

test('a picture that never comes is given up', async () => {
  vi.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort());
  // The signal is aborted from the start, so nobody waits four seconds. This fetch has to check it
  // by itself: otherwise its promise would stay open and the test would hang.
  vi.stubGlobal('fetch', (_address: string, { signal }: RequestInit) => {
    signal?.throwIfAborted();
    return new Promise(() => undefined);
  });
  expect(await loadPicture('https://cdn.example/a.png')).toBeUndefined();
});
