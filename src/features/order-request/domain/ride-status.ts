import { type Json, objectOf, textOf } from '../../../core/format/json';

/** What a ride's status word means to the captain's trip. The backend has several words for most steps. */
export type RideStep = 'confirmed' | 'arrived' | 'started' | 'finished' | 'cancelled' | 'paid';

const WORDS: Record<RideStep, readonly string[]> = {
  confirmed: ['confirmed', 'accepted', 'pending'],
  arrived: ['driver_arrived', 'arrived'],
  started: ['start_trip', 'started', 'ongoing', 'in_progress'],
  finished: ['finished', 'completed'],
  cancelled: ['cancelled', 'canceled', 'cancel_after_trip'],
  paid: ['paid'],
};

const ORDER: readonly RideStep[] = ['confirmed', 'arrived', 'started', 'finished', 'cancelled', 'paid'];

/** "Cancel after trip" and "cancel_after_trip" are one word. */
export const normalizeStatus = (word: string): string => word.trim().toLowerCase().replaceAll(' ', '_');

export function stepOf(word: string | undefined): RideStep | undefined {
  const normalized = normalizeStatus(word ?? '');
  return ORDER.find((step) => WORDS[step].includes(normalized));
}

/** Whether a ride with this status word has already taken the step, so that it need not be sent again. */
export function hasReached(word: string | undefined, sent: string): boolean {
  const now = stepOf(word);
  const wanted = stepOf(sent);
  if (!now || !wanted) return false;
  if (wanted === 'cancelled' || now === 'cancelled') return now === wanted;
  return ORDER.indexOf(now) >= ORDER.indexOf(wanted);
}

/** The backend's word for a booking's state. */
export const wordOf = (booking: Json | undefined): string | undefined => textOf(booking?.statusBook ?? booking?.status);

/** Whether this captain has accepted the ride and not yet been paid for it. */
export function isDrivenBy(booking: Json | undefined, captainId: string): boolean {
  const word = wordOf(booking);
  const step = stepOf(word);
  if (!booking || !step || step === 'cancelled' || step === 'paid' || normalizeStatus(word ?? '') === 'pending') {
    return false;
  }
  const captains = [booking.captain_id, booking.captain_user_id, objectOf(booking.captain)?.user_id];
  return captains.some((id) => id !== undefined && id !== null && String(id) === captainId);
}
