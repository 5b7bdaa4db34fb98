/*
 * Makes up the ride history of captain 881 from a short table of hours, places and exceptions. For
 * each row pastRides works out distance, duration, fare and times from the two places, then puts
 * the row's own changes on top. Times count back from the moment of the call, so the history stays
 * equally recent whenever it is asked for.
 */
import { distanceBetween } from '../../src/core/map/geometry.ts';
import { nextClient } from './clients.ts';
import type { Place, Ride } from './ride.ts';

const place = (address: string, latitude: number, longitude: number): Place => ({
  address,
  point: { latitude, longitude },
});

const PLACES = {
  seventhCircle: place('الدوار السابع، عمّان', 31.9572, 35.8604),
  downtown: place('وسط البلد، الساحة الهاشمية', 31.9506, 35.9336),
  abdali: place('بوليفارد العبدلي', 31.9634, 35.9094),
  rainbow: place('شارع الرينبو، جبل عمّان', 31.9505, 35.9241),
  university: place('الجامعة الأردنية، البوابة الرئيسية', 32.0135, 35.8727),
  airport: place('مطار الملكة علياء الدولي', 31.7226, 35.9932),
  sweifieh: place('الصويفية، شارع الوكالات', 31.957, 35.869),
  khalda: place('خلدا، شارع وصفي التل', 31.9946, 35.8417),
  abdoun: place('عبدون، دوار عبدون', 31.9452, 35.888),
  tabarbour: place('طبربور، مجمع الشمال', 32.004, 35.943),
  sportsCity: place('مدينة الحسين للشباب', 31.9856, 35.9022),
  marka: place('ماركا الشمالية', 31.979, 35.987),
};

/**
 * Ties the table to PLACES: a misspelt place fails the type check instead of giving an undefined
 * point.
 */
type Key = keyof typeof PLACES;

/** Hours ago, from, to, and what was special about it. */
const RIDES: [hours: number, from: Key, to: Key, change?: Partial<Ride>][] = [
  [1.2, 'sweifieh', 'abdali'],
  [2.5, 'university', 'khalda', { discountAmount: 0.5, promoCode: 'JAMIA' }],
  [4, 'downtown', 'rainbow', { status: 'cancelled' }],
  [5.3, 'seventhCircle', 'airport', { payment: 'wallet' }],
  [22, 'abdoun', 'sportsCity'],
  [27, 'tabarbour', 'downtown'],
  [31, 'marka', 'abdali', { discountAmount: 1, promoCode: 'AMMAN1' }],
  [52, 'khalda', 'university'],
  [75, 'rainbow', 'abdoun', { payment: 'wallet' }],
  [99, 'airport', 'abdali'],
  [147, 'sportsCity', 'sweifieh', { status: 'cancelled' }],
  [220, 'downtown', 'marka'],
  [310, 'abdali', 'university'],
  [505, 'sweifieh', 'airport'],
];

/**
 * In milliseconds, like the times of a ride.
 */
const MINUTE = 60_000;

/** What the first captain has driven in the last weeks, the oldest first. */
export const pastRides = (): Ride[] =>
  RIDES.map(([hours, start, end, change], index): Ride => {
    // `from` and `to` are the very objects in PLACES, shared by the rides that use them, so
    // changing a point in one ride would change it in the others.
    const [from, to] = [PLACES[start], PLACES[end]];
    // Streets are a third longer than the straight line.
    const km = (1.3 * distanceBetween(from.point, to.point)) / 1000;
    // 10 km take 4 + 19 = 23 minutes, and by the formula below cost 0.6 + 3.2 = 3.80.
    const minutes = Math.round(4 + km * 1.9);
    // 1.2 hours are 72 minutes. That ride started 72 minutes ago and was asked for 4 minutes
    // earlier, 76 minutes ago.
    const startedAt = Date.now() - hours * 60 * MINUTE;
    // The row's changes are spread last and win over the defaults, so a cancelled ride replaces
    // "paid" but keeps its distance and fare. Ids fall from 5120 to 5107 down the table, newest
    // first; after the reversal they rise with time.
    return {
      id: 5120 - index,
      client: nextClient(index),
      status: 'paid',
      asked: [881],
      declined: [],
      captainId: 881,
      from,
      to,
      isOpenTrip: false,
      km,
      minutes,
      fare: Number((0.6 + km * 0.32).toFixed(2)),
      payment: 'cash',
      discountPercentage: 0,
      discountAmount: 0,
      promoCode: '',
      deductionPoint: 0,
      deductionRegister: 0,
      askedAt: startedAt - 4 * MINUTE,
      startedAt,
      changedAt: startedAt + minutes * MINUTE,
      steps: [],
      payments: [],
      ratings: [],
      ...change,
    };
  }).reverse();
