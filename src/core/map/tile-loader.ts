import type { GetResourceResponse, RequestParameters } from 'maplibre-gl';
import { googleTiles } from './google-tiles';
import { STEADY } from './steady';

const PAUSE = 4000;

/** Resolves after the pause, or at once when the square is no longer wanted. */
const pause = (signal: AbortSignal): Promise<void> =>
  new Promise((resolve) => {
    const timer = setTimeout(resolve, PAUSE);
    signal.addEventListener('abort', () => {
      clearTimeout(timer);
      resolve();
    });
  });

const isPassing = (status: number): boolean => status >= 500 || status === 429 || status === 408;

/**
 * The engine gives up a square whose download fails, and leaves a hole in the street. On a weak network that happens
 * all the time, so a square is asked for again as long as it is in view.
 */
export async function loadTile(
  { url }: RequestParameters,
  { signal }: AbortController,
): Promise<GetResourceResponse<ArrayBuffer>> {
  const address = url.slice(`${STEADY}://`.length);
  while (!signal.aborted) {
    const reply = await request(address, signal);
    if (reply?.ok) return { data: await reply.arrayBuffer(), cacheControl: reply.headers.get('Cache-Control') };
    // The engine shows a wider square where there is none this near.
    if (reply && !isPassing(reply.status)) throw Object.assign(new Error('No such square'), { status: reply.status });
    if (!signal.aborted) await pause(signal);
  }
  throw signal.reason;
}

async function request(address: string, signal: AbortSignal): Promise<Response | undefined> {
  try {
    return await fetch((await googleTiles?.sign(address)) ?? address, { signal });
  } catch {
    // No network, or a session that was refused for now.
    return undefined;
  }
}
