import { decimalOf, integerOf } from '../../../core/format/numbers';
import type { GeoPoint } from '../../../core/map/geometry';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import { type Trip, targetOf } from '../domain/trip';
import type { SavedTrip } from '../domain/trip-steps';

/** Saves the trip with every change, so that a restart finds it where it was. */
export class TripStore {
  private saved: Record<string, unknown> = {};

  constructor(private readonly preferences: AppPreferences) {}

  /** Nothing when the phone remembers no trip, or that of another booking. */
  read(bookingId: string): SavedTrip | undefined {
    const value = (key: string) => this.preferences.getData(key);
    if (value('navigation_active') !== true || String(value('current_booking_id')) !== bookingId) return undefined;
    const latitude = decimalOf(value('nav_last_tracked_latitude'));
    const longitude = decimalOf(value('nav_last_tracked_longitude'));
    return {
      isStarted: value('trip_started') === true,
      hasArrived: value('driver_arrived') === true,
      isInClientZone: value('in_client_zone') === true,
      kilometres: decimalOf(value('nav_actual_traveled_distance')) ?? 0,
      lastCounted: latitude === undefined || longitude === undefined ? undefined : { latitude, longitude },
      clocks: {
        waitingSince: integerOf(value('nav_waiting_since')),
        feeSince: integerOf(value('nav_fee_since')),
        startedAt: integerOf(value('trip_start_time')),
        standingMinutes: integerOf(value('nav_standing_minutes')) ?? 0,
      },
      finalAmount: decimalOf(value('nav_final_amount')),
    };
  }

  /** Writes what has changed since the last time. */
  async save(trip: Trip, position?: GeoPoint): Promise<void> {
    const { clocks, lastCounted } = trip;
    const target = targetOf(trip);
    const isStarted = clocks.startedAt !== undefined;
    const values = {
      navigation_active: true,
      trip_started: isStarted,
      driver_arrived: isStarted || trip.stage !== 'toClient',
      in_client_zone: trip.isInClientZone,
      current_booking_id: trip.order.id,
      current_lat: position?.latitude,
      current_lng: position?.longitude,
      client_lat: target?.latitude,
      client_lng: target?.longitude,
      nav_actual_traveled_distance: trip.kilometres,
      nav_last_tracked_latitude: lastCounted?.latitude,
      nav_last_tracked_longitude: lastCounted?.longitude,
      nav_waiting_since: clocks.waitingSince,
      nav_fee_since: clocks.feeSince,
      trip_start_time: clocks.startedAt,
      nav_standing_minutes: clocks.standingMinutes,
      nav_final_amount: trip.finalAmount,
    };
    const changed = Object.entries(values).filter(([key, value]) => this.saved[key] !== value);
    this.saved = values;
    await Promise.all(changed.map(([key, value]) => this.preferences.setData(key, value)));
  }

  /** The route as it is drawn, for whoever reads the phone's store beside the app. */
  async saveRoute(points: readonly GeoPoint[], time: string, distance: string): Promise<void> {
    const route = points.map(({ latitude, longitude }) => ({ lat: latitude, lng: longitude }));
    await Promise.all([
      this.preferences.setData('estimated_time', time),
      this.preferences.setData('distance', distance),
      this.preferences.setData('route_points', route.length > 0 ? JSON.stringify(route) : undefined),
    ]);
  }

  async clear(): Promise<void> {
    this.saved = {};
    await this.preferences.clearTripData();
  }
}
