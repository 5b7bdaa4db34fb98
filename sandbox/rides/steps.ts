/*
 * Decides which steps a captain may take with a ride, and carries them out. takeStep looks the
 * step up in STEPS, lets refusalOf check it and only then changes the ride. A Refusal is returned,
 * not thrown, and undefined means success. foreign has to be asked before takeStep, which does not
 * itself check whose ride it is. After 'finished' comes pay, and after that rate.
 */
import type { Captain } from '../auth.ts';
import type { Fields } from '../body.ts';
import type { Language } from '../city/addresses.ts';
import type { Ride, RideStatus } from './ride.ts';

/** Why the backend does not take a step, in the captain's language. */
export interface Refusal {
  message: Record<Language, string>;
  status?: number;
  data?: unknown;
}

const refusal = (ar: string, en: string, more: Omit<Refusal, 'message'> = {}): Refusal => ({
  message: { ar, en },
  ...more,
});

export const REASONS = [
  { id: 1, question: { ar: 'لا أستطيع الوصول إلى العميل', en: 'I can’t reach the client' } },
  { id: 2, question: { ar: 'العميل لم يحضر', en: 'The client did not come' } },
  { id: 3, question: { ar: 'العميل أنهى الرحلة في الطريق', en: 'The client ended the trip on the way' } },
  { id: 4, question: { ar: 'عطل في المركبة', en: 'The car broke down' } },
];

interface Step {
  status: RideStatus;
  after: readonly RideStatus[];
  /** Said when it comes at another time. */
  outOfOrder: Refusal;
}

/**
 * Each status stands here once, as takeStep uses the first match. 'pending' and 'paid' are not
 * steps of this table: newRide sets the one and pay the other.
 */
const STEPS: readonly Step[] = [
  {
    status: 'confirmed',
    after: ['pending'],
    outOfOrder: refusal('قبلت هذه الرحلة من قبل', 'You have already accepted this ride'),
  },
  {
    status: 'driver_arrived',
    after: ['confirmed'],
    outOfOrder: refusal('لا يمكن تأكيد الوصول الآن', 'You can’t report your arrival now'),
  },
  {
    status: 'start_trip',
    after: ['driver_arrived'],
    outOfOrder: refusal('لا يمكن بدء الرحلة الآن', 'You can’t start the trip now'),
  },
  {
    status: 'finished',
    after: ['start_trip'],
    outOfOrder: refusal('لا يمكن إنهاء رحلة غير جارية', 'Only a trip under way can be ended'),
  },
  {
    status: 'cancelled',
    after: ['pending', 'confirmed', 'driver_arrived'],
    outOfOrder: refusal('بدأت هذه الرحلة', 'The trip has already started'),
  },
  {
    status: 'cancel after trip',
    after: ['start_trip'],
    outOfOrder: refusal('هذه الرحلة غير جارية', 'The trip is not under way'),
  },
];

const CANCELLED = refusal('هذا الطلب تم إلغاؤه', 'This ride was cancelled');

/** What the captain owes. He works with a small debt, but not with a whole dinar. */
function debtOf({ wallet }: Captain): number {
  // The larger of the two counts, not their sum. A debit of 0 with an amount of '-1.50' gives 1.5;
  // with an amount of '5.00' it gives 0.
  const debt = Math.max(Number(wallet.debit), -Number(wallet.amount));
  return debt >= 1 ? debt : 0;
}

export const UNKNOWN_RIDE = refusal('الرحلة غير موجودة', 'There is no such ride', { status: 404 });

/** Until a ride is accepted it concerns everyone who was asked. */
export function foreign(ride: Ride, { id }: Captain): Refusal | undefined {
  // Acceptance switches this from everyone in asked to the one captainId, so the others are
  // refused from then on.
  const isHis = ride.captainId === undefined ? ride.asked.includes(id) : ride.captainId === id;
  return isHis ? undefined : refusal('هذه الرحلة مع كابتن آخر', 'Another captain has this ride', { status: 403 });
}

