import { type Json, objectOf } from '../format/json';
import { HttpClient } from '../network/http-client';
import { TransportError } from '../network/transport-error';
import { logger } from '../platform/logger';

/** The maps' services get a client of their own, so that the captain's token never travels with the maps key. */
const client = new HttpClient({ baseUrl: '', timeout: 30_000 });

/** The reply to a question, or nothing. What went wrong is logged without the address, which holds the key. */
export async function askMaps(address: string, query?: Record<string, unknown>): Promise<Json | undefined> {
  try {
    const body = objectOf((await client.request('GET', address, { query })).body);
    if (body?.status === 'OK') return body;
    logger.debug(`The maps service answered ${body?.status}`);
  } catch (error) {
    logger.debug(`The maps service failed: ${error instanceof TransportError ? error.kind : 'unreadable reply'}`);
  }
  return undefined;
}
