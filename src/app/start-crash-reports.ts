import { locator } from '../core/di/locator';
import { logger } from '../core/platform/logger';
import { settings } from '../core/platform/settings';
import { AccessToken } from '../core/session/access-token';

const early: unknown[] = [];
const keepError = ({ error }: ErrorEvent) => early.push(error);
const keepReason = ({ reason }: PromiseRejectionEvent) => early.push(reason);

/** Keeps what goes wrong until the reports can be sent; their code comes after the first page. */
export function keepEarlyErrors(): void {
  if (!settings.crashReportingAddress) return;
  addEventListener('error', keepError);
  addEventListener('unhandledrejection', keepReason);
}

export async function startCrashReports(): Promise<void> {
  if (!settings.crashReportingAddress) return;
  const { SentryService } = await import('../core/platform/sentry-service');
  const reports = new SentryService(locator.get(AccessToken));
  reports.start(settings.crashReportingAddress);
  removeEventListener('error', keepError);
  removeEventListener('unhandledrejection', keepReason);
  for (const error of early.splice(0)) reports.captureException(error);
}

/** For an error that ended the start-up: no page will come to start the reports. */
export function reportFailedStart(error: unknown): void {
  logger.error('❌ App initialization error: ', error);
  early.push(error);
  startCrashReports().catch((failure) => logger.error('❌ The error could not be reported: ', failure));
}
