/*
 * Runs the service against a fake device call and the app's own preference store, so that a test
 * controls both places an order can lie in. The first table settles which of the two is believed,
 * the second what an answer given in the alert sets off, and the last test what clearing does when
 * the order has changed meanwhile. The clock stands still, so ages are exact.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { PlatformError } from '../../native/page';
import { Logger } from '../platform/logger';
import { AppPreferences } from '../storage/app-preferences';
import { clearStore, readValue, writeValue } from '../storage/kv';
import { IncomingOrderService } from './incoming-order-service';

const COPY = 'native_pending_order_json';
const NOW = 1_800_000_000_000;

async function service(reply: unknown) {
  const logger = new Logger();
  const error = vi.spyOn(logger, 'error');
  const preferences = new AppPreferences(logger);
  await preferences.init();
  const invoke = vi.fn(async (_channel: string, method: string) => {
    // Null also answers `clearPendingOrder`, and the service then removes the copy too; only false
    // would keep it.
    if (method !== 'getPendingOrder') return null;
    if (reply instanceof Error) throw reply;
    return reply;
  });
  return { orders: new IncomingOrderService(invoke, preferences, logger), invoke, error };
}

beforeEach(async () => {
  await clearStore('prefs');
  vi.spyOn(Date, 'now').mockReturnValue(NOW);
});

describe('the pending order', () => {
  const copy = { has_pending_order: true, order_id: 'copy', timestamp: NOW };
  const noHandler = new PlatformError('no_handler', 'incoming_order_channel');

  // An age of exactly 60,000 ms still counts as fresh and 60,001 does not. A row with `left` also
  // checks whether the stored copy survives.
  test.each([
    { name: 'is a minute old', reply: { has_pending_order: true, order_id: '77', timestamp: NOW - 60_000 }, id: '77' },
    { name: 'is older', reply: { has_pending_order: true, order_id: '77', timestamp: NOW - 60_001 }, left: false },
    { name: 'carries an id only', reply: { order_id: 77, timestamp: NOW + 5 }, id: 77 },
    { name: 'has an empty id', reply: { has_pending_order: true, order_id: '' }, copy, id: 'copy' },
    { name: 'is malformed', reply: { has_pending_order: 'yes', order_id: '77' }, copy, id: 'copy' },
    { name: 'is not there', reply: null, copy, id: 'copy' },
    { name: 'cannot be asked for', reply: noHandler, copy, id: 'copy' },
    { name: 'lies too long in the copy', reply: null, copy: { ...copy, timestamp: NOW - 60_001 }, left: false },
    { name: 'is not marked in the copy', reply: null, copy: { order_id: '77', timestamp: NOW }, left: true },
  ])('that $name', async ({ reply, copy, id, left }) => {
    await writeValue('prefs', COPY, JSON.stringify(copy ?? { order_id: 'old' }));
    const { orders, error } = await service(reply);
    expect((await orders.getPendingOrder())?.order_id).toBe(id);
    if (left !== undefined) expect((await readValue('prefs', COPY)) !== undefined).toBe(left);
    // A device side that throws or replies malformed is logged at debug level, because the copy
    // takes over.
    expect(error).not.toHaveBeenCalled();
  });

  test.each([
    { action: 'accepted', given: true, told: 1, cleared: false },
    { action: 'rejected', given: false, told: 1, cleared: true },
    { action: 'timeout', given: false, told: 0, cleared: true },
    { action: undefined, given: true, told: 0, cleared: false },
  ])('with the answer $action', async ({ action, given, told, cleared }) => {
    const { orders, invoke } = await service({ order_id: '77', timestamp: NOW, action });
    const listener = vi.fn();
    // The timeout and unanswered rows listen for acceptance and expect not to be called.
    const hear = action === 'rejected' ? 'onOrderRejectedFromNative' : 'onOrderAcceptedFromNative';
    orders[hear](listener);
    expect((await orders.checkAndHandlePendingOrder()) !== undefined).toBe(given);
    expect(listener).toHaveBeenCalledTimes(told);
    // An accepted order is handed on without being cleared; only a rejection or a timeout clears
    // it.
    expect(invoke.mock.calls.some(([, method]) => method === 'clearPendingOrder')).toBe(cleared);
  });

  test('that was answered since it was read keeps its answer', async () => {
    await writeValue('prefs', COPY, JSON.stringify({ ...copy, action: 'rejected', timestamp: NOW + 1 }));
    const { orders, invoke } = await service(null);
    // False means the device side did not clear, so the copy, stamped one millisecond later than
    // the order passed in, must stay.
    invoke.mockResolvedValue(false);
    await orders.clearPendingOrder(copy);
    expect(invoke).toHaveBeenCalledWith(expect.anything(), 'clearPendingOrder', { timestamp: NOW }, expect.anything());
    expect(await readValue('prefs', COPY)).toBeDefined();
  });
});
