/*
 * Binds backend paths to calls that give typed models. Small factories take a path while the
 * instance is being built and return a generic function that takes the id, form and reader later,
 * when a feature calls it. Those calls run through `model`, which checks that the reply is an
 * object before the reader sees it. Operations that promise no model use `body` directly and
 * return the decoded reply as it came.
 */
import { FormatError, isObject, type Json, objectOf } from '../format/json';
import { ApiEndpoints } from './api-endpoints';
import type { HttpClient, Method, RequestOptions } from './http-client';

/** Reads a feature's model from the reply's object. */
export type ModelReader<T> = (json: Json) => T;

/**
 * One operation for each path of the service-order features. The models belong to the features, so each call brings
 * the reader of its own. Errors are thrown; the repositories turn them into an `ApiResult`.
 */
export class ApiService {
  constructor(private readonly client: HttpClient) {}

  /**
   * Drops the status and headers and keeps the decoded body. Nothing is caught, so whatever the
   * client throws reaches the caller unchanged.
   */
  private async body(method: Method, path: string, options?: RequestOptions): Promise<unknown> {
    return (await this.client.request(method, path, options)).body;
  }

  private async model<T>(read: ModelReader<T>, method: Method, path: string, options?: RequestOptions): Promise<T> {
    const body = await this.body(method, path, options);
    // Readers index into the reply at once, so a body that is no object stops here with a
    // `FormatError`. An empty reply is decoded to `undefined` and ends the same way, even when its
    // status was a success.
    if (!isObject(body)) throw new FormatError('reply', 'an object');
    return read(body);
  }

  /**
   * Field initialisers run from top to bottom, so the five factories must stay above the fields
   * that call them; moved below, they would still be undefined during construction. The query is
   * fixed along with the path, and callers cannot add to it.
   */
  private list =
    (path: string, query?: Json) =>
    <T>(read: ModelReader<T>) =>
      this.model(read, 'GET', path, { query });

  /**
   * `one('/towOrder')` called with id 7 asks for `/towOrder/7`.
   */
  private one =
    (path: string) =>
    <T>(id: number, read: ModelReader<T>) =>
      this.model(read, 'GET', `${path}/${id}`);

  private create =
    (path: string) =>
    <T>(form: FormData, read: ModelReader<T>) =>
      this.model(read, 'POST', `${path}/store`, { body: form });

  /**
   * An update is a POST with the id in the path: id 7 under `/radarAlert` goes to
   * `/radarAlert/update/7`.
   */
  private update =
    (path: string) =>
    <T>(id: number, form: FormData, read: ModelReader<T>) =>
      this.model(read, 'POST', `${path}/update/${id}`, { body: form });

  /**
   * Sends no body, but the reply must still be an object, or the promise rejects although the
   * server accepted the call.
   */
  private remove =
    (path: string) =>
    <T>(id: number, read: ModelReader<T>) =>
      this.model(read, 'POST', `${path}/delete/${id}`);

  // Road alerts
  getRadarAlerts = this.list('/radarAlert');
  getRadars = this.list('/radar');
  createRadarAlert = this.create('/radarAlert');
  updateRadarAlert = this.update('/radarAlert');
  deleteRadarAlert = this.remove('/radarAlert');

  // Car services and their reports
  getCarServiceOrders = this.list('/carServiceOrder');
  createCarServiceOrder = this.create('/carServiceOrder');
  getCarServiceOrderReports = this.list('/carServiceOrderReport');
  /**
   * The identity reader hands back the raw object, after the same check as for any other model.
   */
  getCarServiceSettings = () => this.model((json) => json, 'GET', '/carServiceSetting');
  getServiceTypes = this.list('/serviceType');

  /** The backend may answer with anything here; without an object the model reads an empty one. */
  async createCarServiceOrderReport<T>(form: FormData, read: ModelReader<T>): Promise<T> {
    // Only the shape of the body is forgiven. A refused status or a lost connection still throws
    // before the reader runs.
    return read(objectOf(await this.body('POST', '/carServiceOrderReport/store', { body: form })) ?? {});
  }

  // Car wash, maintenance, towing
  getCarWashOrders = this.list('/carWashOrder');
  getCarWashOrderById = this.one('/carWashOrder');
  createCarWashOrder = this.create('/carWashOrder');
  updateCarWashOrder = this.update('/carWashOrder');
  deleteCarWashOrder = this.remove('/carWashOrder');
  getMaintenanceOrders = this.list('/maintenanceOrder');
  getMaintenanceOrderById = this.one('/maintenanceOrder');
  createMaintenanceOrder = this.create('/maintenanceOrder');
  updateMaintenanceOrder = this.update('/maintenanceOrder');
  getTowOrders = this.list('/towOrder');
  getTowOrderById = this.one('/towOrder');
  createTowOrder = this.create('/towOrder');
  updateTowOrder = this.update('/towOrder');

  /**
   * Written out because `remove` has no place for a form, and this deletion sends one along with
   * the id.
   */
  deleteTowOrder<T>(id: number, form: FormData, read: ModelReader<T>): Promise<T> {
    return this.model(read, 'POST', `/towOrder/delete/${id}`, { body: form });
  }

  /** Sends the client a new one-time code for his order. */
  createNewOtp(orderKind: string, id: number): Promise<unknown> {
    return this.body('GET', ApiEndpoints.createNewOtp(orderKind, id));
  }

  // CliQ transfers and gifts
  getClickTransfers = this.list('/click');
  getClickTransferById = this.one('/click');
  createClickTransfer = this.create('/click');
  getGifts = this.list('/gift');
  getGiftById = this.one('/gift');
  createGift = this.create('/gift');
  deleteGift = this.remove('/gift');

  // Intercity trips and deliveries
  getFavoriteGovernorates = this.list('/favoriteGovernorates');
  getAllDestinationPrices = this.list('/allDestinationPrices');
  /**
   * Results in `/allDestinations?type=governorate` on each call.
   */
  getAllDestinations = this.list('/allDestinations', { type: 'governorate' });
  createGovernorateOrder = this.create('/governorate');
  getFavouriteTalabats = this.list('/favoriteTalabats');
  getFavouriteTalabatById = this.one('/favoriteTalabats');

  getDataByPhone<T>(phone: string, read: ModelReader<T>): Promise<T> {
    // The phone goes in as a query value and is therefore percent-encoded: a leading `+` travels
    // as `%2B` instead of being read as a space.
    return this.model(read, 'GET', '/getDataByPhone', { query: { phone } });
  }

  // Promotions
  getPromotions = () => this.body('GET', '/promotions');
  /**
   * A plain object, unlike the forms above, so it goes out as JSON. The reply is returned without
   * an object check.
   */
  applyPromotion = (promotion: Json) => this.body('POST', '/promotions', { body: promotion });
  getTalabatPromotions = () => this.body('GET', '/promotions/talabat');
  applyTalabatPromotion = (promotion: Json) => this.body('POST', '/promotions/talabat', { body: promotion });
}
