import { type Json, objectOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import type { GeoPoint } from '../../../core/map/geometry';
import type { OrderRequest } from '../../../core/order/order-request';
import type { RideStep } from './ride-status';
import { completeTariff, NO_TARIFF, tariffOfBooking } from './tariff';
import { amountOf, isOnTheRoad, type Trip } from './trip';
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

export const arrived = (trip: Trip, now: number): Trip => ({
  ...trip,
  stage: 'waiting',
  clocks: { ...trip.clocks, waitingSince: now, feeSince: now },
});

export const started = (trip: Trip, now: number, position?: GeoPoint): Trip => ({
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
  if (!isOnTheRoad(trip)) return trip;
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
      return { ...trip, stage: 'payUp', finalAmount: decimalOf(booking?.amount) ?? amountOf(trip, now) };
    default:
      return trip;
  }
}

/** Whether an event says more than the phone knows. Late ones never turn a trip back. */
export const isAhead = (trip: Trip, step: RideStep): boolean =>
  (step === 'arrived' && trip.stage === 'toClient') ||
  (step === 'started' && (trip.stage === 'toClient' || trip.stage === 'waiting'));
