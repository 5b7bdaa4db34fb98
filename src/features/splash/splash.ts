import { Feature } from '../../core/navigation/feature';
import { navigator } from '../../core/navigation/navigator';
import type { Route } from '../../core/navigation/route';
import { SplashScreen } from './presentation/splash-screen';
import * as splashModule from './splash-module';

// The first page is drawn at once, so it comes with the app's first file.
const splash = new Feature('splash', async () => splashModule);

export const splashRoute = splash.page('/', async () => SplashScreen);

export const systemInitializationRoute = splash.page(
  '/systemInitialization',
  async () => (await import('./presentation/system-initialization-screen')).SystemInitializationScreen,
);

const BETWEEN_TRIES = 3000;

/** The start has no button to try again with, so it goes on trying until the next page is there. */
export async function moveOn(from: { name: string }, to: Route<void, unknown>): Promise<void> {
  while (navigator.isOpen(from)) {
    await navigator.replace(to, undefined);
    await new Promise((resolve) => setTimeout(resolve, BETWEEN_TRIES));
  }
}
