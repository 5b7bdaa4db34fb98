/*
 * Wraps each action of `HomeRepository` in an object of its own with a single `call`, so that a
 * cubit can be given just the actions it uses. The classes add no logic: parameters go in, and the
 * repository's result comes back unchanged, failures included.
 */
import type { GeoPoint } from '../../../core/map/geometry';
import type { NoParams, UseCase } from '../../../core/network/result';
import type { TypedFailure } from '../../../core/network/typed-failures';
import type { CaptainBookingDetails, Category, CategoryStatusResponse, DriverLocation, RangeKm } from './home-entities';
import type { HomeRepository, HomeResult } from './home-repository';

/**
 * Without a second type argument a use case takes no parameters. The subclasses share this
 * constructor, which lets `home-module` build them all in one loop.
 */
abstract class HomeUseCase<T, Params = NoParams> implements UseCase<T, Params, TypedFailure> {
  constructor(protected readonly repository: HomeRepository) {}

  abstract call(params: Params): HomeResult<T>;
}

export interface ChangeDriverStatusParams {
  isOnline: boolean;
}

export class ChangeDriverStatusUseCase extends HomeUseCase<boolean, ChangeDriverStatusParams> {
  call = ({ isOnline }: ChangeDriverStatusParams) => this.repository.changeDriverStatus(isOnline);
}

export class GetCurrentLocationUseCase extends HomeUseCase<DriverLocation> {
  call = () => this.repository.getCurrentLocation();
}

export class GetCategoriesUseCase extends HomeUseCase<readonly Category[]> {
  call = () => this.repository.getCategories();
}

export interface ChangeCategoryStatusParams {
  categoryId: number;
  status: boolean;
}

export class ChangeCategoryStatusUseCase extends HomeUseCase<CategoryStatusResponse, ChangeCategoryStatusParams> {
  /**
   * The named fields are unpacked into the repository's positional arguments, id first and then
   * the wanted state.
   */
  call = ({ categoryId, status }: ChangeCategoryStatusParams) =>
    this.repository.changeCategoryStatus(categoryId, status);
}

export class GetCaptainBookingDetailsUseCase extends HomeUseCase<CaptainBookingDetails> {
  call = () => this.repository.getCaptainBookingDetails();
}

export class GetCaptainDistanceUseCase extends HomeUseCase<RangeKm | undefined> {
  call = () => this.repository.getCaptainDistance();
}

/**
 * Takes the bare number of kilometres, not an object as the two switches do.
 */
export class StoreCaptainDistanceUseCase extends HomeUseCase<RangeKm | undefined, number> {
  call = (rangeKm: number) => this.repository.storeCaptainDistance(rangeKm);
}

export class GetHeatmapUseCase extends HomeUseCase<readonly GeoPoint[], GeoPoint> {
  call = (around: GeoPoint) => this.repository.getHeatmap(around);
}
