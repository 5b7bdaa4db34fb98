/*
 * Wires the ride feature together: `register` tells the locator how to build the data layer, then
 * the trip objects, then those that handle requests and connect the pages. Dependencies are looked
 * up inside the builders, so a builder may name a class that is registered further down. The trip
 * and request cubits, the ride window and the trip store are passed to several consumers, which
 * thereby work on the same ride.
 */
import type { Locator } from '../../core/di/locator';
import { PositionSource } from '../../core/location/position-source';
import { Directions } from '../../core/map/directions';
import { navigator } from '../../core/navigation/navigator';
import { HttpClient } from '../../core/network/http-client';
import { IncomingOrderService } from '../../core/notifications/incoming-order-service';
import { NotificationHelper } from '../../core/notifications/notification-helper';
import { NotificationService } from '../../core/notifications/notification-service';
import { OrderPersistenceManager } from '../../core/order/order-persistence-manager';
import { AppRefreshHelper } from '../../core/platform/app-refresh-helper';
import { BackgroundServiceManager } from '../../core/platform/background-service-manager';
import { Logger } from '../../core/platform/logger';
import { PusherCubit } from '../../core/realtime/pusher-cubit';
import { PusherManager } from '../../core/realtime/pusher-manager';
import { Session } from '../../core/session/session';
import { AppPreferences } from '../../core/storage/app-preferences';
import { OrderRequestRemoteDataSource } from './data/order-request-remote-data-source';
import { OrderRequestRepository } from './data/order-request-repository';
import { TripStore } from './data/trip-store';
import { AppStartupManager } from './presentation/app-startup-manager';
import { OrderRequestCubit } from './presentation/request/order-request-cubit';
import { RideIntake } from './presentation/request/ride-intake';
import { RideFlow } from './presentation/ride-flow';
import { RideWindow } from './presentation/ride-window';
import { LayoutCubit } from './presentation/trip/layout-cubit';
import { OrderNavigationCubit, type TripSurroundings } from './presentation/trip/order-navigation-cubit';
import { TripRouteCubit } from './presentation/trip/trip-route-cubit';

export function register(sl: Locator): void {
  sl.lazySingleton(
    OrderRequestRemoteDataSource,
    () => new OrderRequestRemoteDataSource(sl.get(HttpClient), sl.get(AppPreferences)),
  );
  sl.lazySingleton(OrderRequestRepository, () => new OrderRequestRepository(sl.get(OrderRequestRemoteDataSource)));
  sl.lazySingleton(TripStore, () => new TripStore(sl.get(AppPreferences)));
  registerTrip(sl);
  registerRequests(sl);
}

function registerTrip(sl: Locator): void {
  sl.lazySingleton(LayoutCubit, () => new LayoutCubit(sl.get(OrderRequestRemoteDataSource), sl.get(AppPreferences)));
  sl.lazySingleton(
    OrderNavigationCubit,
    () =>
      new OrderNavigationCubit(
        sl.get(LayoutCubit),
        sl.get(TripStore),
        sl.get(OrderPersistenceManager),
        surroundings(sl),
        sl.get(Logger),
      ),
  );
  // Registered with `factory`, unlike its neighbours, and given its own `Directions`; the trip it
  // follows still comes from the shared `OrderNavigationCubit`.
  sl.factory(
    TripRouteCubit,
    () => new TripRouteCubit(sl.get(OrderNavigationCubit), sl.get(PositionSource), new Directions(), sl.get(TripStore)),
  );
}

/**
 * Narrows the location and realtime services to the three calls the trip needs. Each callback asks
 * the locator only when it is called, so building the trip cubit does not yet touch these
 * services.
 */
const surroundings = (sl: Locator): TripSurroundings => ({
  watchPositions: (onPosition) =>
    sl.get(PositionSource).watch(({ latitude, longitude, speed }) => {
      // Regroups the flat reading, because the trip takes the point and the speed separately;
      // other fields of the reading are dropped.
      onPosition({ point: { latitude, longitude }, speed });
    }),
  joinTripChannel: (bookingId) => sl.get(PusherCubit).subscribeToTripChannel(bookingId),
  // Leaving needs the full channel name, `trip.42` for booking 42, while joining passes the bare
  // id.
  leaveTripChannel: (bookingId) => sl.get(PusherManager).unsubscribeFromChannel(`trip.${bookingId}`),
});

function registerRequests(sl: Locator): void {
  sl.lazySingleton(OrderRequestCubit, () => {
    const trip = sl.get(OrderNavigationCubit);
    return new OrderRequestCubit(
      sl.get(OrderRequestRepository),
      sl.get(OrderPersistenceManager),
      {
        // A paid ride is only rated: the next one may come.
        get bookingId() {
          // This has to stay a getter: the stage changes during the ride, and a plain property
          // would keep the value from when the cubit was built. Without a trip it gives undefined
          // too.
          return trip.trip?.stage === 'rating' ? undefined : trip.trip?.order.id;
        },
        clearOldTrip: () => sl.get(TripStore).clear(),
      },
      sl.get(Logger),
    );
  });
  // Intake, flow and startup manager must share one window: the startup manager reads `hasRides`
  // from it before it restores anything.
  sl.lazySingleton(RideWindow, () => new RideWindow());
  sl.lazySingleton(
    RideIntake,
    () =>
      new RideIntake(
        sl.get(OrderRequestCubit),
        sl.get(OrderNavigationCubit),
        sl.get(PusherCubit),
        sl.get(PusherManager),
        sl.get(NotificationService),
        sl.get(IncomingOrderService),
        sl.get(RideWindow),
      ),
  );
  // `navigator` is the imported object itself and does not come from the locator. Asking for
  // `RideFlow` also builds `RideIntake`, if nothing has yet.
  sl.lazySingleton(
    RideFlow,
    () =>
      new RideFlow(
        sl.get(OrderRequestCubit),
        sl.get(OrderNavigationCubit),
        sl.get(LayoutCubit),
        sl.get(RideIntake),
        navigator,
        sl.get(NotificationHelper),
        sl.get(BackgroundServiceManager),
        sl.get(AppRefreshHelper),
        sl.get(Session),
        sl.get(RideWindow),
      ),
  );
  // Needs the same trip cubit and `RideFlow` as the pages, since it opens a saved trip in the one
  // and then has the other resume it.
  sl.lazySingleton(
    AppStartupManager,
    () =>
      new AppStartupManager(
        sl.get(OrderPersistenceManager),
        sl.get(LayoutCubit),
        sl.get(OrderRequestCubit),
        sl.get(OrderNavigationCubit),
        sl.get(RideFlow),
        sl.get(BackgroundServiceManager),
        sl.get(RideWindow),
        sl.get(AppPreferences),
        sl.get(Logger),
      ),
  );
}
