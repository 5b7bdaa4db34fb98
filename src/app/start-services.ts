import { splashRoute, systemInitializationRoute } from '#splash';
import { locator } from '../core/di/locator';
import { navigator } from '../core/navigation/navigator';
import { logger } from '../core/platform/logger';
import { startCrashReports } from './start-crash-reports';

const START_UP = [splashRoute.name, systemInitializationRoute.name];

/** What makes the app better but must never hold it up: each part starts by itself and may fail. */
export function startServices(): void {
  start('crash reporting', startCrashReports);
  start('the map', async () => {
    const { MapPrewarmService } = await import('../core/map/map-prewarm-service');
    await new MapPrewarmService(logger).prewarm();
  });
  start('device side', async () => (await import('../core/platform/start-device')).startDevice(locator));
  start('notifications', async () => (await import('./start-notifications')).startNotifications(locator));
}

function start(name: string, run: () => Promise<void>): void {
  firstUse()
    .then(run)
    .catch((error) => logger.error(`❌ Could not be started: ${name}: `, error));
}

/** Ends when the first page after the start-up can be used: the phone's connection is the page's until then. */
function firstUse(): Promise<void> {
  return new Promise((resolve) => {
    const stop = navigator.subscribe(() => {
      if (!navigator.top || START_UP.includes(navigator.top.route.name)) return;
      stop();
      resolve();
    });
  });
}
