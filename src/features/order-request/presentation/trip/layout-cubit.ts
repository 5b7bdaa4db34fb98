import { Cubit } from '../../../../core/cubit/cubit';
import { type Json, objectOf } from '../../../../core/format/json';
import { integerOf } from '../../../../core/format/numbers';
import { Failure } from '../../../../core/network/failures';
import { TransportError } from '../../../../core/network/transport-error';
import { handleException, mapFailureToMessage } from '../../../../core/network/typed-failures';
import type { AppPreferences } from '../../../../core/storage/app-preferences';
import type { OrderRequestRemoteDataSource, RideUpdate } from '../../data/order-request-remote-data-source';
import { hasReached, wordOf } from '../../domain/ride-status';

export type LayoutState =
  | { kind: 'LayoutInitial' }
  | { kind: 'RideUpdateLoading' }
  | { kind: 'RideUpdateSuccess'; status: string }
  | { kind: 'RideUpdateError'; status: string; message: string }
  | { kind: 'PaymentUpdateLoading' }
  | { kind: 'PaymentUpdateSuccess' }
  | { kind: 'PaymentUpdateError'; message: string }
  | { kind: 'RatingSubmitLoading' }
  | { kind: 'RatingSubmitSuccess'; message: string }
  | { kind: 'RatingSubmitError'; message: string };

/** Unanswered: the connection broke, and the backend may have taken the step or not. */
export type StepOutcome = 'taken' | 'takenBefore' | 'refused' | 'unanswered';

/** A broken backend answers too, but its answer doesn't tell how far it got. */
const isAnswer = (error: unknown): boolean =>
  !(error instanceof TransportError) && !(error instanceof Failure && (error.status ?? 0) >= 500);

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

  /** `mayHaveArrived`: the same step was sent before, and nobody knows whether the backend has taken it. */
  async updateCaptainRide(bookingId: string, update: RideUpdate, mayHaveArrived = false): Promise<StepOutcome> {
    if (this.isClosed || this.isRideUpdateInFlight) return 'refused';
    this.isRideUpdateInFlight = true;
    this.emit({ kind: 'RideUpdateLoading' });
    try {
      if (this.preferences.getUserId() === undefined) throw new Error('Missing bookId or userId');
      const wasTaken = mayHaveArrived && (await this.hasTaken(bookingId, update.status));
      if (!wasTaken) await this.send(bookingId, update);
      this.emit({ kind: 'RideUpdateSuccess', status: update.status });
      return wasTaken ? 'takenBefore' : 'taken';
    } catch (error) {
      this.emit({ kind: 'RideUpdateError', status: update.status, message: messageOf(error) });
      return isAnswer(error) ? 'refused' : 'unanswered';
    } finally {
      this.isRideUpdateInFlight = false;
    }
  }

  private async send(bookingId: string, update: RideUpdate): Promise<void> {
    try {
      const reply = await this.remote.updateRideStatus(bookingId, update);
      this.data = objectOf(reply.data) ?? reply;
    } catch (error) {
      // An answer may get lost and the step not; sent once more, by the browser too, it is refused as done.
      if (await this.hasTaken(bookingId, update.status)) return;
      throw error;
    }
  }

  private async hasTaken(bookingId: string, status: string): Promise<boolean> {
    const booking = await this.remote.getOrderStatus(bookingId);
    if (!hasReached(wordOf(booking), status)) return false;
    this.data = booking;
    return true;
  }

  /** The booking as the backend has it now; nothing when it can't be asked. */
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

  async submitRating(bookingId: number, description: string, gratuity: number, stars: number): Promise<void> {
    if (this.isClosed || this.isRatingInFlight) return;
    this.isRatingInFlight = true;
    this.emit({ kind: 'RatingSubmitLoading' });
    try {
      const message = await this.remote.submitRating(bookingId, { stars, comment: description, gratuity });
      this.emit({ kind: 'RatingSubmitSuccess', message });
    } catch (error) {
      this.emit({ kind: 'RatingSubmitError', message: messageOf(error) });
    } finally {
      this.isRatingInFlight = false;
    }
  }
}
