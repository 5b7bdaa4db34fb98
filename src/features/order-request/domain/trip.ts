import type { Json } from '../../../core/format/json';
import { distanceBetween, type GeoPoint } from '../../../core/map/geometry';
import type { OrderRequest } from '../../../core/order/order-request';
import { amountToSend, rawTripPrice, rounded } from './fare';
import type { Tariff } from './tariff';
import { chargedMinutes, type TripClocks } from './trip-clocks';

/**
 * Where the captain is with his ride. `toClient`, `waiting` and `driving` are on the road; then the fare is shown,
 * collected, and the client rated.
 */
export type TripStage = 'toClient' | 'waiting' | 'driving' | 'summary' | 'payUp' | 'rating';

/** The step that is on its way to the backend. */
export type TripTask = 'arriving' | 'starting' | 'ending' | 'cancelling' | 'paying';

/** A step as the captain took it, which the backend may have although its answer never came. */
export interface SentStep {
  status: string;
  at: number;
  from?: GeoPoint;
  /** What the ride cost at its end. */
  amount?: number;
}

export interface Trip {
  order: OrderRequest;
  stage: TripStage;
  task?: TripTask;
  /** Kept until the backend has answered it. */
  sent?: SentStep;
  tariff: Tariff;
  clocks: TripClocks;
  kilometres: number;
  /** The last position that was counted into the kilometres. */
  lastCounted?: GeoPoint;
  /** Whether the client is near enough to report the arrival. */
  isInClientZone: boolean;
  /** In metres, while it is known. */
  distanceToClient?: number;
  /** What was sent as the ride's amount when it ended. */
  finalAmount?: number;
  /** What the backend answered to the end, with the money figures. */
  bill?: Json;
  /** The captain may then go on without, and the ride waits for its payment. */
  hasPaymentFailed?: boolean;
  /** The phone refuses to keep the ride, so closing the app would lose what is counted. */
  isUnsaved?: boolean;
}

/** The captain may report his arrival within this distance from the client, in metres. */
export const CLIENT_ZONE = 700;
/** Smaller steps are the noise of a standing phone, in metres. */
const SMALLEST_STEP = 1;

/** Near 0, 0 there is no place to drive to: the backend sends it where it knows none. */
export const isValidLocation = (point: GeoPoint | undefined): point is GeoPoint =>
  point !== undefined && (Math.abs(point.latitude) >= 1 || Math.abs(point.longitude) >= 1);

export const pickupOf = (order: OrderRequest): GeoPoint => ({
  latitude: order.pickupLatitude,
  longitude: order.pickupLongitude,
});

export const destinationOf = (order: OrderRequest): GeoPoint => ({
  latitude: order.destinationLatitude,
  longitude: order.destinationLongitude,
});

/** A ride without destination: the client says on the way where to go. */
export const isOpenTrip = (order: OrderRequest): boolean => !isValidLocation(destinationOf(order));

export const isOnTheRoad = ({ stage }: Trip): boolean =>
  stage === 'toClient' || stage === 'waiting' || stage === 'driving';

/** Where the route leads now; nowhere in an open trip under way. */
export function targetOf({ order, stage }: Trip): GeoPoint | undefined {
  const target = stage === 'toClient' || stage === 'waiting' ? pickupOf(order) : destinationOf(order);
  return isValidLocation(target) ? target : undefined;
}

function priceOf(trip: Trip, now: number): number {
  const fees = chargedMinutes(trip.clocks, now) * trip.tariff.waitingPricePerMinute;
  return rawTripPrice(trip.tariff, { kilometres: trip.kilometres, fees });
}

/** What the end, or the cancellation, of this ride costs the client. */
export function amountOf(trip: Trip, now: number): number {
  const fare = trip.stage === 'driving' ? rounded(priceOf(trip, now)) : 0;
  return amountToSend(fare, trip.order.estimatedPrice);
}

/** The trip with one more position. Time without positions adds the straight line. */
export function movedTo(trip: Trip, point: GeoPoint): Trip {
  if (trip.stage !== 'driving') return nearClient(trip, point);
  if (!trip.lastCounted) return { ...trip, lastCounted: point };
  const step = distanceBetween(trip.lastCounted, point);
  if (step < SMALLEST_STEP) return trip;
  return { ...trip, kilometres: trip.kilometres + step / 1000, lastCounted: point };
}

function nearClient(trip: Trip, point: GeoPoint): Trip {
  const pickup = pickupOf(trip.order);
  // Without a known pickup point the captain could never arrive.
  if (!isValidLocation(pickup)) return { ...trip, isInClientZone: true, distanceToClient: undefined };
  const distance = distanceBetween(point, pickup);
  return { ...trip, distanceToClient: distance, isInClientZone: distance <= CLIENT_ZONE };
}

/** How the backend books a cancellation: who is where decides what it costs. */
export function cancellationOf(trip: Trip): { status: string; cancelReason: number } {
  if (trip.stage === 'driving') return { status: 'cancel after trip', cancelReason: 3 };
  return { status: 'cancelled', cancelReason: trip.isInClientZone ? 2 : 1 };
}
