/*
 * Keeps the running trip in the phone's preferences as flat keys and rebuilds it from them after a
 * restart. Moments are converted from the steady clock to the phone's clock on the way out and
 * back again on the way in, while the bill, the sent step and the route are stored as JSON text.
 * The store remembers the values of its last save and writes only what differs; reading and
 * clearing empty that memory, so the save that follows writes each key again.
 */
import { type Json, objectOf, parseObject, textOf } from '../../../core/format/json';
import { decimalOf, integerOf } from '../../../core/format/numbers';
import type { GeoPoint } from '../../../core/map/geometry';
import { steadyClock } from '../../../core/platform/steady-clock';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import { type SentStep, type Trip, targetOf } from '../domain/trip';
import type { SavedTrip } from '../domain/trip-steps';

/**
 * Rounded to a whole number, as moment() reads it back with integerOf. An absent moment stays
 * absent.
 */
const kept = (moment: number | undefined) => moment && Math.round(steadyClock.toPhone(moment));

/**
 * The inverse of kept(); a value that can't be read as a whole number gives undefined.
 */
function moment(value: unknown): number | undefined {
  const known = integerOf(value);
  return known && Math.round(steadyClock.fromPhone(known));
}

/**
 * A step needs both its status and its moment, otherwise it counts as not sent. The amount may be
 * missing, and a position with only one coordinate is dropped as a whole.
 */
function readSent(value: Json | undefined): SentStep | undefined {
  const [status, at] = [textOf(value?.status), moment(value?.at)];
  if (!value || status === undefined || at === undefined) return undefined;
  const [latitude, longitude] = ['latitude', 'longitude'].map((key) => decimalOf(objectOf(value.from)?.[key]));
  const from = latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
  return { status, at, from, amount: decimalOf(value.amount) };
}

/** Saves the trip with every change, so that a restart finds it where it was. */
export class TripStore {
  /**
   * The values of the last save by key; empty means that nothing may be assumed about the phone's
   * store.
   */
  private saved: Record<string, unknown> = {};

  constructor(private readonly preferences: AppPreferences) {}

  /** Nothing when the phone remembers no trip, or that of another booking. */
  read(bookingId: string): SavedTrip | undefined {
    // Whatever lies there from another ride is written over as a whole.
    this.saved = {};
    const value = (key: string) => this.preferences.getData(key);
    // Compared as text, so a stored number 7 matches the booking '7'.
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
        waitingSince: moment(value('nav_waiting_since')),
        feeSince: moment(value('nav_fee_since')),
        startedAt: moment(value('trip_start_time')),
        standingMinutes: integerOf(value('nav_standing_minutes')) ?? 0,
      },
      finalAmount: decimalOf(value('nav_final_amount')),
      bill: parseObject(textOf(value('active_booking_details')) ?? ''),
      sent: readSent(parseObject(textOf(value('nav_sent_step')) ?? '')),
    };
  }

  /** Writes what has changed since the last time. */
  async save(trip: Trip, position?: GeoPoint): Promise<void> {
    // The keys written below are those that read() looks up; rename them in both places.
    const { clocks, lastCounted } = trip;
    const target = targetOf(trip);
    // A started trip is also saved as arrived, whatever its stage says.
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
      nav_waiting_since: kept(clocks.waitingSince),
      nav_fee_since: kept(clocks.feeSince),
      trip_start_time: kept(clocks.startedAt),
      nav_standing_minutes: clocks.standingMinutes,
      nav_final_amount: trip.finalAmount,
      active_booking_details: trip.bill && JSON.stringify(trip.bill),
      nav_sent_step: trip.sent && JSON.stringify({ ...trip.sent, at: kept(trip.sent.at) }),
    };
    // A key not in the memory counts as changed even if its value is undefined, which is how
    // leftovers of another ride get overwritten. If only the distance grew from 3.2 to 3.4, one
    // key is written. The JSON texts compare by content, where objects would compare by identity.
    const changed = Object.entries(values).filter(([key, value]) => !(key in this.saved) || this.saved[key] !== value);
    // Set before the writing, so that a save starting meanwhile compares with these values.
    this.saved = values;
    await Promise.all(changed.map(([key, value]) => this.preferences.setData(key, value)));
  }

  /** The route as it is drawn, for whoever reads the phone's store beside the app. */
  async saveRoute(points: readonly GeoPoint[], time: string, distance: string): Promise<void> {
    // These keys stay outside the memory of save(), so they are written on every call. An empty
    // route is passed on as undefined, not as '[]'.
    const route = points.map(({ latitude, longitude }) => ({ lat: latitude, lng: longitude }));
    await Promise.all([
      this.preferences.setData('estimated_time', time),
      this.preferences.setData('distance', distance),
      this.preferences.setData('route_points', route.length > 0 ? JSON.stringify(route) : undefined),
    ]);
  }

  async clear(): Promise<void> {
    // Without this, values that the next trip shares with the last, such as navigation_active,
    // would look unchanged and not be written.
    this.saved = {};
    await this.preferences.clearTripData();
  }
}
