import {
  type BrowserOptions,
  breadcrumbsIntegration,
  browserApiErrorsIntegration,
  browserTracingCoreIntegration,
  captureException,
  dedupeIntegration,
  globalHandlersIntegration,
  httpContextIntegration,
  init,
  linkedErrorsIntegration,
  longTasksIntegration,
  startBrowserTracingNavigationSpan,
} from '@sentry/react';
import { navigator } from '../navigation/navigator';
import type { AccessToken } from '../session/access-token';
import { cleanReport, isNoise } from './crash-report-filter';

/** Nothing that the library would gather by itself: requests hold the captain's place and his clients' names. */
const NOTHING: BrowserOptions['dataCollection'] = {
  userInfo: false,
  cookies: false,
  httpHeaders: false,
  httpBodies: [],
  urlQueryParams: false,
  stackFrameVariables: false,
};

/** Reports errors to the crash-reporting service. Loaded late, and only where an address is set. */
export class SentryService {
  constructor(private readonly token: Pick<AccessToken, 'read'>) {}

  start(address: string): void {
    const client = init(this.configureOptions(address));
    let shown = navigator.top?.route.name;
    navigator.subscribe(() => {
      const top = navigator.top?.route.name;
      if (!client || !top || top === shown) return;
      shown = top;
      startBrowserTracingNavigationSpan(client, { name: top });
    });
  }

  /** The id of the report. */
  captureException(error: unknown): string {
    return captureException(error);
  }

  private configureOptions(address: string): BrowserOptions {
    return {
      dsn: address,
      environment: 'production',
      release: __APP_VERSION__,
      tracesSampleRate: 0.2,
      tracePropagationTargets: [],
      enhanceFetchErrorMessages: false,
      dataCollection: NOTHING,
      defaultIntegrations: false,
      integrations: [
        globalHandlersIntegration(),
        browserApiErrorsIntegration(),
        linkedErrorsIntegration(),
        dedupeIntegration(),
        httpContextIntegration(),
        // What was tapped may hold names; which calls went out is enough.
        breadcrumbsIntegration({ dom: false, history: false }),
        // The full one would add descriptions of the elements on screen and the addresses of every call.
        browserTracingCoreIntegration({ instrumentPageLoad: false, instrumentNavigation: false }),
        longTasksIntegration(),
      ],
      beforeSend: async (event) => {
        if (isNoise(event)) return null;
        const token = await this.token.read().catch(() => undefined);
        cleanReport(event, token ? [token] : []);
        return event;
      },
      beforeSendSpan: (span) => {
        cleanReport(span);
        return span;
      },
    };
  }
}
