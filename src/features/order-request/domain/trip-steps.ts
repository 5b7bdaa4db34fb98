import { type Json, objectOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import type { GeoPoint } from '../../../core/map/geometry';
import type { OrderRequest } from '../../../core/order/order-request';
import { type RideStep, stepOf } from './ride-status';
import { completeTariff, NO_TARIFF, tariffOfBooking, withFinalAmounts } from './tariff';
import { amountOf, isOnTheRoad, type SentStep, type Trip } from './trip';
import type { TripClocks } from './trip-clocks';

/** What the phone remembers of a trip under way. */
export interface SavedTrip {
  isStarted: boolean;
  hasArrived: boolean;
  isInClientZone: boolean;
  kilometres: number;
  lastCounted?: GeoPoint;
  clocks: TripClocks;
  finalAmount?: number;
  bill?: Json;
  sent?: SentStep;
}

export const freshTrip = (order: OrderRequest): Trip => ({
  order,
  stage: 'toClient',
  tariff: completeTariff(NO_TARIFF, order.additionalInfo),
  clocks: { standingMinutes: 0 },
  kilometres: 0,
  isInClientZone: false,
});

export function restoredTrip(order: OrderRequest, saved: SavedTrip): Trip {
  const { isStarted, hasArrived, ...rest } = saved;
  const onTheRoad = isStarted ? 'driving' : hasArrived ? 'waiting' : 'toClient';
  // An amount was sent: the ride has ended, and its fare is still to be collected.
  return { ...freshTrip(order), ...rest, stage: saved.finalAmount === undefined ? onTheRoad : 'payUp' };
}

/** The trip after a step of the captain's own. It counts from when and where he took it, however late that is known. */
export function taken(trip: Trip, { status, at, from, amount }: SentStep, reply?: Json): Trip {
  const next = { ...trip, task: undefined, sent: undefined };
  // For a phone that could not ask for the booking before, this is the first news of its tariff.
  const priced = reply ? withTariffOf(next, reply) : next;
  switch (stepOf(status)) {
    case 'arrived':
      return { ...priced, stage: 'waiting', clocks: { ...trip.clocks, waitingSince: at, feeSince: at } };
    case 'started':
      return started(priced, at, from);
    case 'finished':
      return {
        ...next,
        stage: 'summary',
        finalAmount: amount,
        tariff: withFinalAmounts(trip.tariff, reply),
        bill: reply,
      };
    default:
      return next;
  }
}

/** Of several attempts to end a ride only the backend knows which one arrived. */
export const amendedBy = (sent: SentStep, booking: Json | undefined): SentStep => ({
  ...sent,
  amount: decimalOf(booking?.amount) ?? sent.amount,
});

const started = (trip: Trip, now: number, position?: GeoPoint): Trip => ({
  ...trip,
  stage: 'driving',
  kilometres: 0,
  lastCounted: position,
  clocks: { ...trip.clocks, startedAt: now, standingMinutes: 0 },
});

export function withTariffOf(trip: Trip, booking: Json): Trip {
  const info = trip.order.additionalInfo;
  if (!objectOf(booking.category)) return trip;
  return { ...trip, tariff: completeTariff(tariffOfBooking(booking, info ? [info] : [], trip.tariff), info) };
}

/** The trip as the backend has it, where it has another step than the phone. Endings are not dealt with here. */
export function followed(trip: Trip, step: RideStep, now: number, booking?: Json, position?: GeoPoint): Trip {
  if (!isOnTheRoad(trip)) return { ...trip, bill: trip.bill ?? booking };
  switch (step) {
    case 'confirmed':
      return trip.stage === 'toClient' ? trip : { ...trip, stage: 'toClient', clocks: { standingMinutes: 0 } };
    case 'arrived': {
      if (trip.stage === 'waiting') return trip;
      // Nobody knows since when, so the countdown starts now, and only a reported arrival costs the client.
      const { waitingSince = now, feeSince } = trip.clocks;
      return { ...trip, stage: 'waiting', clocks: { waitingSince, feeSince, standingMinutes: 0 } };
    }
    case 'started':
      return trip.stage === 'driving' ? trip : started(trip, now, position);
    case 'finished':
      return { ...trip, stage: 'payUp', finalAmount: decimalOf(booking?.amount) ?? amountOf(trip, now), bill: booking };
    default:
      return trip;
  }
}

/** Whether an event says more than the phone knows. Late ones never turn a trip back. */
export const isAhead = (trip: Trip, step: RideStep): boolean =>
  (step === 'arrived' && trip.stage === 'toClient') ||
  (step === 'started' && (trip.stage === 'toClient' || trip.stage === 'waiting'));
