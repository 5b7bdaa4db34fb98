import type { Json } from '../core/format/json';
import { type Reply, resultOf } from './channel';

/** The worker that answers now; one that is still being installed is waited for. */
async function activeWorker(): Promise<ServiceWorker | undefined> {
  const registration = await navigator.serviceWorker?.getRegistration();
  if (!registration) return undefined;
  return registration.active ?? (await navigator.serviceWorker.ready).active ?? undefined;
}

/** Each call has a line of its own to the worker, which is closed after the reply or the time limit. */
export async function askWorker(channel: string, method: string, args: Json, limit: number): Promise<unknown> {
  const { port1, port2 } = new MessageChannel();
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    const reply = await new Promise<Reply>((resolve, reject) => {
      timer = setTimeout(() => resolve({ ok: false, code: 'timeout', message: `${channel}.${method}` }), limit);
      port1.onmessage = ({ data }) => resolve(data);
      activeWorker().then((worker) => {
        if (worker) worker.postMessage({ channel, method, args }, [port2]);
        else resolve({ ok: false, code: 'no_handler', message: `${channel}.${method}: no worker` });
      }, reject);
    });
    return resultOf(reply);
  } finally {
    clearTimeout(timer);
    port1.close();
  }
}
