import type { Invoke } from '../../native/page';
import { type Json, parseObject, Reader, textOf } from '../format/json';
import type { Logger } from '../platform/logger';
import type { AppPreferences } from '../storage/app-preferences';
import { readValue } from '../storage/kv';

const CHANNEL = 'incoming_order_channel';
/** The device side leaves the order here as well, for a start at which it does not answer. */
const COPY = 'native_pending_order_json';
const VALIDITY = 60_000;

type OrderListener = (order: Json) => void;

const isFresh = (order: Reader): boolean => Date.now() - (order.integerOrNone('timestamp') ?? 0) <= VALIDITY;

/**
 * The app's end of the device side's order alert, which rings while the app is hidden or closed.
 * Nothing here fails towards its caller: without a device side the app goes on by itself.
 */
export class IncomingOrderService {
  private initialized = false;
  private readonly listeners = { accepted: new Set<OrderListener>(), rejected: new Set<OrderListener>() };

  constructor(
    private readonly invoke: Invoke,
    private readonly preferences: AppPreferences,
    private readonly logger: Logger,
  ) {}

  async initialize(): Promise<void> {
    if (this.initialized) return;
    const done = this.call('createNotificationChannel', {}, 'initializing IncomingOrderService');
    this.initialized = (await done) !== undefined;
  }

  async setDriverOnline(isOnline: boolean): Promise<void> {
    await this.call('setDriverOnline', { isOnline }, 'setting native driver online status');
  }

  async isNotificationsEnabled(): Promise<boolean> {
    return (await this.call('isNotificationsEnabled', {}, 'reading notification preference')) !== false;
  }

  async setNotificationsEnabled(enabled: boolean): Promise<void> {
    await this.call('setNotificationsEnabled', { enabled }, 'setting notification preference');
  }

  async isChannelBlocked(): Promise<boolean> {
    return (await this.call('isChannelBlocked', {}, 'checking channel blocked status')) === true;
  }

  async openChannelSettings(): Promise<void> {
    await this.call('openChannelSettings', {}, 'opening channel settings');
  }

  async cancelNotification(): Promise<void> {
    await this.call('cancelNotification', {}, 'cancelling notification');
  }

  /** Nothing when the call failed; a method without an answer gives null. */
  private async call(method: string, args: Json, doing: string): Promise<unknown> {
    try {
      return (await this.invoke(CHANNEL, method, args)) ?? null;
    } catch (error) {
      this.logger.error(`❌ Error ${doing}: `, error);
      return undefined;
    }
  }

  /** The order that the device side still holds for the app, at most a minute old. */
  async getPendingOrder(): Promise<Json | undefined> {
    try {
      const order = await this.askDevice();
      if (order) return order;
    } catch (error) {
      this.logger.debug(`No pending order from the device side, reading the copy: ${error}`);
    }
    return this.readCopy();
  }

  private async askDevice(): Promise<Json | undefined> {
    const reply = await this.invoke(CHANNEL, 'getPendingOrder', {}, 3000);
    if (reply === null) return undefined;
    const order = Reader.of(reply, 'getPendingOrder');
    const isPending = order.booleanOrNone('has_pending_order') ?? 'order_id' in order.source;
    if (!isPending || textOf(order.source.order_id) === '') return undefined;
    if (isFresh(order)) return order.source;
    await this.clearPendingOrder();
    return undefined;
  }

  /** Read from the phone and not from memory, which may not have heard of it yet. */
  private async readCopy(): Promise<Json | undefined> {
    try {
      const text = await readValue<string>('prefs', COPY);
      if (!text) return undefined;
      const order = Reader.of(parseObject(text), COPY);
      if (order.source.has_pending_order !== true) return undefined;
      if (isFresh(order)) return order.source;
      await this.preferences.removeData(COPY);
    } catch (error) {
      this.logger.error('❌ Error reading pending order copy: ', error);
    }
    return undefined;
  }

  /** What the captain has answered in the alert is dealt with; an order without an answer is for the caller to show. */
  async checkAndHandlePendingOrder(): Promise<Json | undefined> {
    const order = await this.getPendingOrder();
    const action = order?.action;
    if (order && (action === 'accepted' || action === 'rejected')) {
      for (const listener of this.listeners[action]) listener(order);
    }
    if (action !== 'rejected' && action !== 'timeout') return order;
    await this.clearPendingOrder(order);
    return undefined;
  }

  /** Hears each order that was accepted in the alert, until the result is called. */
  onOrderAcceptedFromNative(listener: OrderListener): () => void {
    return this.hear('accepted', listener);
  }

  /** The same for each order that was rejected there. */
  onOrderRejectedFromNative(listener: OrderListener): () => void {
    return this.hear('rejected', listener);
  }

  private hear(action: 'accepted' | 'rejected', listener: OrderListener): () => void {
    this.listeners[action].add(listener);
    return () => {
      this.listeners[action].delete(listener);
    };
  }

  /** With an order only that one: the captain may have answered it in the alert since it was read. */
  async clearPendingOrder({ timestamp }: Json = {}): Promise<void> {
    const args = timestamp === undefined ? {} : { timestamp };
    const reply = await this.invoke(CHANNEL, 'clearPendingOrder', args, 2000).catch(() => null);
    if (reply === false) return; // else the copy goes as well, also when nobody answers
    await this.preferences
      .removeData(COPY)
      .catch((error) => this.logger.error('❌ Error clearing pending order: ', error));
  }
}
