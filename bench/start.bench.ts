/*
 * Compares how soon the app and a nearly bare reference page paint when there is no network. Both
 * are served from the same place: before each opening, the page to be measured is put at '/' in
 * the app's own cache. The reference's assets must be fetched into that cache before the network
 * goes. The medians of both series are then divided, and 1.5 is the limit.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { expect } from '../e2e/app';
import { median } from './median';
import { filesAskedFor, openReference, test } from './phone';
import { report } from './table';

const BUILD = new URL('../node_modules/.bench/', import.meta.url);
const TIMES = 15;

/** Puts a page where the app's own one lies in the phone's copy, together with its files. */
const keepInCopy = (page: Page, html: string, files: readonly string[] = []): Promise<void> =>
  page.evaluate(
    async ({ html, files }) => {
      const name = (await caches.keys()).find((key) => key.startsWith('app-'));
      if (!name) throw new Error('The app has kept no copy');
      const copy = await caches.open(name);
      for (const file of files) await copy.put(file, await fetch(file));
      // Without this header a Response made from a string is plain text, and the browser would
      // show the markup instead of the page.
      await copy.put('/', new Response(html, { headers: { 'Content-Type': 'text/html; charset=utf-8' } }));
    },
    { html, files },
  );

/** Milliseconds from opening until there is more to see than a colour. */
async function firstPaint(page: Page): Promise<number> {
  await page.goto('/');
  const paint = () => page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0]?.startTime);
  // The paint may come after goto has returned, and until then there is no entry to read.
  await expect.poll(paint).toBeDefined();
  return (await paint()) ?? Number.NaN;
}

test('opening without a network', async ({ phone, context }) => {
  await phone.startSignedIn();
  const { page } = phone;
  await expect.poll(() => page.evaluate(async () => Boolean(await caches.match('/')))).toBe(true);
  const pages = {
    app: readFileSync(new URL('index.html', BUILD), 'utf8'),
    empty: readFileSync(new URL('bench/references/empty.html', BUILD), 'utf8'),
  };
  const asked = filesAskedFor(context);
  await openReference(await context.newPage(), 'empty');
  await keepInCopy(
    page,
    pages.empty,
    asked.filter((path) => path.startsWith('/assets/')),
  );
  await context.setOffline(true);
  const times: Record<keyof typeof pages, number[]> = { app: [], empty: [] };
  for (let time = 0; time < TIMES; time++) {
    // The order changes with each round, app first in round 0 and the reference first in round 1,
    // so that neither always gains from what the other has warmed up.
    for (const name of time % 2 === 0 ? (['app', 'empty'] as const) : (['empty', 'app'] as const)) {
      await keepInCopy(page, pages[name]);
      const opened = await context.newPage();
      times[name].push(await firstPaint(opened));
      await opened.close();
    }
  }
  const [app, empty] = [median(times.app), median(times.empty)];
  if (process.env.DEBUG) console.log(times);
  report({
    what: 'opening the installed app again without a network, to the first page painted',
    figure: `${app.toFixed(0)} ms`,
    reference: `an empty page with the same UI library: ${empty.toFixed(0)} ms`,
    value: app / empty,
    atMost: 1.5,
  });
});
