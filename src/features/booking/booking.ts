import { Feature } from '../../core/navigation/feature';

export { readBooking } from './data/booking-model';
export { type BookingEntity, type BookingWithCaptain, effectivePromoCode } from './domain/booking-entities';
export { GetAllBookingsUseCase } from './domain/booking-use-cases';
export { BookingCubit, type BookingFilter, type BookingState } from './presentation/booking-cubit';

/** The captain's rides, past and present. */
export const bookingFeature = new Feature('booking', () => import('./booking-module'));
