/*
 * Checks how push messages reach the captain as notifications, vibration, ringing or a message
 * inside the app. Before each test an init script replaces the browser's vibrate and wraps the
 * start of sounds, so that the page records both on its window. The tests sign in first, then wrap
 * the page in a Phone, which pushes messages and presses notifications through the service worker.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { Phone } from './phone';

declare global {
  interface Window {
    /** What the phone was asked to vibrate; 0 ends it. */
    vibrations: unknown[];
    /** How often an alert has begun to ring. */
    rings: number;
  }
}

/**
 * Reading empties the list, so each check sees what has come since the previous one.
 */
const vibrations = (page: Page) => page.evaluate(() => window.vibrations.splice(0));

test.beforeEach(async ({ app, page }) => {
  await app.withoutMap();
  // Runs in each new document ahead of the app's own scripts; a reload therefore starts both
  // records afresh.
  await page.addInitScript(() => {
    window.vibrations = [];
    window.rings = 0;
    const { start } = AudioBufferSourceNode.prototype;
    AudioBufferSourceNode.prototype.start = function (...when) {
      // A looping sound counts as ringing; one that plays once does not.
      if (this.loop) window.rings++;
      start.apply(this, when);
    };
    // push() returns the new length, at least 1, so the app is told true, as by a browser that
    // accepts the pattern.
    navigator.vibrate = (pattern) => Boolean(window.vibrations.push(pattern));
  });
});

test('the open app shows a push message, and rings for an order until its notification is tapped', async ({
  app,
  page,
}) => {
  await app.startSignedIn();
  const phone = await Phone.around(page);
  await phone.push({ type: 'chat' }, { title: 'رامي', body: 'أنا عند الباب' });
  await expect.poll(phone.notifications).toMatchObject([{ title: 'رامي', body: 'أنا عند الباب' }]);
  expect(await vibrations(page)).toEqual([[1000, 300, 1000]]);

  await phone.push({ type: 'car_wash', id: '12' });
  await expect.poll(phone.notifications).toHaveLength(2);
  await page.clock.runFor(3000);
  // The clock also runs by itself: once a second, and perhaps once more.
  const pulses = await vibrations(page);
  expect(pulses.length).toBeGreaterThanOrEqual(5);
  // Pulses of 500 ms and the 0 that ends a vibration are the two values allowed; the chat's
  // pattern was already read out above.
  expect(new Set(pulses)).toEqual(new Set([0, 500]));

  await phone.press();
  // The last pulse may come just before.
  await expect.poll(async () => (await vibrations(page)).at(-1)).toBe(0);
  await page.clock.runFor(3000);
  expect(await vibrations(page)).toEqual([]);
});

test('a captain who allows no notifications reads the message in the app', async ({ app, page }) => {
  await app.startSignedIn();
  const phone = await Phone.around(page, { allowsNotifications: false });
  await phone.push({ type: 'chat' }, { title: 'رامي', body: 'أنا عند الباب' });
  await expect(page.getByRole('status').filter({ hasText: 'أنا عند الباب' })).toBeVisible();
});

test('a ride that comes over the realtime connection and by push rings once, and is asked about once', async ({
  app,
  page,
  sandbox,
}) => {
  await app.startSignedIn();
  const ride = await sandbox.offerRide();
  const phone = await Phone.around(page);
  const announce = () => phone.push({ type: 'new_order', order_id: String(ride.id) });
  await app.see('requestDetails');
  await announce();
  await expect.poll(phone.notifications).toHaveLength(1);
  await expect.poll(() => page.evaluate(() => window.rings)).toBe(1);

  await app.button('reject').click();
  await expect(app.entry('orderRequest')).toHaveCount(0);
  await announce();
  // Sent behind the repeated order as a marker: waiting for its notification gives the repeat time
  // to reopen the request or ring again.
  await phone.push({ type: 'chat' }, { title: 'رامي', body: 'أنا عند الباب' });
  await expect.poll(phone.notifications).toHaveLength(2);
  await expect(app.entry('orderRequest')).toHaveCount(0);
  expect(await page.evaluate(() => window.rings)).toBe(1);
});

test('what is declined on the notification of the hidden app is declined in the app, too', async ({
  app,
  page,
  sandbox,
}) => {
  await app.startSignedIn();
  const ride = await sandbox.offerRide();
  const phone = await Phone.around(page);
  // Changes what the worker sees, not the page, which stays open and can still be checked.
  await phone.hideApp();
  await app.see('requestDetails');
  await phone.push({ type: 'new_order', order_id: String(ride.id) });
  await expect.poll(phone.notifications).toMatchObject([{ tag: 'incoming-order' }]);
  await phone.press('rejected');
  await expect(app.entry('orderRequest')).toHaveCount(0);
  // Exactly one entry: the decline must reach the backend, and not twice.
  await expect.poll(async () => (await sandbox.ride(ride.id)).declined).toEqual([881]);
  expect(await phone.notifications()).toEqual([]);
});
