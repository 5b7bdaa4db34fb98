/*
 * Describes, as types alone, the parts of the phone and of the live connections that home relies
 * on, so that home depends on these shapes and not on the classes behind them.
 */
import type { DriverLocation } from './home-entities';

type Place = Pick<DriverLocation, 'latitude' | 'longitude'>;
type LocationPermission = 'granted' | 'denied' | 'deniedForever';

/** What home needs of the phone and of the connections that follow the captain's online switch. */
export abstract class HomeServices {
  abstract readonly positions: {
    readonly lastKnown?: Place;
    permission(): Promise<LocationPermission>;
    requestPermission(): Promise<LocationPermission>;
    current(timeLimit: number): Promise<Place>;
  };
  /**
   * May resolve to undefined or to an empty list, so check for both before taking an address.
   */
  abstract readonly addresses: { lookUp(place: Place): Promise<readonly { address: string }[] | undefined> };
  abstract readonly location: { startLocationUpdates(): Promise<void>; stopLocationUpdates(): void };
  abstract readonly realtime: { initializePusher(): Promise<void>; retryConnection(): Promise<void> };
  abstract readonly incomingOrders: { setDriverOnline(isOnline: boolean): Promise<void> };
}
