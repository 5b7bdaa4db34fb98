import { worker } from './scope';

const LIMIT = 1000;

/** The app's open pages, the one used last first; also those that were loaded before this worker. */
export const pages = () => worker.clients.matchAll({ type: 'window', includeUncontrolled: true });

export const visiblePage = async () => (await pages()).find(({ visibilityState }) => visibilityState === 'visible');

/** True when the page took the event. A frozen page does not answer. */
export function tell(page: WindowClient, channel: string, event: unknown): Promise<boolean> {
  const { port1, port2 } = new MessageChannel();
  return new Promise<boolean>((resolve) => {
    port1.onmessage = ({ data }) => resolve(data === true);
    setTimeout(() => resolve(false), LIMIT);
    page.postMessage({ channel, event }, [port2]);
  }).finally(() => port1.close());
}

/** Brings the app to the front, or starts it. The browser allows this only right after a tap on a notification. */
export async function openApp(): Promise<WindowClient | null> {
  const [page] = await pages();
  return page ? page.focus() : worker.clients.openWindow('/');
}
