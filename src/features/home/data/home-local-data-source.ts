import type { PositionSource } from '../../../core/location/position-source';
import type { Geocoding } from '../../../core/map/geocoding';
import type { GeoPoint } from '../../../core/map/geometry';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import { cachedPlace } from '../domain/cached-place';
import type { DriverLocation } from '../domain/home-entities';
import { OperationFailure } from './operation-failure';

const SEARCH_LIMIT = 4000;

const REFUSED = {
  denied: 'Location permissions are denied',
  deniedForever: 'Location permissions are permanently denied',
};

/** What the phone itself knows: where the captain is, and whether he was online. */
export class HomeLocalDataSource {
  constructor(
    private readonly positions: Pick<PositionSource, 'permission' | 'requestPermission' | 'current' | 'lastKnown'>,
    private readonly addresses: Pick<Geocoding, 'lookUp'>,
    private readonly preferences: AppPreferences,
  ) {}

  saveDriverStatus(isOnline: boolean): Promise<void> {
    return this.preferences.setBool(isOnline);
  }

  getCachedDriverLocation(): DriverLocation | undefined {
    const place = cachedPlace(this.preferences);
    return place && { ...place, address: this.preferences.getDriverAddress() };
  }

  /** Where the phone is; when it can't tell, where it was last. */
  async getCurrentLocation(): Promise<DriverLocation> {
    try {
      const { latitude, longitude } = await this.findPlace();
      void this.keep({ latitude, longitude });
      return { latitude, longitude, address: this.preferences.getDriverAddress() };
    } catch (error) {
      const cached = this.getCachedDriverLocation();
      if (cached) return cached;
      throw error instanceof OperationFailure
        ? error
        : new OperationFailure(`Failed to get current location: ${error}`);
    }
  }

  private async findPlace(): Promise<GeoPoint> {
    const { positions } = this;
    let permission = await positions.permission();
    if (permission === 'denied') permission = await positions.requestPermission();
    if (permission !== 'granted') throw new OperationFailure(REFUSED[permission]);
    const place = await positions.current(SEARCH_LIMIT).catch(() => positions.lastKnown);
    if (!place) throw new OperationFailure('Failed to acquire location');
    return place;
  }

  /** For the next start. The map doesn't wait for the address, so that one is told at the next call. */
  private async keep(place: GeoPoint): Promise<void> {
    try {
      await Promise.all([
        this.preferences.setDriverLatitude(place.latitude),
        this.preferences.setDriverLongitude(place.longitude),
      ]);
      const [best] = (await this.addresses.lookUp(place)) ?? [];
      if (best?.address) await this.preferences.setDriverAddress(best.address);
    } catch {
      // What could not be kept is only missing as a first guess.
    }
  }
}
