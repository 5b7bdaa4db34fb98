import { locator } from '../core/di/locator';
import { logger } from '../core/platform/logger';
import { settings } from '../core/platform/settings';
import { AccessToken } from '../core/session/access-token';

/** What makes the app better but must never hold it up: each part starts by itself and may fail. */
export function startServices(): void {
  start('Crash reporting', startCrashReports);
}

/** For an error that ended the start-up: no page tells of it. */
export async function reportFailedStart(error: unknown): Promise<void> {
  logger.error('❌ App initialization error: ', error);
  const reports = await startCrashReports().catch(() => undefined);
  reports?.captureException(error);
}

function start(name: string, run: () => Promise<unknown>): void {
  run().catch((error) => logger.error(`❌ ${name} could not be started: `, error));
}

async function startCrashReports() {
  if (!settings.crashReportingAddress) return undefined;
  const { SentryService } = await import('../core/platform/sentry-service');
  const reports = new SentryService(locator.get(AccessToken));
  reports.start(settings.crashReportingAddress);
  return reports;
}
