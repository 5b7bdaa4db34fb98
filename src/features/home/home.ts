/*
 * Forms the public face of home: other features import its types, cubits and routes from here. The
 * feature names its module through a dynamic import, and lists the features it needs in a
 * function, so that the list is read when it is called and not while these files are still loading
 * one another.
 */
import { bookingFeature } from '#booking';
import { notificationsFeature } from '#notifications';
import { profileFeature } from '#profile';
import { settingsFeature } from '#settings';
import { walletFeature } from '#wallet';
import { locationFeature } from '../../core/location/location';
import { Feature } from '../../core/navigation/feature';
import { device } from '../../core/platform/device';
import { realtime } from '../../core/realtime/realtime';

export type { Category, DriverLocation } from './domain/home-entities';
export { OrderIntake } from './domain/order-intake';
export * from './later-routes';
export { DistanceCubit } from './presentation/distance-cubit';
export { HomeCubit } from './presentation/home-cubit';
export type { HomeState } from './presentation/home-state';
export { NavigationCubit } from './presentation/navigation-cubit';

/** The captain's place between two orders. */
export const homeFeature = new Feature(
  'home',
  () => import('./home-module'),
  () => [
    bookingFeature,
    notificationsFeature,
    profileFeature,
    settingsFeature,
    walletFeature,
    device,
    locationFeature,
    realtime,
  ],
);

/**
 * The screen's code is imported when the page is asked for, not when the route is declared.
 */
export const mainNavigationRoute = homeFeature.page(
  '/mainNavigation',
  async () => (await import('./presentation/main-navigation-screen')).MainNavigationScreen,
);
