import type { ChannelAuthorizationHandler, Options } from 'pusher-js';
import { settings } from '../platform/settings';

/** What the app uses of the realtime service's client. It joins its channels anew after each reconnection. */
export interface RealtimeClient {
  readonly connection: { bind(event: 'state_change', listener: (change: { current: string }) => void): unknown };
  connect(): void;
  disconnect(): void;
  subscribe(channel: string): unknown;
  unsubscribe(channel: string): void;
  bind_global(listener: (event: string, data: unknown) => void): unknown;
}

/** Makes a client, which begins to connect at once. */
export type MakeClient = (authorize: ChannelAuthorizationHandler) => RealtimeClient;

/** Loads the client's code, which is too large for the app's first files. */
export async function loadRealtimeClient(): Promise<MakeClient> {
  const { default: Pusher } = await import('pusher-js');
  return (customHandler) => new Pusher(settings.realtimeKey, { ...address(), channelAuthorization: { customHandler } });
}

function address(): Options {
  const { realtimeCluster: cluster, realtimeHost: wsHost, realtimePort } = settings;
  const port = Number(realtimePort);
  // Only a page that was itself loaded without encryption, as in development, may connect without it.
  const isPlain = location.protocol === 'http:' && wsHost !== '';
  return {
    cluster,
    forceTLS: !isPlain,
    // The client's other ways would load scripts from elsewhere.
    enabledTransports: ['ws'],
    ...(wsHost && { wsHost }),
    ...(port > 0 && { wsPort: port, wssPort: port }),
  };
}
