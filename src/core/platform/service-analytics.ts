import { AppLogger } from './logger';

const log = new AppLogger();

/** Notes what is opened, for a developer at his desk. Nothing is stored or sent. */
export const ServiceAnalytics = {
  logScreenOpen: (service: string): void => logEvent(service, { screen_name: 'IntroScreen' }),
};

function logEvent(service: string, parameters: Record<string, unknown>): void {
  const text = Object.entries(parameters)
    .map(([key, value]) => `${key}: ${value}`)
    .join(', ');
  log.write(`Analytics.${service}`, `[${service}] screen_view: {${text}}`);
}
