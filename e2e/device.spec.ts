/*
 * Tests what the service worker does for the captain without the app's page: showing pushed
 * orders, keeping an accepted one for the next opening, and starting without a network. Most tests
 * sign in, set him online or offline and close the page, then push messages and press
 * notifications through Phone. What the worker has kept is read back by a message from a reopened
 * page.
 */
import type { Page } from '@playwright/test';
import { type App, expect, test } from './app';
import { Phone } from './phone';

const ORDER = {
  order_id: '77',
  type: 'new_order',
  client_name: 'ليان',
  client_phone: '0791234567',
  pickup_address: 'الدوار السابع',
  destination_address: 'الجامعة الأردنية',
  pickup_lat: '31.95',
  estimated_price: '3.5',
};

/** Asks the device side as the app does. */
const ask = (page: Page, channel: string, method: string, args: object = {}) =>
  page.evaluate(
    async (call) => {
      // There is an active worker to post to only once ready has resolved.
      const worker = (await navigator.serviceWorker.ready).active;
      // The worker gets port2 and answers through it, so each call hears only its own reply. If no
      // answer comes, the promise stays open until the test times out.
      const { port1, port2 } = new MessageChannel();
      const reply = new Promise((resolve) => {
        port1.onmessage = ({ data }) => resolve(data);
      });
      worker?.postMessage(call, [port2]);
      return reply as Promise<{ ok: boolean; value: Record<string, unknown> | null }>;
    },
    { channel, method, args },
  );

/** The copy for a start without network is the last thing that the device side does when it starts. */
const deviceIsReady = (page: Page) =>
  expect.poll(() => page.evaluate(async () => Boolean(await caches.match('/')))).toBe(true);

/** A captain signs in, goes online or offline, and closes the app. */
async function phoneWithClosedApp(app: App, isOnline: boolean): Promise<Phone> {
  const { page } = app;
  await app.startSignedIn();
  const phone = await Phone.around(page);
  await deviceIsReady(page);
  // This needs the open page, since ask runs inside it; only then can the page be closed.
  await ask(page, 'incoming_order_channel', 'setDriverOnline', { isOnline });
  await page.close();
  return phone;
}

const pendingOrder = async (page: Page) => (await ask(page, 'incoming_order_channel', 'getPendingOrder')).value;

test('an order accepted while the app is closed waits for it for 60 seconds, and not longer', async ({
  app,
  context,
}) => {
  const phone = await phoneWithClosedApp(app, true);

  await phone.push(ORDER);
  await expect
    .poll(phone.notifications)
    .toEqual([
      { title: '🚗 طلب رحلة جديد', body: 'ليان - الدوار السابع\nالجامعة الأردنية\n3.5 د.أ', tag: 'incoming-order' },
    ]);
  // The wait before the captain presses does not shorten the 60 seconds, which count from the
  // press. At 50 + 59 = 109 seconds after the push the order is still there, and two seconds
  // later, 61 after the press, it is gone.
  await phone.pass(50_000);
  await phone.press('accepted');

  const reopened = await context.newPage();
  await reopened.goto('/');
  await expect
    .poll(() => pendingOrder(reopened))
    .toMatchObject({
      has_pending_order: true,
      order_id: '77',
      action: 'accepted',
      client_phone: '0791234567',
      pickup_lat: '31.95',
    });
  expect(await phone.notifications()).toEqual([]);
  await phone.pass(59_000);
  expect(await pendingOrder(reopened)).toMatchObject({ action: 'accepted' });
  await phone.pass(2_000);
  expect(await pendingOrder(reopened)).toBeNull();
});

test('a request that was cancelled, or has waited too long, can no longer be accepted', async ({ app, context }) => {
  const phone = await phoneWithClosedApp(app, true);
  await phone.push(ORDER);
  await expect.poll(phone.notifications).toHaveLength(1);
  await phone.push({ event: 'order.cancelled', order_id: '77' });
  // The list still has one entry: the cancellation has taken the place of the order under the same
  // tag.
  await expect.poll(phone.notifications).toMatchObject([{ title: 'أُلغي الطلب', tag: 'incoming-order' }]);

  await phone.push({ ...ORDER, order_id: '78' });
  await expect.poll(phone.notifications).toMatchObject([{ title: '🚗 طلب رحلة جديد' }]);
  // One second past the minute: pressing now brings the notice that the time is over, and leaves
  // no accepted order behind for the reopened app.
  await phone.pass(61_000);
  await phone.press('accepted');
  await expect.poll(phone.notifications).toMatchObject([{ title: 'انتهى وقت الطلب' }]);

  const reopened = await context.newPage();
  await reopened.goto('/');
  expect(await pendingOrder(reopened)).toBeNull();
});

test('a captain who has gone offline hears of no order, but of everything else', async ({ app }) => {
  const phone = await phoneWithClosedApp(app, false);
  await phone.push(ORDER);
  await phone.push({ type: 'chat' }, { title: 'رامي', body: 'أين أنت؟' });
  // An array matches only at equal length, so this also proves that the order, pushed first, was
  // not shown. The chat message gives the test something to wait for.
  await expect.poll(phone.notifications).toMatchObject([{ title: 'رامي', body: 'أين أنت؟' }]);
});

test('the app opens without a network, up to its home', async ({ app, page, context }) => {
  await app.startSignedIn();
  // Going offline before the copy is complete would leave the reload with nothing to open.
  await deviceIsReady(page);
  await context.setOffline(true);
  await app.reload();
  await expect(app.entry('/mainNavigation')).toBeVisible();
});
