import type { BookingEntity } from '#booking';
import type { CaptainBookingDetails, Category, CategoryStatusResponse, DriverLocation } from '../domain/home-entities';

/**
 * What has just happened at home. Several loads run side by side, so the states of one come between those of another:
 * a screen reacts to the kinds that concern it and reads the cubit's fields for the rest.
 */
export type HomeState =
  | { kind: 'HomeInitial' }
  | { kind: 'HomeLoading' }
  | { kind: 'DriverStatusInitialized'; isOnline: boolean }
  | { kind: 'DriverStatusLoading' }
  | { kind: 'DriverStatusChanged'; isOnline: boolean }
  | { kind: 'DriverStatusError'; message: string }
  | { kind: 'LocationLoading' }
  | { kind: 'LocationLoaded'; location: DriverLocation }
  | { kind: 'LocationError'; message: string }
  | { kind: 'LocationUpdateServiceStarting' }
  | { kind: 'LocationUpdateServiceStarted'; intervalSeconds: number }
  | { kind: 'LocationUpdateServiceStopped' }
  | { kind: 'LocationUpdateServiceError'; message: string }
  | { kind: 'CategoriesLoading' }
  | { kind: 'CategoriesLoaded'; categories: readonly Category[] }
  | { kind: 'CategoriesError'; message: string }
  | { kind: 'CategoryStatusChanging'; categoryId: number }
  | { kind: 'CategoryStatusChanged'; response: CategoryStatusResponse }
  | { kind: 'CategoryStatusChangeError'; message: string; categoryId: number }
  | { kind: 'ActiveBookingLoaded'; booking: BookingEntity }
  | { kind: 'ActiveBookingError'; message: string }
  | { kind: 'CaptainBookingDetailsLoading' }
  | { kind: 'CaptainBookingDetailsLoaded'; details: CaptainBookingDetails }
  | { kind: 'CaptainBookingDetailsError'; message: string };
