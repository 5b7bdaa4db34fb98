import { route } from '../../core/navigation/route';
import { realtime } from '../../core/realtime/realtime';

export const mainNavigationRoute = route('/mainNavigation', async () => {
  await realtime.load();
  return (await import('./presentation/main-navigation-screen')).MainNavigationScreen;
});
