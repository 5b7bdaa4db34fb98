/*
 * Saves an order through one set of objects and reads it back through a new one, as after a
 * restart of the app. The table varies the saved status and the hours gone by, which together
 * decide whether the trip goes on. The last test spoils the stored values one after another to
 * show which of them the load depends on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Logger } from '../platform/logger';
import { AppPreferences } from '../storage/app-preferences';
import { clearStore } from '../storage/kv';
import { OrderPersistenceManager } from './order-persistence-manager';
import { orderFromJson } from './order-request';

const HOUR = 60 * 60 * 1000;
const order = orderFromJson({ id: 7, client_name: 'Lina', request_time: '2026-01-15T08:00:00', additional_info: {} });

async function phone() {
  const preferences = new AppPreferences(new Logger());
  await preferences.init();
  return { preferences, manager: new OrderPersistenceManager(preferences, new Logger()) };
}

beforeEach(async () => {
  await clearStore('prefs');
  // Only the date is faked, and it stands still until a test moves it; timers run as usual.
  vi.useFakeTimers({ toFake: ['Date'] });
});
afterEach(() => {
  vi.useRealTimers();
});

// Exactly 24 hours is already too old, because the age must be below a day. "received" is in
// neither list of statuses, so it isn't active, yet it continues.
test.each([
  ['accepted', 23.9, { isActive: true, isCompleted: false, shouldContinue: true }],
  ['received', 0, { isActive: false, isCompleted: false, shouldContinue: true }],
  ['accepted', 24, { isActive: true, shouldContinue: false }],
  ['Completed', 0, { isActive: false, isCompleted: true, shouldContinue: false }],
  ['Cancelled', 0, { isCompleted: true, shouldContinue: false }],
])('an order saved as "%s" and found again after %d hours', async (status, hours, expected) => {
  await (await phone()).manager.saveOrder(order, status, new Date());
  vi.setSystemTime(Date.now() + hours * HOUR);
  const saved = (await phone()).manager.getSavedOrder();
  expect(saved?.order).toEqual(order);
  expect(saved).toMatchObject(expected);
});

test('only what is read can spoil the load', async () => {
  const { preferences, manager } = await phone();
  await manager.saveOrder(order, 'accepted', new Date());
  for (const key of ['trip_state_data', 'price_calculations_data', 'order_start_time']) {
    await preferences.setData(key, '{broken');
  }
  expect(manager.getSavedOrder()?.shouldContinue).toBe(true);
  await preferences.removeData('order_status');
  // No date can be read from this, so the order counts as not recent and must not continue.
  await preferences.setData('last_update_time', 'yesterday');
  expect(manager.getSavedOrder()).toMatchObject({ status: 'unknown', shouldContinue: false });
  // Valid JSON, but not an object: the reader throws, and the manager turns that into nothing.
  await preferences.setData('current_order_data', '[]');
  expect(manager.getSavedOrder()).toBeUndefined();
  await manager.clearOrder();
  expect(preferences.keys()).toEqual([]);
});
