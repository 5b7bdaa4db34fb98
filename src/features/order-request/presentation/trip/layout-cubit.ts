import { Cubit } from '../../../../core/cubit/cubit';
import { type Json, objectOf, textOf } from '../../../../core/format/json';
import { integerOf } from '../../../../core/format/numbers';
import { Failure } from '../../../../core/network/failures';
import { TransportError } from '../../../../core/network/transport-error';
import { handleException, mapFailureToMessage } from '../../../../core/network/typed-failures';
import type { AppPreferences } from '../../../../core/storage/app-preferences';
import type { OrderRequestRemoteDataSource, RideUpdate } from '../../data/order-request-remote-data-source';
import { hasReached } from '../../domain/ride-status';

export type LayoutState =
  | { kind: 'LayoutInitial' }
  | { kind: 'RideUpdateLoading' }
  | { kind: 'RideUpdateSuccess'; status: string }
  | { kind: 'RideUpdateError'; message: string }
  | { kind: 'PaymentUpdateLoading' }
  | { kind: 'PaymentUpdateSuccess' }
  | { kind: 'PaymentUpdateError'; message: string }
  | { kind: 'RatingSubmitLoading' }
  | { kind: 'RatingSubmitSuccess'; message: string }
  | { kind: 'RatingSubmitError'; message: string };

/** The backend's own words; a lost connection in the captain's language. */
function messageOf(error: unknown): string {
  if (error instanceof TransportError) return mapFailureToMessage(handleException(error));
  return (error instanceof Error ? error.message : String(error)).replaceAll('Exception: ', '').trim();
}

/** The active ride's way to the backend: each step is sent once, and counts only when the backend has taken it. */
export class LayoutCubit extends Cubit<LayoutState> {
  private isRideUpdateInFlight = false;
  private isPaymentUpdateInFlight = false;
  private isRatingInFlight = false;
  /** Sent, but the connection broke before the answer: the backend may have taken it. */
  private unanswered?: { bookingId: string; status: string };

  /** The reply to the last step that was taken; at the end of a trip it holds the money figures. */
  data?: Json;

  constructor(
    private readonly remote: OrderRequestRemoteDataSource,
    private readonly preferences: AppPreferences,
  ) {
    super({ kind: 'LayoutInitial' });
  }

  protected override same(): boolean {
    return false;
  }

  async updateCaptainRide(bookingId: string, update: RideUpdate): Promise<boolean> {
    if (this.isClosed || this.isRideUpdateInFlight) return false;
    this.isRideUpdateInFlight = true;
    this.emit({ kind: 'RideUpdateLoading' });
    try {
      if (this.preferences.getUserId() === undefined) throw new Error('Missing bookId or userId');
      if (!(await this.wasTaken(bookingId, update.status))) await this.send(bookingId, update);
      this.unanswered = undefined;
      this.emit({ kind: 'RideUpdateSuccess', status: update.status });
      return true;
    } catch (error) {
      this.emit({ kind: 'RideUpdateError', message: messageOf(error) });
      return false;
    } finally {
      this.isRideUpdateInFlight = false;
    }
  }

  private async send(bookingId: string, update: RideUpdate): Promise<void> {
    this.unanswered = { bookingId, status: update.status };
    try {
      const reply = await this.remote.updateRideStatus(bookingId, update);
      this.data = objectOf(reply.data) ?? reply;
    } catch (error) {
      // An answer may get lost and the step not; sent once more, by the browser too, it is refused as done.
      if (await this.wasTaken(bookingId, update.status)) return;
      if (error instanceof Failure) this.unanswered = undefined;
      throw error;
    }
  }

  /** Whether a step that was sent without an answer has reached the backend after all. */
  private async wasTaken(bookingId: string, status: string): Promise<boolean> {
    if (this.unanswered?.bookingId !== bookingId || this.unanswered.status !== status) return false;
    const booking = await this.remote.getOrderStatus(bookingId);
    if (!hasReached(wordOf(booking), status)) return false;
    this.data = booking;
    return true;
  }

  /** The backend's word for the booking's state; nothing when it can't be asked. */
  async fetchBookingStatus(bookingId: string): Promise<string | undefined> {
    return wordOf(await this.fetchBooking(bookingId));
  }

  async fetchBooking(bookingId: string): Promise<Json | undefined> {
    const id = integerOf(bookingId) || integerOf(bookingId.match(/\d+/)?.[0]);
    return id ? this.remote.getOrderStatus(String(id)) : undefined;
  }

  async updatePaymentStatus(bookingId: string): Promise<boolean> {
    if (this.isClosed || this.isPaymentUpdateInFlight) return false;
    this.isPaymentUpdateInFlight = true;
    this.emit({ kind: 'PaymentUpdateLoading' });
    try {
      if (!bookingId) throw new Error('Missing bookId');
      await this.remote.paidOrderRequest(bookingId);
      this.emit({ kind: 'PaymentUpdateSuccess' });
      return true;
    } catch (error) {
      this.emit({ kind: 'PaymentUpdateError', message: messageOf(error) });
      return false;
    } finally {
      this.isPaymentUpdateInFlight = false;
    }
  }

  async submitRating(bookingId: number, description: string, gratuity: number, stars: number): Promise<boolean> {
    if (this.isClosed || this.isRatingInFlight) return false;
    this.isRatingInFlight = true;
    this.emit({ kind: 'RatingSubmitLoading' });
    try {
      const message = await this.remote.submitRating(bookingId, { stars, comment: description, gratuity });
      this.emit({ kind: 'RatingSubmitSuccess', message });
      return true;
    } catch (error) {
      this.emit({ kind: 'RatingSubmitError', message: messageOf(error) });
      return false;
    } finally {
      this.isRatingInFlight = false;
    }
  }
}

export const wordOf = (booking: Json | undefined): string | undefined => textOf(booking?.statusBook ?? booking?.status);