function refusalOf(ride: Ride, captain: Captain, step: Step, body: Fields): Refusal | undefined {
  if (String(body.captain_id) !== String(captain.id)) {
    return refusal('هذا ليس حسابك', 'This is not your account', { status: 403 });
  }
  // Closed rides come before the check of the order; otherwise 'confirmed' on a cancelled ride
  // would be told that it was already accepted.
  if (ride.status === 'cancelled' || ride.status === 'cancel after trip') return CANCELLED;
  if (ride.status === 'paid') return refusal('انتهت هذه الرحلة', 'This ride is over');
  if (!step.after.includes(ride.status)) return step.outOfOrder;
  // Debt only stands in the way of accepting; a ride accepted earlier can still be brought to its
  // end.
  const debt = step.status === 'confirmed' ? debtOf(captain) : 0;
  if (debt > 0) {
    const [ar, en] = ['ادفع المبلغ المستحق عليك لتستقبل الرحلات', 'Pay the amount due to receive rides'];
    return refusal(ar, en, { status: 400, data: debt });
  }
  // Written with a negation so that a missing or unreadable amount, which becomes NaN, is refused
  // along with 0 and less.
  if (step.status === 'finished' && !(Number(body.amount) > 0)) {
    return refusal('قيمة الرحلة مطلوبة', 'The fare is missing', { status: 422 });
  }
  // Covers both ways of cancelling, as both statuses start with 'cancel'. The id is compared
  // strictly, so it has to come as a number.
  if (step.status.startsWith('cancel') && !REASONS.some((reason) => reason.id === body.cancel_reason)) {
    return refusal('سبب الإلغاء غير معروف', 'Unknown reason for the cancellation', { status: 422 });
  }
  return undefined;
}

/** Takes the captain's step, or says why not. */
export function takeStep(ride: Ride, captain: Captain, body: Fields): Refusal | undefined {
  const step = STEPS.find(({ status }) => status === body.status);
  if (!step) return refusal('حالة غير معروفة', 'Unknown status', { status: 422 });
  const refused = refusalOf(ride, captain, step, body);
  if (refused) return refused;
  const { status } = step;
  // Cancelling a pending ride is one captain's no. Without this early return, change would close
  // the ride for the others who were asked.
  if (ride.status === 'pending' && status === 'cancelled') {
    decline(ride, captain);
    return undefined;
  }
  if (status === 'confirmed') ride.captainId = captain.id;
  if (status === 'start_trip') ride.startedAt = Date.now();
  // The amount from the app replaces the estimate, and discountOf and commissionOf work with it
  // from here on.
  if (status === 'finished') ride.fare = Number(body.amount);
  change(ride, status);
  return undefined;
}

/** The ride stays open while somebody else is asked. */
function decline(ride: Ride, { id }: Captain): void {
  ride.declined.push(id);
  // With 7 and 9 asked, a no from 7 leaves the ride pending, and the no from 9 closes it.
  if (ride.asked.every((asked) => ride.declined.includes(asked))) change(ride, 'cancelled');
}

/**
 * Keeps changedAt in step with the status; bookingReply sends it as updated_at and, once the ride
 * is finished or paid, as end_date.
 */
export function change(ride: Ride, status: RideStatus): void {
  ride.status = status;
  ride.changedAt = Date.now();
}

export function pay(ride: Ride): Refusal | undefined {
  // The app knows a ride that is paid already by these English words.
  if (ride.status === 'paid') return refusal('Already paid', 'Already paid', { status: 400 });
  if (ride.status !== 'finished') return refusal('أنهِ الرحلة قبل الدفع', 'End the trip before the payment');
  change(ride, 'paid');
  return undefined;
}

export function rate(ride: Ride, _captain: Captain, body: Fields): Refusal | undefined {
  const stars = Number(body.rating);
  if (ride.status !== 'paid') return refusal('قيّم العميل بعد الدفع', 'Rate the client after the payment');
  // Refused tries in the list do not count, so a mistake does not use up the one rating. rate adds
  // nothing to the list itself; its caller has to.
  if (ride.ratings.some(({ refused }) => !refused)) return refusal('قيّمت العميل من قبل', 'You have already rated him');
  if (!(stars >= 1 && stars <= 5)) return refusal('اختر من 1 إلى 5', 'Choose 1 to 5 stars', { status: 422 });
  return undefined;
}
