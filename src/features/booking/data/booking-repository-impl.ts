/*
 * Passes both calls to the remote source through attemptTyped, so an error in fetching or reading
 * arrives as a failed Result instead of a rejection.
 */
import { attemptTyped } from '../../../core/network/typed-failures';
import type { BookingRepository } from '../domain/booking-repository';
import type { BookingRemoteDataSource } from './booking-remote-data-source';

export class BookingRepositoryImpl implements BookingRepository {
  constructor(private readonly remote: BookingRemoteDataSource) {}

  getAllBookings = () => attemptTyped(() => this.remote.getAllBookings());
  getBookingDetails = (bookingId: number) => attemptTyped(() => this.remote.getBookingDetails(bookingId));
}
