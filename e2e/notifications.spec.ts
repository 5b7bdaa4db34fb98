import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { Phone } from './phone';

declare global {
  interface Window {
    /** What the phone was asked to vibrate; 0 ends it. */
    vibrations: unknown[];
  }
}

const vibrations = (page: Page) => page.evaluate(() => window.vibrations.splice(0));

test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    window.vibrations = [];
    navigator.vibrate = (pattern) => Boolean(window.vibrations.push(pattern));
  }),
);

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
  expect(new Set(pulses)).toEqual(new Set([0, 500]));

  await phone.press();
  await expect.poll(() => vibrations(page)).toEqual([0]);
  await page.clock.runFor(3000);
  expect(await vibrations(page)).toEqual([]);
});

test('a captain who allows no notifications reads the message in the app', async ({ app, page }) => {
  await app.startSignedIn();
  const phone = await Phone.around(page, { allowsNotifications: false });
  await phone.push({ type: 'chat' }, { title: 'رامي', body: 'أنا عند الباب' });
  await expect(page.getByRole('status').filter({ hasText: 'أنا عند الباب' })).toBeVisible();
});
