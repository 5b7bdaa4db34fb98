import { lazy, Suspense } from 'react';
import { useCubitState } from '../core/cubit/use-cubit';
import { locator } from '../core/di/locator';
import { NavigatorView } from '../core/navigation/navigator-view';
import { GlobalOverlayService } from '../core/widgets/global-overlay-service';
import { SnackBarHost } from '../core/widgets/snack-bar-host';

const GlobalOverlays = lazy(() => import('../core/widgets/global-overlays'));

export function Root() {
  const layers = useCubitState(locator.get(GlobalOverlayService));
  const closed = layers.length > 0;
  return (
    <>
      <main className="h-full" inert={closed}>
        <NavigatorView />
      </main>
      {closed && (
        <Suspense fallback={<div className="absolute inset-0 z-40 bg-black" />}>
          <GlobalOverlays layers={layers} />
        </Suspense>
      )}
      <SnackBarHost />
    </>
  );
}
