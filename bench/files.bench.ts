/*
 * Weighs what a browser has to load, in compressed kilobytes, at two moments: when the sign-in
 * page becomes usable and when the home map gets its first streets. Both tests first walk through
 * the app to reach the wanted state, then drop the cached files and open a new page in the same
 * context, so the state stays while the files are fetched again. The paths seen are looked up in
 * the build folder and compressed there by `compressed`, so the result doesn't depend on how the
 * preview server sends them.
 */
import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import type { Page } from '@playwright/test';
import { expect } from '../e2e/app';
import { filesAskedFor, forgetFiles, openReference, test } from './phone';
import { report } from './table';

/**
 * The slash at the end matters: without it `new URL(file, BUILD)` would look beside `.bench`
 * instead of inside it.
 */
const BUILD = new URL('../node_modules/.bench/', import.meta.url);

/** Of a file as a server sends it; each counts once, however often it was asked for. */
function compressed(paths: Iterable<string>): number {
  const sizes = [...new Set(paths)].map((path) => {
    // The leading slash has to go, or the path would be resolved from the root of the disk. `/`
    // itself stands for `index.html`.
    const file = path === '/' ? 'index.html' : path.slice(1);
    return gzipSync(readFileSync(new URL(file, BUILD))).length;
  });
  return sizes.reduce((sum, size) => sum + size, 0) / 1024;
}

/** Notes when the sign-in page has been drawn with everything on it. */
function noteFirstUse(): void {
  new MutationObserver((_changes, observer) => {
    if (!document.querySelector('[data-entry="/signIn"] button')) return;
    observer.disconnect();
    requestAnimationFrame(() => setTimeout(() => performance.mark('usable')));
  }).observe(document, { childList: true, subtree: true });
}

const scriptsBeforeUse = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    // Without the mark every script counts, so the size can come out too large but not too small.
    const usable = performance.getEntriesByName('usable')[0]?.startTime ?? Number.POSITIVE_INFINITY;
    return performance
      .getEntriesByType('resource')
      .filter(({ name, startTime }) => startTime < usable && name.endsWith('.js'))
      .map(({ name }) => new URL(name).pathname);
  });

test('files before the sign-in page', async ({ phone, context }) => {
  await phone.start();
  await phone.skipOnboarding();
  await forgetFiles(phone.page);
  await phone.page.close();

  const page = await context.newPage();
  await page.addInitScript(noteFirstUse);
  await page.goto('/');
  await expect.poll(() => page.evaluate(() => performance.getEntriesByName('usable').length)).toBe(1);
  const size = compressed(await scriptsBeforeUse(page));
  report({
    what: 'JavaScript loaded before the sign-in page can be used, compressed',
    figure: `${size.toFixed(1)} KB`,
    value: size,
    atMost: 100,
    unit: 'KB',
  });
});

test('files up to the home map', async ({ phone, context, browser, baseURL }) => {
  await phone.reachHome();
  await forgetFiles(phone.page);
  await phone.page.close();

  const page = await context.newPage();
  // Listening starts before `goto`, as does the wait for the streets; requests sent earlier would
  // be missed.
  const asked = filesAskedFor(context);
  // With the first streets there the map is drawn.
  const streets = page.waitForResponse(/\/maps\/streets\//);
  await page.goto('/');
  await streets;
  const app = compressed(asked);
  if (process.env.DEBUG)
    console.log(
      [...new Set(asked)]
        .map((p) => `${compressed([p]).toFixed(1)} ${p}`)
        .sort((a, b) => parseFloat(b) - parseFloat(a))
        .join('\n'),
    );

  // A separate context keeps the library's requests out of `asked` and starts with an empty cache.
  // The reference's own HTML page is part of its size.
  const other = await browser.newContext({ baseURL });
  const askedByLibrary = filesAskedFor(other);
  await openReference(await other.newPage(), 'map-library');
  const library = compressed(askedByLibrary);
  await other.close();
  report({
    what: 'everything loaded up to the home map, compressed',
    figure: `${app.toFixed(0)} KB`,
    reference: `the map library alone: ${library.toFixed(0)} KB`,
    value: app / library,
    atMost: 1.5,
  });
});
