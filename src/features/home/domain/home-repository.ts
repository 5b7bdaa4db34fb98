/*
 * Sets out what home's domain may ask for, without saying where the answers come from. It is an
 * abstract class and not an interface, so it exists at run time and can be the key under which the
 * locator finds its implementation.
 */
import type { GeoPoint } from '../../../core/map/geometry';
import type { Result } from '../../../core/network/result';
import type { TypedFailure } from '../../../core/network/typed-failures';
import type { CaptainBookingDetails, Category, CategoryStatusResponse, DriverLocation, RangeKm } from './home-entities';

/**
 * Failures travel as values in the result, with their type in the signature.
 */
export type HomeResult<T> = Promise<Result<T, TypedFailure>>;

export abstract class HomeRepository {
  abstract changeDriverStatus(isOnline: boolean): HomeResult<boolean>;
  abstract getCurrentLocation(): HomeResult<DriverLocation>;
  abstract getCategories(): HomeResult<readonly Category[]>;
  abstract changeCategoryStatus(categoryId: number, status: boolean): HomeResult<CategoryStatusResponse>;
  abstract getCaptainBookingDetails(): HomeResult<CaptainBookingDetails>;
  abstract getCaptainDistance(): HomeResult<RangeKm | undefined>;
  abstract storeCaptainDistance(rangeKm: number): HomeResult<RangeKm | undefined>;
  /** Where people have asked for rides in the last hours. */
  abstract getHeatmap(around: GeoPoint): HomeResult<readonly GeoPoint[]>;
}
