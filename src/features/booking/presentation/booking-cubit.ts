/*
 * Loads the captain's rides and emits them through a filter. The full list stays in the cubit, so
 * changing the filter needs no new request, and a failed reload leaves the earlier list in place.
 */
import { Cubit } from '../../../core/cubit/cubit';
import { mapFailureToMessage } from '../../../core/network/typed-failures';
import type { BookingWithCaptain } from '../domain/booking-entities';
import type { GetAllBookingsUseCase } from '../domain/booking-use-cases';

export type BookingFilter = 'All' | 'Pending' | 'Confirmed' | 'Completed' | 'Cancelled';

export type BookingState =
  | { kind: 'BookingInitial' }
  | { kind: 'BookingLoading' }
  | { kind: 'BookingLoaded'; bookings: readonly BookingWithCaptain[]; filter: BookingFilter }
  | { kind: 'BookingError'; message: string };

/** The captain's rides, of which a filter shows some. */
export class BookingCubit extends Cubit<BookingState> {
  private all: readonly BookingWithCaptain[] = [];
  private filter: BookingFilter = 'All';
  /**
   * Number of the latest load; an answer that belongs to an older one is dropped.
   */
  private turns = 0;

  constructor(private readonly getAll: GetAllBookingsUseCase) {
    super({ kind: 'BookingInitial' });
  }

  async getAllBookings(): Promise<void> {
    const turn = ++this.turns;
    this.emit({ kind: 'BookingLoading' });
    const result = await this.getAll.call();
    // Without this, a slow first reply could overwrite the result of a later reload.
    if (turn !== this.turns) return;
    if (result.ok) {
      this.all = result.value;
      // Uses the filter as it is now, so one chosen during the load still holds.
      this.filterBookings(this.filter);
    } else {
      this.emit({ kind: 'BookingError', message: mapFailureToMessage(result.failure) });
    }
  }

  filterBookings(filter: BookingFilter): void {
    this.filter = filter;
    // Only letter case is evened out: 'completed' matches Completed, 'completed ' with a space
    // does not.
    const word = filter.toLowerCase();
    const bookings =
      filter === 'All' ? this.all : this.all.filter(({ booking }) => booking.statusBook.toLowerCase() === word);
    this.emit({ kind: 'BookingLoaded', bookings, filter });
  }
}
