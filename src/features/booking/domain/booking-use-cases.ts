/*
 * Gives each booking request an object with a single call method, which the cubits depend on
 * instead of the repository. Both pass the repository's Result on unchanged, failures included.
 */
import type { NoParams, UseCase } from '../../../core/network/result';
import type { TypedFailure } from '../../../core/network/typed-failures';
import type { BookingWithCaptain } from './booking-entities';
import type { BookingRepository } from './booking-repository';

export class GetAllBookingsUseCase implements UseCase<readonly BookingWithCaptain[], NoParams, TypedFailure> {
  constructor(private readonly repository: BookingRepository) {}

  /**
   * As an arrow property it keeps its this even when handed on as a bare function.
   */
  call = () => this.repository.getAllBookings();
}

export interface BookingDetailsParams {
  bookingId: number;
}

export class GetBookingDetailsUseCase implements UseCase<BookingWithCaptain, BookingDetailsParams, TypedFailure> {
  constructor(private readonly repository: BookingRepository) {}

  call = ({ bookingId }: BookingDetailsParams) => this.repository.getBookingDetails(bookingId);
}
