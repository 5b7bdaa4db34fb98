import { route } from '../../core/navigation/route';

export const mainNavigationRoute = route(
  '/mainNavigation',
  async () => (await import('./presentation/main-navigation-screen')).MainNavigationScreen,
);
