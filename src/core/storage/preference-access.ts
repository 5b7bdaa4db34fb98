/*
 * Lets callers read and write preferences by key through one PreferenceStore, which init opens.
 * Values are read from that store's memory, and before init a read gives the default or undefined,
 * while writes and removals reject. setData checks the kind of a value before it is stored, and
 * saveData and setString go through it. clear and clearTripData remove many keys together.
 */
import type { Logger } from '../platform/logger';
import { PreferenceStore, type PreferenceValue } from './preference-store';

const NOT_OPEN = 'SharedPreferences not initialized. Call init() first.';

/** What a trip leaves behind while it is driven. Its end removes all of it, in this order. */
export const TRIP_KEYS = [
  'navigation_active',
  'trip_started',
  'driver_arrived',
  'in_client_zone',
  'current_booking_id',
  'current_lat',
  'current_lng',
  'client_lat',
  'client_lng',
  'estimated_time',
  'distance',
  'route_points',
  'nav_actual_traveled_distance',
  'nav_last_tracked_latitude',
  'nav_last_tracked_longitude',
  'current_trip_id',
  'active_booking',
  'active_trip',
  'trip_status',
  'booking_details',
  'current_order_request',
  'bookId',
  'booking_id',
  'pusher_channel',
  'pusher_event',
  'pusher_connected',
  'pusher_subscription',
  'last_pusher_message',
  'distance_in_meters',
  'new_amount_price',
  'trip_positions',
  'last_known_position',
  'trip_start_time',
  'active_booking_details',
  'nav_waiting_since',
  'nav_fee_since',
  'nav_standing_minutes',
  'nav_final_amount',
  'nav_sent_step',
] as const;

/** Reading is synchronous once the store is open; writing ends when the phone has it. */
export class PreferenceAccess {
  private store?: PreferenceStore;

  constructor(protected readonly logger: Logger) {}

  protected get isOpen(): boolean {
    return this.store !== undefined;
  }

  async init(): Promise<void> {
    if (this.store) return;
    const store = new PreferenceStore();
    await store.open();
    // Set only after open has succeeded: isOpen then means that the copy is loaded, and a failed
    // init can be called again.
    this.store = store;
  }

  private get opened(): PreferenceStore {
    if (!this.store) throw new Error(NOT_OPEN);
    return this.store;
  }

  getData(key: string): PreferenceValue | undefined;
  getData<T extends PreferenceValue>(key: string, defaultValue: T): PreferenceValue;
  getData(key: string, defaultValue?: PreferenceValue): PreferenceValue | undefined {
    // A stored false, 0 or empty text is returned as it is; only a missing key takes the default.
    return this.store?.get(key) ?? defaultValue;
  }

  getString(key: string): string | undefined {
    const value = this.getData(key);
    // A value of another kind is not converted: a stored 5 gives undefined.
    return typeof value === 'string' ? value : undefined;
  }

  keys(): string[] {
    return this.store?.keys() ?? [];
  }

  /** Nothing as value removes the key. */
  async setData(key: string, value: unknown): Promise<void> {
    const store = this.opened;
    if (value === undefined || value === null) return store.set(key, undefined);
    if (!isPreference(value)) throw new Error(`Unsupported data type: ${kindOf(value)}`);
    return store.set(key, value);
  }

  /**
   * The result is true or a rejection, never false.
   */
  async saveData(key: string, value: unknown): Promise<boolean> {
    await this.setData(key, value);
    return true;
  }

  setString(key: string, text: string): Promise<void> {
    return this.setData(key, text);
  }

  /**
   * Being async turns the throw of opened into a rejection, which the catch in clearTripData
   * relies on.
   */
  async removeData(key: string): Promise<void> {
    return this.opened.set(key, undefined);
  }

  /** Removes every key, but those that `keep` names. */
  async clear(keep: (key: string) => boolean = () => false): Promise<void> {
    const store = this.opened;
    const going = store.keys().filter((key) => !keep(key));
    // The removals all start in the same turn, so the store writes them as one batch.
    await Promise.all(going.map((key) => store.set(key, undefined)));
  }

  async clearTripData(): Promise<void> {
    // Each removal has its own catch, so a failure is logged and clearTripData still resolves.
    const removals = TRIP_KEYS.map((key) =>
      this.removeData(key).catch((error) =>
        this.logger.debug(`⚠️ AppPreferences.clearTripData: Error removing key "${key}": ${error}`),
      ),
    );
    await Promise.all(removals);
  }
}

function isPreference(value: unknown): value is PreferenceValue {
  // An empty array passes; [1] does not, and setData reports it as 'List'.
  if (Array.isArray(value)) return value.every((item) => typeof item === 'string');
  return ['string', 'number', 'boolean'].includes(typeof value);
}

const kindOf = (value: unknown): string =>
  typeof value === 'object' ? (Array.isArray(value) ? 'List' : 'Map') : typeof value;
