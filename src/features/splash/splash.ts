import { Feature } from '../../core/navigation/feature';
import { SplashScreen } from './presentation/splash-screen';
import * as splashModule from './splash-module';

// The first page is drawn at once, so it comes with the app's first file.
const splash = new Feature('splash', async () => splashModule);

export const splashRoute = splash.page('/', async () => SplashScreen);

export const systemInitializationRoute = splash.page(
  '/systemInitialization',
  async () => (await import('./presentation/system-initialization-screen')).SystemInitializationScreen,
);
