/*
 * Wires the booking feature into the locator: one data source and one repository serve both use
 * cases, and each use case feeds its own cubit. NetworkService is not registered here, so the
 * locator must know it before a cubit is requested.
 */
import type { Locator } from '../../core/di/locator';
import { NetworkService } from '../../core/network/network-client';
import { BookingRemoteDataSource } from './data/booking-remote-data-source';
import { BookingRepositoryImpl } from './data/booking-repository-impl';
import { BookingRepository } from './domain/booking-repository';
import { GetAllBookingsUseCase, GetBookingDetailsUseCase } from './domain/booking-use-cases';
import { BookingCubit } from './presentation/booking-cubit';
import { BookingDetailsCubit } from './presentation/booking-details-cubit';

export function register(sl: Locator): void {
  sl.lazySingleton(BookingRemoteDataSource, () => new BookingRemoteDataSource(sl.get(NetworkService)));
  sl.lazySingleton(BookingRepository, () => new BookingRepositoryImpl(sl.get(BookingRemoteDataSource)));
  sl.lazySingleton(GetAllBookingsUseCase, () => new GetAllBookingsUseCase(sl.get(BookingRepository)));
  sl.lazySingleton(GetBookingDetailsUseCase, () => new GetBookingDetailsUseCase(sl.get(BookingRepository)));
  // List and details have separate cubits, registered with factory because they hold the state of
  // a page.
  sl.factory(BookingCubit, () => new BookingCubit(sl.get(GetAllBookingsUseCase)));
  sl.factory(BookingDetailsCubit, () => new BookingDetailsCubit(sl.get(GetBookingDetailsUseCase)));
}
