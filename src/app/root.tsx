/*
 * Draws the open pages, with overlay layers and snack bars as their siblings. While
 * GlobalOverlayService holds at least one layer, the pages are inert and take neither touches nor
 * focus. The overlay code is loaded when the first layer appears, and a black cover hides the
 * pages until then.
 */
import { lazy, Suspense } from 'react';
import { useCubitState } from '../core/cubit/use-cubit';
import { locator } from '../core/di/locator';
import { navigator } from '../core/navigation/navigator';
import { NavigatorView } from '../core/navigation/navigator-view';
import { GlobalOverlayService } from '../core/widgets/global-overlay-service';
import { SnackBarHost } from '../core/widgets/snack-bar-host';

const cover = <div key="cover" className="absolute inset-0 z-40 bg-black" />;

const GlobalOverlays = lazy(() =>
  import('../core/widgets/global-overlays').catch((error) => {
    navigator.onLoadError(error);
    // Takes the place of the module that failed to load, with the cover as its component. React
    // keeps what a lazy import resolved to, so the cover is shown for later layers too.
    return { default: () => [cover] };
  }),
);

export function Root() {
  const layers = useCubitState(locator.get(GlobalOverlayService));
  const closed = layers.length > 0;
  return (
    <>
      <main className="h-full" inert={closed}>
        <NavigatorView />
      </main>
      {closed && (
        <Suspense fallback={cover}>
          <GlobalOverlays layers={layers} />
        </Suspense>
      )}
      <SnackBarHost />
    </>
  );
}
