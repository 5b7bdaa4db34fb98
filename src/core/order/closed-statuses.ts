const CANCELLED = ['canceled', 'cancelled', 'cancel after trip', 'cancel_after_trip'];
const CLOSED = [...CANCELLED, 'finished', 'completed', 'paid'];

const says = (words: readonly string[], status: string): boolean => words.includes(status.trim().toLowerCase());

/** Whether a ride with this status is over. The backend has several words for it, in any case. */
export const isClosedStatus = (status: string): boolean => says(CLOSED, status);

/** Over without having been driven to its end and paid. */
export const isCancelledStatus = (status: string): boolean => says(CANCELLED, status);
