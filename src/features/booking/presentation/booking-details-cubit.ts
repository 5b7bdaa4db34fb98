/*
 * Loads the details of one ride while keeping an earlier one visible. A cached ride may be shown
 * first; getBookingDetails then carries it through the loading state and, if the request fails,
 * into the error state. A turn counter makes sure that only the latest request sets the final
 * state.
 */
import { Cubit } from '../../../core/cubit/cubit';
import { mapFailureToMessage } from '../../../core/network/typed-failures';
import type { BookingWithCaptain } from '../domain/booking-entities';
import type { GetBookingDetailsUseCase } from '../domain/booking-use-cases';

/** While it loads, and when that fails, the ride that was on screen stays there. */
export type BookingDetailsState =
  | { kind: 'BookingDetailsInitial' }
  | { kind: 'BookingDetailsLoading'; booking?: BookingWithCaptain }
  | { kind: 'BookingDetailsLoaded'; booking: BookingWithCaptain; isCached: boolean }
  | { kind: 'BookingDetailsError'; message: string; booking?: BookingWithCaptain };

export class BookingDetailsCubit extends Cubit<BookingDetailsState> {
  private turns = 0;

  constructor(private readonly getDetails: GetBookingDetailsUseCase) {
    super({ kind: 'BookingDetailsInitial' });
  }

  /** Shows what the list already knows, until the backend's own record is there. */
  showCachedBooking(booking: BookingWithCaptain): void {
    this.emit({ kind: 'BookingDetailsLoaded', booking, isCached: true });
  }

  async getBookingDetails(bookingId: number): Promise<void> {
    const turn = ++this.turns;
    // Must be read before the loading state is emitted. Each state but the initial one can carry a
    // ride, so a second load started during the first still finds it.
    const shown = this.state.kind === 'BookingDetailsInitial' ? undefined : this.state.booking;
    this.emit({ kind: 'BookingDetailsLoading', booking: shown });
    const result = await this.getDetails.call({ bookingId });
    // A later call has taken over, perhaps for another ride, so this answer is dropped.
    if (turn !== this.turns) return;
    this.emit(
      result.ok
        ? { kind: 'BookingDetailsLoaded', booking: result.value, isCached: false }
        : { kind: 'BookingDetailsError', message: mapFailureToMessage(result.failure), booking: shown },
    );
  }
}
