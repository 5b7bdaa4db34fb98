import { objectOf, textIn } from '../format/json';
import { decimalOf } from '../format/numbers';
import type { Language } from '../i18n/language-cubit';
import { ApiEndpoints } from '../network/api-endpoints';
import type { GeoPoint } from './geometry';
import { askMaps } from './maps-service';

export interface FoundAddress {
  /** May be empty. */
  address: string;
  point?: GeoPoint;
  /** What kind of place it is, such as "route" or "street_address". */
  types: readonly string[];
}

/** Addresses of places, and places of addresses. Both answer nothing when the service can't be asked or finds none. */
export class Geocoding {
  async search(text: string): Promise<FoundAddress[] | undefined> {
    return readAddresses(await askMaps(ApiEndpoints.geocodingUrl(encodeURIComponent(text))));
  }

  /** The best address comes first. Without a language the service takes the browser's. */
  async lookUp({ latitude, longitude }: GeoPoint, language?: Language): Promise<FoundAddress[] | undefined> {
    const address = ApiEndpoints.reverseGeocodingUrl(latitude, longitude);
    return readAddresses(await askMaps(language ? `${address}&language=${language}` : address));
  }
}

export function readAddresses(reply: unknown): FoundAddress[] | undefined {
  const results = objectOf(reply)?.results;
  if (!Array.isArray(results) || results.length === 0) return undefined;
  return results.map((result) => {
    const entry = objectOf(result) ?? {};
    const place = objectOf(objectOf(entry.geometry)?.location);
    const [latitude, longitude] = [decimalOf(place?.lat), decimalOf(place?.lng)];
    return {
      address: textIn(entry.formatted_address)?.trim() ?? '',
      point: latitude === undefined || longitude === undefined ? undefined : { latitude, longitude },
      types: Array.isArray(entry.types) ? entry.types.map(String) : [],
    };
  });
}
