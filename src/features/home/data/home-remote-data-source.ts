/*
 * Makes home's calls to the backend and passes each reply to its reader. Every call runs inside
 * `operation`, so an error from the request or from the reader comes out as an `OperationFailure`
 * that begins with that call's prefix, while a `NetworkFailure` passes unchanged. Nothing is kept
 * between calls.
 */
import { objectOf } from '../../../core/format/json';
import { realText } from '../../../core/format/numbers';
import type { GeoPoint } from '../../../core/map/geometry';
import { ApiEndpoints } from '../../../core/network/api-endpoints';
import type { NetworkService } from '../../../core/network/network-client';
import { readHeatmapPoints } from './heatmap-points';
import { readCaptainBookingDetails, readCategories, readCategoryStatus, readRangeKm } from './home-models';
import { OperationFailure, operation } from './operation-failure';

export class HomeRemoteDataSource {
  constructor(private readonly network: NetworkService) {}

  changeDriverStatus = (isOnline: boolean) =>
    operation('Failed to change driver status: ', async () => {
      const reply = await this.network.put(ApiEndpoints.changeDriverStatus(String(isOnline)));
      // Stricter than the service switch: a reply without a status, or with 1 or 'true', is an
      // error here. It is thrown inside `operation`, which catches it and puts the prefix in
      // front.
      if (objectOf(reply)?.status !== true) throw new OperationFailure('Invalid response');
      return true;
    });

  getCaptainBookingDetails = () =>
    operation('Failed to get captain booking details: ', async () =>
      readCaptainBookingDetails(await this.network.get('/captain/getNetProfit')),
    );

  getCategories = () =>
    operation('Failed to get categories: ', async () => readCategories(await this.network.get('/services')));

  changeCategoryStatus = (categoryId: number, status: boolean) =>
    operation('Failed to change category status: ', async () =>
      readCategoryStatus(await this.network.put('/status-service-captain', { category_id: categoryId, status })),
    );

  /**
   * Gives undefined when the reply holds no record, so callers must expect that beside an error.
   */
  getCaptainDistance = () =>
    operation('Failed to get captain distance: ', async () =>
      readRangeKm(await this.network.get('/captain/distance/show')),
    );

  /**
   * Storing a distance also marks it as active, whatever it was before.
   */
  storeCaptainDistance = (rangeKm: number) =>
    operation('Failed to store captain distance: ', async () =>
      readRangeKm(await this.network.post('/captain/distance/store', { is_active: 1, range_km: realText(rangeKm) })),
    );

  /** The backend has gone by several names for each of these, so it is told all of them. */
  getHeatmap = ({ latitude, longitude }: GeoPoint) =>
    operation('Failed to load heatmap: ', async () => {
      const [lat, lng] = [realText(latitude), realText(longitude)];
      const place = { lat, lng, latitude: lat, longitude: lng };
      // Both radius names carry the same figure, so change them together.
      const queryParameters = { ...place, radius_km: 100_000, radius: 100_000, hours: 2 };
      return readHeatmapPoints(await this.network.get('/captain/heatmap', { queryParameters }));
    });
}
