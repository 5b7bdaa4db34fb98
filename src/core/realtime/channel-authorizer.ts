import { Reader } from '../format/json';
import { HttpClient } from '../network/http-client';
import { settings } from '../platform/settings';
import type { AccessToken } from '../session/access-token';

export interface ChannelAuthorization {
  auth: string;
  channel_data?: string;
}

/** Asks the backend whether the captain may hear a private channel. */
export class ChannelAuthorizer {
  /** Beside the app's own client: a refused channel must not end the session. */
  private readonly client: HttpClient;

  constructor(
    private readonly token: AccessToken,
    baseUrl = settings.siteRoot,
  ) {
    this.client = new HttpClient({ baseUrl, timeout: 30_000 });
  }

  async authorize(socketId: string, channelName: string, signal: AbortSignal): Promise<ChannelAuthorization> {
    const token = await this.token.read();
    // The token may already be the next captain's.
    signal.throwIfAborted();
    if (!token) throw new Error('Access token required for private channel authentication');
    const reply = await this.client.request('POST', '/broadcasting/auth', {
      headers: { Authorization: `Bearer ${token}` },
      body: { socket_id: socketId, channel_name: channelName },
      signal,
    });
    const answer = Reader.of(reply.body, 'reply');
    return { auth: answer.text('auth'), channel_data: answer.textOrNone('channel_data') };
  }
}
