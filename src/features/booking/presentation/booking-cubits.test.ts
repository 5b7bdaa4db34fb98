// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import type { NetworkService } from '../../../core/network/network-client';
import { BookingRemoteDataSource } from '../data/booking-remote-data-source';
import { BookingRepositoryImpl } from '../data/booking-repository-impl';
import { GetAllBookingsUseCase, GetBookingDetailsUseCase } from '../domain/booking-use-cases';
import { BookingCubit, type BookingFilter } from './booking-cubit';
import { BookingDetailsCubit } from './booking-details-cubit';

/**
 * Only the network's get is faked; the data source, repository, use cases and cubits are the real
 * ones, so these tests run through all layers.
 */
const get = vi.fn();
const repository = new BookingRepositoryImpl(new BookingRemoteDataSource({ get } as unknown as NetworkService));

test('a filter shows the rides with its word in any letter case, also after a failed reload', async () => {
  const cubit = new BookingCubit(new GetAllBookingsUseCase(repository));
  const words = ['Completed', 'completed ', 'cancelled'];
  // The index serves as the id, so the expected lists below can name the rides by position.
  get.mockResolvedValueOnce({ data: words.map((statusBook, id) => ({ booking: { id, statusBook } })) });
  await cubit.getAllBookings();
  // The second load fails, which replaces the state but not the list that the cubit holds.
  get.mockRejectedValueOnce(new Error('broken'));
  await cubit.getAllBookings();
  expect(cubit.state).toEqual({ kind: 'BookingError', message: 'Exception: broken' });

  // Gives the ids on show, or false when the state is not BookingLoaded, so a wrong state can't
  // pass for an empty list.
  const shown = (filter: BookingFilter) => {
    cubit.filterBookings(filter);
    return cubit.state.kind === 'BookingLoaded' && cubit.state.bookings.map(({ booking }) => booking.id);
  };
  // Ride 1 appears under All only, because its word ends in a space.
  expect([shown('All'), shown('Completed'), shown('Cancelled'), shown('Pending')]).toEqual([[0, 1, 2], [0], [2], []]);
});

test('a ride that is on screen stays there when its details do not come', async () => {
  const cubit = new BookingDetailsCubit(new GetBookingDetailsUseCase(repository));
  get.mockResolvedValueOnce({ data: { booking: { id: 5 } } });
  await cubit.getBookingDetails(5);
  const { state } = cubit;
  expect(state).toMatchObject({ kind: 'BookingDetailsLoaded', isCached: false, booking: { booking: { id: 5 } } });
  // A reply without data makes the data source throw; the error state must still carry ride 5 from
  // the load before.
  get.mockResolvedValueOnce({ data: null });
  await cubit.getBookingDetails(5);
  expect(cubit.state).toMatchObject({
    kind: 'BookingDetailsError',
    message: 'Exception: Booking data not found in response',
    booking: { booking: { id: 5 } },
  });
});
