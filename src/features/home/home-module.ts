/*
 * Tells the locator how to build home's objects, from the data sources through the repository and
 * use cases up to the cubits. Dependencies are looked up inside the builder functions, so the
 * order of the registrations here doesn't matter, but what a builder asks for must be registered
 * by the time it runs. Shared objects are lazy singletons, while the cubits that belong to a
 * screen come from factories.
 */
import { BookingCubit, GetAllBookingsUseCase } from '#booking';
import { WalletHomeCubit } from '#wallet';
import type { Locator } from '../../core/di/locator';
import { LocationUpdateService } from '../../core/location/location-update-service';
import { PositionSource } from '../../core/location/position-source';
import { Geocoding } from '../../core/map/geocoding';
import { NetworkService } from '../../core/network/network-client';
import { IncomingOrderService } from '../../core/notifications/incoming-order-service';
import { Logger } from '../../core/platform/logger';
import { PusherCubit } from '../../core/realtime/pusher-cubit';
import { Session } from '../../core/session/session';
import { AppPreferences } from '../../core/storage/app-preferences';
import { AppSecureStorage } from '../../core/storage/app-secure-storage';
import { HomeLocalDataSource } from './data/home-local-data-source';
import { HomeRemoteDataSource } from './data/home-remote-data-source';
import { HomeRepositoryImpl } from './data/home-repository-impl';
import { HomeRepository } from './domain/home-repository';
import {
  ChangeCategoryStatusUseCase,
  ChangeDriverStatusUseCase,
  GetCaptainBookingDetailsUseCase,
  GetCaptainDistanceUseCase,
  GetCategoriesUseCase,
  GetCurrentLocationUseCase,
  GetHeatmapUseCase,
  StoreCaptainDistanceUseCase,
} from './domain/home-use-cases';
import { DistanceCubit } from './presentation/distance-cubit';
import { HomeCubit } from './presentation/home-cubit';
import { MapCubit } from './presentation/map/map-cubit';
import { NavigationCubit } from './presentation/navigation-cubit';

/**
 * A new use case must be added here, or the locator won't find it when a cubit is built.
 */
const USE_CASES = [
  ChangeCategoryStatusUseCase,
  ChangeDriverStatusUseCase,
  GetCaptainBookingDetailsUseCase,
  GetCaptainDistanceUseCase,
  GetCategoriesUseCase,
  GetCurrentLocationUseCase,
  GetHeatmapUseCase,
  StoreCaptainDistanceUseCase,
];

export function register(sl: Locator): void {
  sl.lazySingleton(HomeRemoteDataSource, () => new HomeRemoteDataSource(sl.get(NetworkService)));
  sl.lazySingleton(
    HomeLocalDataSource,
    () => new HomeLocalDataSource(sl.get(PositionSource), new Geocoding(), sl.get(AppPreferences)),
  );
  // Registered under the abstract class, so the use cases ask for `HomeRepository` and don't learn
  // which class answers.
  sl.lazySingleton(
    HomeRepository,
    () => new HomeRepositoryImpl(sl.get(HomeRemoteDataSource), sl.get(HomeLocalDataSource), sl.get(Logger)),
  );
  // The classes in the list differ in their `call`, so `object` is the type given for them all.
  for (const UseCase of USE_CASES) sl.lazySingleton<object>(UseCase, () => new UseCase(sl.get(HomeRepository)));

  sl.factory(HomeCubit, () => {
    // `GetAllBookingsUseCase` belongs to the booking feature, so that feature has to be registered
    // before a `HomeCubit` is built.
    const useCases = {
      changeDriverStatus: sl.get(ChangeDriverStatusUseCase),
      getCurrentLocation: sl.get(GetCurrentLocationUseCase),
      getCategories: sl.get(GetCategoriesUseCase),
      changeCategoryStatus: sl.get(ChangeCategoryStatusUseCase),
      getCaptainBookingDetails: sl.get(GetCaptainBookingDetailsUseCase),
      getAllBookings: sl.get(GetAllBookingsUseCase),
    };
    const services = {
      location: sl.get(LocationUpdateService),
      realtime: sl.get(PusherCubit),
      incomingOrders: sl.get(IncomingOrderService),
    };
    const [preferences, secure] = [sl.get(AppPreferences), sl.get(AppSecureStorage)];
    return new HomeCubit(useCases, services, preferences, secure, sl.get(Logger));
  });
  sl.factory(
    MapCubit,
    () =>
      new MapCubit(
        sl.get(PositionSource),
        sl.get(DistanceCubit),
        sl.get(GetHeatmapUseCase),
        sl.get(Session),
        sl.get(AppPreferences),
      ),
  );
  // It gets functions and not cubits, so the wallet and booking cubits are looked up only when it
  // calls them, not when it is built.
  sl.factory(
    NavigationCubit,
    () =>
      new NavigationCubit(
        () => sl.get(WalletHomeCubit),
        () => sl.get(BookingCubit),
      ),
  );
  // One shared instance, unlike the other cubits here: the map and the target dialog both get it
  // from the locator, and a distance changed in the dialog has to be the one that the map shows.
  sl.lazySingleton(
    DistanceCubit,
    () => new DistanceCubit(sl.get(GetCaptainDistanceUseCase), sl.get(StoreCaptainDistanceUseCase), sl.get(Session)),
  );
}
