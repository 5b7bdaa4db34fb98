import { firstOf, isObject, type Json, objectOf, textOf } from '../../../core/format/json';
import { decimalOf, integerOf } from '../../../core/format/numbers';
import { ApiEndpoints } from '../../../core/network/api-endpoints';
import { ServerFailure } from '../../../core/network/failures';
import type { HttpClient, Method } from '../../../core/network/http-client';
import { TransportError } from '../../../core/network/transport-error';
import type { OrderRequest } from '../../../core/order/order-request';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import { isDrivenBy, normalizeStatus, stepOf, wordOf } from '../domain/ride-status';
import { nextCaptainBody } from './send-to-captain';

const CANCELLED_BY_CLIENT = 'هذا الطلب تم إلغاؤه من قبل العميل';
const isTakenBack = (word = ''): boolean => stepOf(word) === 'cancelled' || normalizeStatus(word) === 'rejected';

/** A reply as it came, also a refusing one. Only a lost connection is an error. */
interface Answer {
  status: number;
  body: unknown;
}

export interface RideUpdate {
  status: string;
  startsTrip: boolean;
  amount?: number;
  cancelReason?: number;
  newAmount?: string;
}

const words = (body: unknown): string | undefined => {
  const reply = objectOf(body) ?? {};
  return textOf(reply.message) || textOf(reply.error);
};

/** Every call of a ride from its request to its payment. */
export class OrderRequestRemoteDataSource {
  constructor(
    private readonly client: HttpClient,
    private readonly preferences: AppPreferences,
  ) {}

  private async ask(method: Method, path: string, body?: Json): Promise<Answer> {
    try {
      const reply = await this.client.request(method, path, { body });
      // A page where JSON should be comes from somebody else, such as the sign-in of a public network.
      if (typeof reply.body === 'string') throw new TransportError('connectionError', reply.request);
      return reply;
    } catch (error) {
      if (error instanceof TransportError && error.reply) return error.reply;
      throw error;
    }
  }

  private captainId = (): string => String(this.preferences.getUserId() ?? '');

  /** The booking as the backend has it now; nothing when it can't be asked. */
  async getOrderStatus(orderId: string): Promise<Json | undefined> {
    try {
      const { status, body } = await this.ask('GET', ApiEndpoints.getBookingDetails(orderId));
      if (status !== 200 || !isObject(body)) return undefined;
      const data = objectOf(body.data) ?? body;
      return objectOf(data.booking) ?? data;
    } catch {
      return undefined;
    }
  }

  async acceptOrderRequest(orderId: string): Promise<void> {
    const booking = await this.getOrderStatus(orderId);
    if (isTakenBack(wordOf(booking))) throw new ServerFailure(CANCELLED_BY_CLIENT);
    // An earlier acceptance has arrived, only its answer got lost.
    if (isDrivenBy(booking, this.captainId())) return;

    const { status, body } = await this.ask('PUT', ApiEndpoints.updateBookingStatus(orderId), {
      status: 'confirmed',
      captain_id: this.captainId(),
    });
    if (status === 200 && objectOf(body)?.status !== false) return;
    // Sent once more by the browser, over a connection that broke, it is refused as done.
    if (isDrivenBy(await this.getOrderStatus(orderId), this.captainId())) return;
    // What the captain owes comes as a bare number; the dialog shows it beside the message.
    const owed = objectOf(body)?.data;
    const message = words(body) ?? 'Failed to accept order request';
    throw new ServerFailure(decimalOf(owed) === undefined ? message : `${message}||amount:${owed}`, status);
  }

  async rejectOrderRequest(orderId: string): Promise<void> {
    const { status, body } = await this.ask('PUT', ApiEndpoints.updateBookingStatus(orderId), {
      status: 'cancelled',
      captain_id: this.captainId(),
      cancel_reason: await this.firstCancelReason(),
    });
    if (status === 200 && objectOf(body)?.status !== false) return;
    throw new ServerFailure(words(body) ?? 'فشل في رفض الطلب', status);
  }

  /** Offers a declined request to the next captain. Nobody waits for it, and its failure changes nothing here. */
  sendToCaptainBackground(order: OrderRequest): void {
    const captain = integerOf(this.preferences.getCaptainData()?.user_id);
    const body = captain === undefined ? undefined : nextCaptainBody(order, captain);
    if (body) this.ask('POST', '/booking/sendToCaptain', body).catch(() => undefined);
  }

  private async firstCancelReason(): Promise<number> {
    const { body } = await this.ask('GET', '/booking/questions').catch(() => ({ body: undefined }));
    const reasons = objectOf(body)?.data;
    for (const reason of Array.isArray(reasons) ? reasons : []) {
      const id = integerOf(isObject(reason) ? firstOf(reason, ['id', 'question_id']) : reason);
      if (id !== undefined && id > 0) return id;
    }
    return 1;
  }

  /** Gives the backend's reply, which carries the money figures once the trip has ended. */
  async updateRideStatus(bookingId: string, update: RideUpdate): Promise<Json> {
    const { status, body } = await this.ask('PUT', ApiEndpoints.updateBookingStatus(bookingId), {
      status: update.status,
      captain_id: this.captainId(),
      ...(update.cancelReason !== undefined && { cancel_reason: update.cancelReason }),
      ...(update.newAmount !== undefined && { new_amount: update.newAmount }),
      ...(update.amount !== undefined && { amount: update.amount }),
      status_start_trip: update.startsTrip,
    });
    if (status !== 200 && status !== 201) {
      throw new ServerFailure(
        words(body) ?? (isObject(body) ? 'Server error' : `Server returned status ${status}`),
        status,
      );
    }
    if (objectOf(body)?.status === false) throw new ServerFailure(words(body) ?? 'Failed to update order status');
    return objectOf(body) ?? {};
  }

  /** A ride that is already paid counts as paid. */
  async paidOrderRequest(bookingId: string): Promise<void> {
    const { status, body } = await this.ask('POST', '/payment', { booking_id: bookingId });
    const message = words(body) ?? '';
    const accepted = (status === 200 || status === 201) && objectOf(body)?.status === true;
    const before = status === 400 && /already paid|paid already/i.test(message);
    if (!accepted && !before) {
      throw new ServerFailure(
        `Failed to update payment status: ${message || 'Failed to update payment status'}`,
        status,
      );
    }
  }

  async submitRating(bookingId: number, rating: { stars: number; comment: string; gratuity: number }): Promise<string> {
    const { status, body } = await this.ask('POST', '/gratuity', {
      gratuity: rating.gratuity,
      booking_id: bookingId,
      rating: String(Math.trunc(rating.stars)),
      ...(rating.comment !== '' && { description: rating.comment }),
    });
    if (status < 200 || status > 299 || objectOf(body)?.status === false) {
      throw new ServerFailure(words(body) ?? 'Rating submission failed', status);
    }
    return textOf(objectOf(body)?.message) ?? 'Rating submitted successfully';
  }
}
