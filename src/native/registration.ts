import { readValue } from '../core/storage/kv';
import { screenLock } from './screen-lock';
import { askWorker } from './worker-link';

/** As long as a browser lets a worker run for one message. */
const DOWNLOAD_LIMIT = 300_000;

/** Whether the device side still serves a captain since the app's last use. */
export const isCaptainOnline = async (): Promise<boolean> => (await readValue('device', 'online')) === true;

/** Starts the service worker. Ends when it answers. */
export async function startDeviceSide(): Promise<void> {
  if (await isCaptainOnline()) screenLock.set('online', true);
  if (!navigator.serviceWorker) return;
  await navigator.serviceWorker.register('/sw.js', {
    type: import.meta.env.DEV ? 'module' : 'classic',
    updateViaCache: 'none',
  });
  await navigator.serviceWorker.ready;
}

/** Fetches what is still missing for a start without network. */
export async function keepOfflineCopy(): Promise<void> {
  if (navigator.serviceWorker) await askWorker('offline_channel', 'keepCopy', {}, DOWNLOAD_LIMIT);
}
