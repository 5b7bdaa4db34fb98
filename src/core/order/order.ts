import { Feature } from '../navigation/feature';

/** The stored order. Features that look up `OrderPersistenceManager` name this in their `needs`. */
export const activeOrder = new Feature('order', () => import('./order-module'));
