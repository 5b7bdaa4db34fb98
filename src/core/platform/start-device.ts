import { isCaptainOnline, keepOfflineCopy, startDeviceSide } from '../../native/registration';
import type { Locator } from '../di/locator';
import { IncomingOrderService } from '../notifications/incoming-order-service';
import { Session } from '../session/session';
import { AppPreferences } from '../storage/app-preferences';
import { onLifecycleChange } from './app-lifecycle';
import { AppLifecycleObserver } from './app-lifecycle-observer';
import { BackgroundServiceManager } from './background-service-manager';
import { device } from './device';
import { FloatingBubbleManager } from './floating-bubble-manager';
import { quietNetwork } from './quiet-network';

/** Starts the device side, and lets it serve each captain only as long as he is signed in. */
export async function startDevice(sl: Locator): Promise<void> {
  await device.load();
  const orders = sl.get(IncomingOrderService);
  const session = sl.get(Session);
  const stop = async () => {
    await orders.setDriverOnline(false);
    await Promise.all([
      orders.cancelNotification(),
      orders.clearPendingOrder(),
      sl.get(BackgroundServiceManager).stopTripService(),
      sl.get(FloatingBubbleManager).hideBubble(),
    ]);
  };
  const stopWithSession = () => session.whileSignedIn('device side', stop);
  session.onBegin(stopWithSession);
  if (sl.get(AppPreferences).isLoggedInUser()) stopWithSession();

  await startDeviceSide();
  // The session may have ended before this was loaded, and the device side outlives the app.
  if ((await isCaptainOnline()) && !sl.get(AppPreferences).isLoggedInUser()) await stop();
  await orders.initialize();
  // In front, the app shows the request itself.
  onLifecycleChange((state) => state === 'resumed' && orders.cancelNotification());
  if (document.visibilityState === 'visible') await orders.cancelNotification();
  new AppLifecycleObserver(sl.get(FloatingBubbleManager)).start();
  // All files of the app: the page and its map come first.
  await quietNetwork();
  await keepOfflineCopy();
}
