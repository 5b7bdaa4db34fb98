/*
 * The contract between the use cases and the data layer: callers check the Result for a
 * TypedFailure and need no catch for it.
 */
import type { Result } from '../../../core/network/result';
import type { TypedFailure } from '../../../core/network/typed-failures';
import type { BookingWithCaptain } from './booking-entities';

export abstract class BookingRepository {
  /** In the backend's order. */
  abstract getAllBookings(): Promise<Result<readonly BookingWithCaptain[], TypedFailure>>;
  abstract getBookingDetails(bookingId: number): Promise<Result<BookingWithCaptain, TypedFailure>>;
}
