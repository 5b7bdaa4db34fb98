import { bookingFeature } from '#booking';
import { profileFeature } from '#profile';
import { walletFeature } from '#wallet';
import { locationFeature } from '../../core/location/location';
import { Feature } from '../../core/navigation/feature';
import { device } from '../../core/platform/device';
import { realtime } from '../../core/realtime/realtime';
import { comingSoon } from '../../core/widgets/coming-soon-page';

export type { Category, DriverLocation } from './domain/home-entities';
export { DistanceCubit } from './presentation/distance-cubit';
export { HomeCubit } from './presentation/home-cubit';
export type { HomeState } from './presentation/home-state';
export { NavigationCubit } from './presentation/navigation-cubit';

/** The captain's place between two orders. */
const home = new Feature(
  'home',
  () => import('./home-module'),
  () => [bookingFeature, profileFeature, walletFeature, locationFeature, device, realtime],
);

export const mainNavigationRoute = home.page(
  '/mainNavigation',
  async () => (await import('./presentation/main-navigation-screen')).MainNavigationScreen,
);

export const walletRoute = comingSoon('/wallet');
