import { dateTimeOf, localDateTimeText } from '../format/date-times';
import { Reader } from '../format/json';
import type { Logger } from '../platform/logger';
import type { AppPreferences } from '../storage/app-preferences';
import { type OrderRequest, orderFromJson, orderToJson } from './order-request';
import { SavedOrderData } from './saved-order-data';

/** The last four hold nothing that is read; two of them only earlier versions wrote. */
const KEYS = [
  'current_order_data',
  'order_status',
  'trip_state_data',
  'price_calculations_data',
  'order_start_time',
  'last_update_time',
];

/** Keeps the order that the captain is working on while the app is closed. */
export class OrderPersistenceManager {
  constructor(
    private readonly preferences: AppPreferences,
    private readonly logger: Logger,
  ) {}

  /** Without a start time the stored one stays. The phone writes all of it together, or nothing. */
  async saveOrder(order: OrderRequest, status: string, startTime?: Date): Promise<void> {
    const values = {
      current_order_data: JSON.stringify(orderToJson(order)),
      order_status: status,
      last_update_time: localDateTimeText(new Date()),
      ...(startTime && { order_start_time: localDateTimeText(startTime) }),
    };
    try {
      await Promise.all(Object.entries(values).map(([key, value]) => this.preferences.setData(key, value)));
      this.logger.debug(`✅ Order saved successfully: ${order.id}`);
    } catch (error) {
      this.logger.error('❌ Failed to save order: ', error);
      throw error;
    }
  }

  /** Nothing also when the stored order can't be read; it then stays as it is until the next save. */
  getSavedOrder(): SavedOrderData | undefined {
    const text = this.preferences.getString('current_order_data');
    if (text === undefined) return undefined;
    try {
      const order = orderFromJson(Reader.of(JSON.parse(text), 'current_order_data').source);
      const status = this.preferences.getString('order_status') ?? 'unknown';
      return new SavedOrderData(order, status, dateTimeOf(this.preferences.getString('last_update_time')));
    } catch (error) {
      this.logger.error('❌ Failed to get saved order: ', error);
      return undefined;
    }
  }

  async clearOrder(): Promise<void> {
    await Promise.all(KEYS.map((key) => this.preferences.removeData(key)));
    this.logger.debug('✅ Order cleared');
  }
}
