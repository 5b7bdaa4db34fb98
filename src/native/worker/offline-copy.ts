import { worker } from './scope';

const PREFIX = 'app-';
const AT_ONCE = 6;
/** A download that hangs would hold up the next version. */
const FILE_LIMIT = 60_000;

/** Absent in development, where files change under the worker. */
const copy = typeof __OFFLINE_COPY__ === 'undefined' ? undefined : __OFFLINE_COPY__;
const name = PREFIX + copy?.version;

const find = (path: string, cacheName?: string) => caches.match(path, { cacheName, ignoreVary: true });

async function keep(cache: Cache, file: string): Promise<void> {
  if (await cache.match(file, { ignoreVary: true })) return;
  // A file's name holds its hash, so the copy of another version will do.
  const response = (await find(file)) ?? (await fetch(file, { signal: AbortSignal.timeout(FILE_LIMIT) }));
  if (!response.ok) throw new Error(`${file} answered ${response.status}`);
  await cache.put(file, response);
}

/**
 * Keeps every file of this version. A download that broke off goes on where it was.
 * The page itself comes last, out of the worker: it is there only when all that it needs is there, too.
 */
export async function keepCopy(): Promise<void> {
  if (!copy || (await find('/', name))) return;
  const cache = await caches.open(name);
  const waiting = [...copy.files];
  const next = async (): Promise<void> => {
    for (let file = waiting.pop(); file; file = waiting.pop()) await keep(cache, file);
  };
  await Promise.all(Array.from({ length: AT_ONCE }, next));
  await cache.put('/', new Response(copy.page, { headers: { 'Content-Type': 'text/html; charset=utf-8' } }));
}

/** The version before stays, for tabs that still run it and will ask for its later pages. */
export async function removeOldCopies(): Promise<void> {
  const old = (await caches.keys()).filter((key) => key.startsWith(PREFIX) && key !== name);
  await Promise.all(old.slice(0, copy ? -1 : undefined).map((key) => caches.delete(key)));
}

export function answerFromCopy(event: FetchEvent): void {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (!copy || request.method !== 'GET' || origin !== worker.location.origin) return;
  const isPage = request.mode === 'navigate' && pathname === '/';
  if (!isPage && !pathname.startsWith('/assets/')) return;
  const kept = isPage ? find('/', name) : find(pathname);
  event.respondWith(kept.then((response) => response ?? fetch(request)));
}
