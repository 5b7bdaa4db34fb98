/*
 * Plays the realtime server that pusher-js talks to, with separate connections for each world. An
 * upgrade under "/app/" becomes a connection with a socket id; the client has that id signed for a
 * guarded channel at "/broadcasting/auth" and subscribes with the signature. sendEvent then writes
 * to the sockets whose channel set holds the name. The "/sandbox/" routes publish events, break
 * connections and list subscriptions on demand.
 */
import { createHmac, randomBytes, randomInt } from 'node:crypto';
import type { Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import { type Captain, signedIn } from './auth.ts';
import type { Fields } from './body.ts';
import { refused, type Sandbox } from './sandbox.ts';
import { perWorld, type World } from './world.ts';

interface Connection {
  id: string;
  socket: WebSocket;
  channels: Set<string>;
}

interface Service {
  connections: Set<Connection>;
  /** No connection is let in before this time. */
  closedUntil: number;
}

const serviceOf = perWorld<Service>(() => ({ connections: new Set(), closedUntil: 0 }));
/**
 * Drawn anew whenever the module loads, so a signature is good only while this process runs.
 */
const SECRET = randomBytes(16);

/**
 * Used both to issue a signature and to check it, so the two can't drift apart. It covers the
 * socket id as well as the channel: after a reconnect the client has a new id and must ask again.
 */
const sign = (socketId: string, channel: string): string =>
  `sandbox:${createHmac('sha256', SECRET).update(`${socketId}:${channel}`).digest('hex')}`;

/**
 * "private-captain.881" needs a signature, "trip.5120" does not.
 */
const isGuarded = (channel: string): boolean => /^(private|presence)-/.test(channel);

/**
 * The data is encoded twice, because the protocol carries it as a JSON string inside the JSON
 * message. A channel left undefined drops out of the message.
 */
const tell = (socket: WebSocket, event: string, data: unknown, channel?: string): void =>
  socket.send(JSON.stringify({ event, channel, data: JSON.stringify(data) }));

/** Publishes an event as the backend does. Tells how many connections hear it. */
export function sendEvent(world: World, channel: string, event: string, data: unknown): number {
  const listeners = [...serviceOf(world).connections].filter(({ channels }) => channels.has(channel));
  for (const { socket } of listeners) tell(socket, event, data, channel);
  return listeners.length;
}

function subscribe({ id, socket, channels }: Connection, { channel, auth }: Fields): void {
  const name = String(channel);
  if (isGuarded(name) && auth !== sign(id, name)) {
    tell(socket, 'pusher:subscription_error', { type: 'AuthError', status: 401 }, name);
    return;
  }
  // A set, so that a connection which subscribes twice still hears an event once.
  channels.add(name);
  tell(socket, 'pusher_internal:subscription_succeeded', {}, name);
}

function welcome(world: World, socket: WebSocket): void {
  const { connections } = serviceOf(world);
  const connection = { id: `${randomInt(1e9)}.${randomInt(1e9)}`, socket, channels: new Set<string>() };
  connections.add(connection);
  socket.on('close', () => connections.delete(connection));
  socket.on('message', (text) => {
    const { event, data } = JSON.parse(String(text));
    if (event === 'pusher:ping') tell(socket, 'pusher:pong', {});
    if (event === 'pusher:subscribe') subscribe(connection, data);
    if (event === 'pusher:unsubscribe') connection.channels.delete(data.channel);
  });
  // The client needs this id before it can have a guarded channel signed.
  tell(socket, 'pusher:connection_established', { socket_id: connection.id, activity_timeout: 120 });
}

/** Takes the realtime connections of the server. All others, such as the development server's own, are left alone. */
export function serveRealtime(server: Server, sandbox: Sandbox): void {
  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', (request, socket, head) => {
    if (!request.url?.startsWith('/app/')) return;
    const world = sandbox.worldOf(request);
    // While the door is closed the socket is cut without any HTTP answer, so the client sees a
    // failed connection.
    if (Date.now() < serviceOf(world).closedUntil) socket.destroy();
    else sockets.handleUpgrade(request, socket, head, (client) => welcome(world, client));
  });
}

/**
 * Only names that start with "private-captain." have an owner, who may be given by either of the
 * captain's two ids. Any other channel counts as not foreign.
 */
const isForeign = (channel: string, captain: Captain): boolean => {
  const owner = /^private-captain\.(.+)$/.exec(channel)?.[1];
  return owner !== undefined && ![captain.id, captain.profileId].some((id) => String(id) === owner);
};

export function answerRealtime(sandbox: Sandbox): void {
  sandbox.on(
    'POST',
    '/broadcasting/auth',
    signedIn(({ body }, captain) => {
      const channel = String(body.channel_name);
      if (isForeign(channel, captain)) return refused('Forbidden', 403);
      return { body: { auth: sign(String(body.socket_id), channel) } };
    }),
  );
  sandbox.on('POST', '/sandbox/event', ({ world, body }) => ({
    body: { heardBy: sendEvent(world, String(body.channel), String(body.event), body.data) },
  }));
  // The connections break off as in a tunnel. New ones are refused for the milliseconds in "refuseFor".
  sandbox.on('POST', '/sandbox/drop-connection', ({ world, body }) => {
    const service = serviceOf(world);
    // With a "refuseFor" of 3000, upgrades fail for three seconds. Without it the time is now, and
    // the next upgrade gets in because the comparison is strict.
    service.closedUntil = Date.now() + Number(body.refuseFor ?? 0);
    for (const { socket } of service.connections) socket.terminate();
    // The sockets report their closing later. Until then sendEvent would still count them as
    // listeners.
    service.connections.clear();
    return {};
  });
  /** The channels of each open connection. */
  sandbox.on('GET', '/sandbox/subscriptions', ({ world }) => ({
    body: [...serviceOf(world).connections].map(({ channels }) => [...channels]),
  }));
}
