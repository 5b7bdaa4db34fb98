import type { Json } from '../core/format/json';
import { answer, resultOf } from './channel';
import { pagePart } from './page-part';
import { askWorker } from './worker-link';

export { PlatformError } from './channel';

const LIMIT = 5000;

/**
 * Calls a method of the device side. It throws a `PlatformError` when the device side refuses, does not answer within
 * `limit` milliseconds, or has no such method. What the captain does himself, such as picking a photo, has no limit.
 */
export async function invoke(channel: string, method: string, args: Json = {}, limit = LIMIT): Promise<unknown> {
  if (!pagePart[channel]?.[method]) return askWorker(channel, method, args, limit);
  return resultOf(await answer(pagePart, { channel, method, args }));
}

export type Invoke = typeof invoke;
type Listener = (event: unknown) => void;

const listeners = new Map<string, Set<Listener>>();
let attached = false;

function deliver({ data, ports: [worker] }: MessageEvent): void {
  const hearing = listeners.get(data?.channel);
  const tellAll = () => {
    for (const listener of hearing ?? []) listener(data.event);
  };
  if (!worker) {
    tellAll();
    return;
  }
  // The worker deals with the event itself when nobody here takes it, or when this offer comes too late.
  worker.onmessage = () => {
    worker.close();
    tellAll();
  };
  worker.postMessage(Boolean(hearing?.size));
}

/** Hears the events of a channel until the result is called. Events that waited for the app come at once. */
export function listen(channel: string, listener: Listener): () => void {
  const hearing = listeners.get(channel) ?? new Set();
  listeners.set(channel, hearing);
  hearing.add(listener);
  if (!attached) navigator.serviceWorker?.addEventListener('message', deliver);
  attached = true;
  invoke(channel, 'listen').then(
    (waiting) => {
      if (Array.isArray(waiting)) for (const event of waiting) listener(event);
    },
    () => undefined, // without a worker nothing has waited
  );
  return () => {
    hearing.delete(listener);
  };
}
