import { type GeoPoint, pointAhead } from '../../src/core/map/geometry.ts';
import type { Fields } from '../body.ts';
import { somewhereNear } from '../city/addresses.ts';
import { numbersFrom } from '../city/plane.ts';
import { routeBetween } from '../city/routes.ts';
import { perWorld, type World } from '../world.ts';
import { type Client, nextClient } from './clients.ts';
import { pastRides } from './past-rides.ts';
import { COMMISSION, estimatedFare, rounded } from './tariff.ts';

export type RideStatus =
  'pending' | 'confirmed' | 'driver_arrived' | 'start_trip' | 'finished' | 'paid' | 'cancelled' | 'cancel after trip';

export interface Place {
  point: GeoPoint;
  address: string;
}

/** What a promotion or the client's own balances take off the fare. Amounts in dinars. */
export interface Reductions {
  discountPercentage: number;
  discountAmount: number;
  promoCode: string;
  deductionPoint: number;
  deductionRegister: number;
}

/** A call of the app about a ride, as it came. */
export interface Received {
  body: Fields;
  /** Why it changed nothing. */
  refused?: string;
}

export interface Ride extends Reductions {
  id: number;
  client: Client;
  status: RideStatus;
  /** The captains who have heard of it, and those of them who said no. */
  asked: number[];
  declined: number[];
  /** Who has accepted it. */
  captainId?: number;
  from: Place;
  /** In an open trip the client tells it only on the way. */
  to: Place;
  isOpenTrip: boolean;
  /** Along the streets. */
  km: number;
  minutes: number;
  /** Estimated first, in the end what the captain's app has counted. */
  fare: number;
  payment: 'cash' | 'wallet';
  askedAt: number;
  startedAt?: number;
  changedAt: number;
  steps: Received[];
  payments: Received[];
  ratings: Received[];
}

/** What a test or a developer wants to be different about a ride. */
export interface Wanted extends Partial<Reductions> {
  fare?: number;
  /** Kilometres. */
  distance?: number;
  from?: Place;
  /** Null for an open trip. */
  destination?: Place | null;
}

/** In the order in which they were asked for. */
export const ridesOf = perWorld<Ride[]>(pastRides);

export const findRide = (world: World, id: unknown): Ride | undefined =>
  ridesOf(world).find((ride) => String(ride.id) === String(id));

/** Whether the captain may still answer the request. */
export const isAsked = ({ status, asked, declined }: Ride, captainId: number): boolean =>
  status === 'pending' && asked.includes(captainId) && !declined.includes(captainId);

export const isRunning = ({ status }: Ride): boolean =>
  ['confirmed', 'driver_arrived', 'start_trip', 'finished'].includes(status);

/** What the promotion takes off. */
export const discountOf = ({ fare, discountPercentage, discountAmount }: Ride): number =>
  rounded(Math.min(fare, discountPercentage > 0 ? (fare * discountPercentage) / 100 : discountAmount));

/** What the platform keeps of it. */
export const commissionOf = ({ fare }: Ride): number => rounded((fare * COMMISSION) / 100);

/** A client a few streets away from the captain wants to go somewhere. */
export function newRide(world: World, captain: GeoPoint, wanted: Wanted = {}): Ride {
  const rides = ridesOf(world);
  const id = (rides.at(-1)?.id ?? 0) + 1;
  const random = numbersFrom(id * 7919);
  const around = (middle: GeoPoint, meters: number) =>
    somewhereNear(pointAhead(middle, random() * 360, meters), meters / 4, { random });
  const from = wanted.from ?? around(captain, 700);
  // Streets are about a quarter longer than the straight line.
  const to = wanted.destination ?? around(from.point, (wanted.distance ?? 2.5 + random() * 2) * 800);
  const { meters, seconds } = routeBetween(from.point, to.point);
  const km = wanted.distance ?? rounded(meters / 1000);
  const now = Date.now();
  const ride: Ride = {
    id,
    client: nextClient(id),
    status: 'pending',
    asked: [],
    declined: [],
    from,
    to,
    isOpenTrip: wanted.destination === null,
    km,
    minutes: Math.ceil(seconds / 60),
    fare: wanted.fare ?? estimatedFare(km),
    payment: 'cash',
    discountPercentage: wanted.discountPercentage ?? 0,
    discountAmount: wanted.discountAmount ?? 0,
    promoCode: wanted.promoCode ?? '',
    deductionPoint: wanted.deductionPoint ?? 0,
    deductionRegister: wanted.deductionRegister ?? 0,
    askedAt: now,
    changedAt: now,
    steps: [],
    payments: [],
    ratings: [],
  };
  rides.push(ride);
  return ride;
}
