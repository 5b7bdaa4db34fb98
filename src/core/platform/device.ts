import { Feature } from '../navigation/feature';

/**
 * The device side's classes: `IncomingOrderService`, `FloatingBubbleManager`, `BackgroundServiceManager` and
 * `ImagePickerService`. Features that look one up name this in their `needs`.
 */
export const device = new Feature('device', () => import('./device-module'));
