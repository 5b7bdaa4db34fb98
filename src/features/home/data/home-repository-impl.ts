/*
 * Joins the backend and the phone behind the one repository that home's domain knows. Each call
 * runs through `attemptTyped`, which turns what the data sources throw into the typed result of
 * `HomeRepository`. Only the online switch touches both sources; the other calls pass straight to
 * one of them.
 */
import type { GeoPoint } from '../../../core/map/geometry';
import { attemptTyped } from '../../../core/network/typed-failures';
import type { Logger } from '../../../core/platform/logger';
import type { HomeRepository } from '../domain/home-repository';
import type { HomeLocalDataSource } from './home-local-data-source';
import type { HomeRemoteDataSource } from './home-remote-data-source';

export class HomeRepositoryImpl implements HomeRepository {
  constructor(
    private readonly remote: HomeRemoteDataSource,
    private readonly local: HomeLocalDataSource,
    private readonly logger: Logger,
  ) {}

  changeDriverStatus = (isOnline: boolean) =>
    attemptTyped(async () => {
      // The backend goes first: if it refuses, this throws and nothing is saved, so the phone
      // doesn't record a switch that failed.
      const changed = await this.remote.changeDriverStatus(isOnline);
      // The backend has switched: a phone that can't write it down doesn't undo that.
      await this.local
        .saveDriverStatus(isOnline)
        .catch((error) => this.logger.error('Failed to save driver status: ', error));
      // Reached even when saving failed, because the catch above only logs the error.
      return changed;
    });

  getCurrentLocation = () => attemptTyped(() => this.local.getCurrentLocation());
  getCategories = () => attemptTyped(() => this.remote.getCategories());
  changeCategoryStatus = (categoryId: number, status: boolean) =>
    attemptTyped(() => this.remote.changeCategoryStatus(categoryId, status));
  getCaptainBookingDetails = () => attemptTyped(() => this.remote.getCaptainBookingDetails());
  getCaptainDistance = () => attemptTyped(() => this.remote.getCaptainDistance());
  storeCaptainDistance = (rangeKm: number) => attemptTyped(() => this.remote.storeCaptainDistance(rangeKm));
  getHeatmap = (around: GeoPoint) => attemptTyped(() => this.remote.getHeatmap(around));
}
