// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { writeValue } from '../../core/storage/kv';
import { readOrder } from './pending-order';
import { takePush } from './push';

/** What the phone shows while the app is closed. */
let shown: { title: string; tag?: string; data?: unknown }[] = [];

beforeEach(async () => {
  shown = [];
  vi.stubGlobal('Notification', { permission: 'granted' });
  // With no page open, nobody can take the push, so the worker shows it itself.
  vi.stubGlobal('clients', { matchAll: async () => [] });
  vi.stubGlobal('registration', {
    getNotifications: async ({ tag }: { tag: string }) => shown.filter((one) => one.tag === tag),
    showNotification: async (title: string, options: { tag?: string }) => {
      // A new notification takes the place of the one with the same tag; those without a tag stay
      // side by side.
      shown = [...shown.filter(({ tag }) => tag === undefined || tag !== options.tag), { title, ...options }];
    },
  });
  // `takePush` drops a push while this value is missing; a text that is not empty is enough.
  await writeValue('prefs', 'user_model', '{}');
});

const push = (data: object) => takePush({ json: () => ({ data }) } as PushMessageData);

// The last member tells whether request 7 still stands afterwards. A cancellation that names no
// ride ends the request that is shown; one for ride 8 gets a tag of its own, so 7 stays beside it
// and in the store.
test.each([
  ['its own', { event: 'order.cancelled', booking_id: ' 7 ' }, false],
  ['one that names no ride', { event: 'order.cancelled' }, false],
  ["another ride's", { event: 'order.cancelled', booking_id: '8' }, true],
  ["another service's with the same number", { type: 'car_wash_cancelled', id: '7' }, true],
  ["another service's without a number", { type: 'winch_cancelled' }, true],
])('a ride request and a cancellation: %s', async (_case, cancellation, isOpen) => {
  await push({ type: 'new_order', order_id: '7' });
  await push(cancellation);
  expect(shown.map(({ title }) => title)).toEqual([...(isOpen ? ['🚗 طلب رحلة جديد'] : []), 'أُلغي الطلب']);
  expect(await readOrder()).toEqual(isOpen ? expect.objectContaining({ order_id: '7' }) : undefined);
});
