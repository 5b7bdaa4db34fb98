/** The steps of a service order, by the words that the backend takes. */
export const ORDER_STATUSES = [
  'searching',
  'approved',
  'on_the_way',
  'payment',
  'finish_payment',
  'completed',
  'canceled',
] as const;

export type OrderStatus = (typeof ORDER_STATUSES)[number];

/** What the backend and older screens write for each step. Any other word means that no captain is found yet. */
const WORDS: Partial<Record<OrderStatus, readonly string[]>> = {
  approved: ['approved', 'accepted', 'confirmed', 'captain_assigned', 'matching', '2'],
  on_the_way: [
    'on_the_way',
    'on_route',
    'arrived',
    'arrived_pick',
    'in_progress',
    'started',
    'active',
    'active_order',
    '3',
  ],
  payment: ['payment', 'pay'],
  finish_payment: ['finish_payment', 'paid'],
  completed: ['completed', 'finished', 'delivered', '4'],
  canceled: ['canceled', 'cancelled', 'rejected', '5'],
};

export const OrderStatus = {
  /** The backend's word for whatever it or an older screen has written. */
  normalize(text: string | undefined): OrderStatus {
    const word = text?.trim().toLowerCase() ?? '';
    return ORDER_STATUSES.find((status) => WORDS[status]?.includes(word)) ?? 'searching';
  },
};
