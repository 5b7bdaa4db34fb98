import { useEffect } from 'react';
import { useCubit, useCubitListener } from '../../../core/cubit/use-cubit';
import { useEntry } from '../../../core/navigation/navigator-view';
import { moveOn, splashRoute, systemInitializationRoute } from '../splash';
import { SplashCubit } from './splash-cubit';

/** What the captain sees stands in index.html, and so does not wait for this code. */
export function SplashScreen() {
  const cubit = useCubit(SplashCubit, (splash) => {
    splash.redirectToNextScreen();
    // The next page's code arrives while the captain sees the brand.
    systemInitializationRoute.load().catch(() => undefined);
  });
  useCubitListener(cubit, ({ kind }) => {
    if (kind === 'SplashNavigateToSystemInitialization') void moveOn(splashRoute, systemInitializationRoute);
  });
  const { leaving } = useEntry();
  // Until the next page has covered it.
  useEffect(() => (leaving ? () => document.getElementById('brand')?.remove() : undefined), [leaving]);
  return null;
}
