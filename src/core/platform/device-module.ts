/*
 * Tells the locator how to build the device classes, each around the same native invoke function
 * and the logger.
 */
import { invoke } from '../../native/page';
import type { Locator } from '../di/locator';
import { IncomingOrderService } from '../notifications/incoming-order-service';
import { AppPreferences } from '../storage/app-preferences';
import { BackgroundServiceManager } from './background-service-manager';
import { FloatingBubbleManager } from './floating-bubble-manager';
import { ImagePickerService } from './image-picker-service';
import { Logger } from './logger';

export function register(sl: Locator): void {
  sl.lazySingleton(
    IncomingOrderService,
    () => new IncomingOrderService(invoke, sl.get(AppPreferences), sl.get(Logger)),
  );
  // This manager and the two below keep flags in memory, such as whether the bubble is shown, so
  // all users must share one instance of each.
  sl.lazySingleton(FloatingBubbleManager, () => new FloatingBubbleManager(invoke, sl.get(Logger)));
  sl.lazySingleton(BackgroundServiceManager, () => new BackgroundServiceManager(invoke, sl.get(Logger)));
  sl.lazySingleton(ImagePickerService, () => new ImagePickerService(invoke, sl.get(Logger)));
}
