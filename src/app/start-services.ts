import { splashRoute, systemInitializationRoute } from '#splash';
import { locator } from '../core/di/locator';
import { navigator } from '../core/navigation/navigator';
import { logger } from '../core/platform/logger';
import { startCrashReports } from './start-crash-reports';

const START_UP = [splashRoute.name, systemInitializationRoute.name];

/** A download that hangs holds up the others no longer than this. */
const LONGEST_WAIT = 20_000;

/**
 * What makes the app better but must never hold it up; each part may fail. The captain waits for his page and its map,
 * so whatever else is downloaded comes after them.
 */
export async function startServices(): Promise<void> {
  await firstUse();
  void start('crash reporting', startCrashReports);
  const map = start('the map', async () => {
    const { MapPrewarmService } = await import('../core/map/map-prewarm-service');
    await new MapPrewarmService(logger).prewarm();
  });
  await Promise.race([map, new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))]);
  void start('device side', async () => (await import('../core/platform/start-device')).startDevice(locator));
  void start('notifications', async () => (await import('./start-notifications')).startNotifications(locator));
}

const start = (name: string, run: () => Promise<void>): Promise<void> =>
  run().catch((error) => logger.error(`❌ Could not be started: ${name}: `, error));

/** Ends when the first page after the start-up has been drawn. */
function firstUse(): Promise<void> {
  return new Promise((resolve) => {
    const stop = navigator.subscribe(() => {
      if (!navigator.top || START_UP.includes(navigator.top.route.name)) return;
      stop();
      requestIdleCallback(() => resolve(), { timeout: 1000 });
    });
  });
}
