/*
 * Checks that differing spellings land on one status.
 */
import { expect, test } from 'vitest';
import { OrderStatus } from './order-status';

// "2.0" is compared as text, so it matches no word.
test.each([
  [' Accepted ', 'approved'],
  ['matching', 'approved'],
  ['arrived_pick', 'on_the_way'],
  ['paid', 'finish_payment'],
  ['CANCELLED', 'canceled'],
  ['2', 'approved'],
  ['2.0', 'searching'],
  [undefined, 'searching'],
])('%o is "%s"', (text, status) => expect(OrderStatus.normalize(text)).toBe(status));
