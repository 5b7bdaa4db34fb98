import type { GeoPoint } from '../../../core/map/geometry';
import type { AppPreferences } from '../../../core/storage/app-preferences';

/** Where the captain was last. Two zeros stand for no place. */
export function cachedPlace(preferences: AppPreferences): GeoPoint | undefined {
  const latitude = preferences.getDriverLatitudeSync();
  const longitude = preferences.getDriverLongitudeSync();
  const isKnown = latitude !== undefined && longitude !== undefined && (latitude !== 0 || longitude !== 0);
  return isKnown ? { latitude, longitude } : undefined;
}
