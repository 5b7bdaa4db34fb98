// @vitest-environment jsdom
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import Pusher from 'pusher-js';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { Logger } from '../src/core/platform/logger';
import { ChannelAuthorizer } from '../src/core/realtime/channel-authorizer';
import { RealtimeConnection } from '../src/core/realtime/realtime-connection';
import type { AccessToken } from '../src/core/session/access-token';
import { answerAuth, SEEDED_CAPTAIN } from './auth.ts';
import { answerRealtime, serveRealtime } from './realtime.ts';
import { Sandbox } from './sandbox.ts';

let server: Server;
let port: number;

// Login and channel authorization are answered by one Sandbox, and serveRealtime takes the
// WebSocket upgrades of the same server. The token from the login therefore works for the
// channels.
beforeAll(async () => {
  const services = new Sandbox();
  answerAuth(services);
  answerRealtime(services);
  server = createServer((request, response) => void services.handle(request, response, () => response.end()));
  serveRealtime(server, services);
  // Port 0 lets the system choose a free port. It is known only once the server listens, so it is
  // read after this wait.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  port = (server.address() as AddressInfo).port;
});
afterAll(() => server.close());

const post = async (path: string, data: object) => {
  const headers = { 'Content-Type': 'application/json' };
  const reply = await fetch(`http://127.0.0.1:${port}${path}`, { method: 'POST', headers, body: JSON.stringify(data) });
  return reply.json();
};

test("a captain hears his own private channel and no one else's", async () => {
  const { data } = await post('/api/login', { email: '962790000001', password: SEEDED_CAPTAIN.password });
  // The login's token is handed over directly, through an object that has nothing but the `read`
  // method.
  const token = { read: async () => data.access_token } as unknown as AccessToken;
  const onEvent = vi.fn();
  const connection = new RealtimeConnection(
    onEvent,
    new ChannelAuthorizer(token, `http://127.0.0.1:${port}`),
    new Logger(),
    async () => (customHandler) =>
      new Pusher('sandbox', {
        cluster: 'mt1',
        wsHost: '127.0.0.1',
        wsPort: port,
        forceTLS: false,
        enabledTransports: ['ws'],
        channelAuthorization: { customHandler },
      }),
  );
  // 882 belongs to somebody else, so its subscription has to fail while the one for 881 succeeds
  // on the same connection.
  for (const id of [882, 881]) connection.subscribe(`private-captain.${id}`);
  connection.start();
  const say = (channel: string) => post('/sandbox/event', { channel, event: 'new_order', data: { channel } });
  // Connecting, authorizing and subscribing take several round trips. The event is published again
  // and again until one connection hears it, for at most five seconds.
  await vi.waitFor(async () => expect(await say('private-captain.881')).toEqual({ heardBy: 1 }), 5000);
  // Asked only after 881 has been heard: before that, a zero could just mean that the connection
  // wasn't ready.
  expect(await say('private-captain.882')).toEqual({ heardBy: 0 });
  // `heardBy` counts on the server's side. The message still has to travel through the socket to
  // `onEvent`, hence another wait.
  await vi.waitFor(() => expect(onEvent).toHaveBeenCalledWith('new_order', { channel: 'private-captain.881' }));
  connection.close();
});
