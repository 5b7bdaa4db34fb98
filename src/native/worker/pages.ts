import { worker } from './scope';

/** A phone that is drawing its map may need a moment to answer. */
const LIMIT = 5000;

/** The app's open pages, the one used last first; also those that were loaded before this worker. */
export const pages = () => worker.clients.matchAll({ type: 'window', includeUncontrolled: true });

export const visiblePage = async () => (await pages()).find(({ visibilityState }) => visibilityState === 'visible');

/**
 * True when the page took the event. A frozen page does not answer, and a busy one may answer too late: it offers to
 * take the event and does so only at the worker's word, so that never both deal with it.
 */
export async function tell(page: WindowClient, channel: string, event: unknown): Promise<boolean> {
  const { port1, port2 } = new MessageChannel();
  const isOffered = await new Promise<boolean>((resolve) => {
    port1.onmessage = ({ data }) => resolve(data === true);
    setTimeout(() => resolve(false), LIMIT);
    page.postMessage({ channel, event }, [port2]);
  });
  if (isOffered) port1.postMessage('yours');
  else port1.close();
  return isOffered;
}

/** Brings the app to the front, or starts it. The browser allows this only right after a tap on a notification. */
export async function openApp(): Promise<WindowClient | null> {
  const [page] = await pages();
  return page ? page.focus() : worker.clients.openWindow('/');
}
