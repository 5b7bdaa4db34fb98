/*
 * Registers the order store with the locator, to be built from the app's preferences and logger
 * when it is looked up.
 */
import type { Locator } from '../di/locator';
import { Logger } from '../platform/logger';
import { AppPreferences } from '../storage/app-preferences';
import { OrderPersistenceManager } from './order-persistence-manager';

export function register(sl: Locator): void {
  sl.lazySingleton(OrderPersistenceManager, () => new OrderPersistenceManager(sl.get(AppPreferences), sl.get(Logger)));
}
