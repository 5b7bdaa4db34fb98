// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Logger } from '../platform/logger';
import type { ChannelAuthorizer } from './channel-authorizer';
import type { MakeClient } from './realtime-client';
import { RealtimeConnection } from './realtime-connection';

/** A client whose service answers only when the test says so. */
function service() {
  let follow: (change: { current: string }) => void = () => undefined;
  let speak: (event: string, data: unknown) => void = () => undefined;
  // Both calls report their state before they return, so the `disconnect` inside a reconnection
  // sets a retry timer that the connection must clear again.
  const client = {
    connect: vi.fn(() => follow({ current: 'connecting' })),
    disconnect: vi.fn(() => follow({ current: 'disconnected' })),
    subscribe: vi.fn(),
    unsubscribe: vi.fn(),
    bind_global: (listener: typeof speak) => {
      speak = listener;
    },
    connection: {
      bind: (_event: string, listener: typeof follow) => {
        follow = listener;
      },
    },
  };
  const makeClient = vi.fn<MakeClient>(() => client);
  return {
    client,
    makeClient,
    load: vi.fn(async () => makeClient),
    enter: (current: string) => follow({ current }),
    say: (event: string) => speak(event, { id: 1 }),
  };
}

/**
 * The channel is named before any client exists, so it reaches the service only when the loaded
 * client is given the channels already joined.
 */
function open(fake: ReturnType<typeof service>, authorize = vi.fn()) {
  const onEvent = vi.fn();
  const authorizer = { authorize } as unknown as ChannelAuthorizer;
  const connection = new RealtimeConnection(onEvent, authorizer, new Logger(), fake.load);
  connection.subscribe('captain.881');
  connection.start();
  return { connection, onEvent };
}

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('it tries again for as long as it takes, at least every half minute, and at once when the network returns', async () => {
  const fake = service();
  const { connection } = open(fake);
  // Advancing by nothing still runs the pending promises, which is what lets the loading finish
  // and the client connect for the first time.
  await vi.advanceTimersByTimeAsync(0);
  expect(fake.client.subscribe).toHaveBeenCalledWith('captain.881');

  // Counting starts at 2 because opening made the first call. The pauses run 5, 10 and 20 seconds,
  // then stay at 30, so each step of 30 seconds holds exactly one new attempt.
  for (let attempt = 2; attempt <= 40; attempt++) {
    fake.enter(attempt % 2 ? 'unavailable' : 'disconnected');
    expect(connection.isConnected).toBe(false);
    await vi.advanceTimersByTimeAsync(30_000);
    expect(fake.client.connect).toHaveBeenCalledTimes(attempt);
  }
  window.dispatchEvent(new Event('online'));
  // The restart after `online` waits in a timer of zero length, which this fires.
  await vi.advanceTimersByTimeAsync(0);
  expect(fake.client.connect).toHaveBeenCalledTimes(41);

  fake.enter('connected');
  expect(connection.isConnected).toBe(true);
  await vi.advanceTimersByTimeAsync(600_000);
  expect(fake.client.connect).toHaveBeenCalledTimes(41);
  connection.close();
});

test("the client's code is asked for again when it could not be loaded", async () => {
  const fake = service();
  fake.load.mockRejectedValueOnce(new Error('offline'));
  const { connection } = open(fake);
  // The failed load sets the first pause of 5000 ms. The second load then succeeds, so `connect`
  // is reached once.
  await vi.advanceTimersByTimeAsync(5000);
  expect(fake.client.connect).toHaveBeenCalledOnce();
  connection.close();
});

test('once closed it says nothing more, whatever still arrives', async () => {
  const fake = service();
  let allow: (authorization: { auth: string }) => void = () => undefined;
  // Left open until after the close, so that the authorization arrives late.
  const authorization = new Promise((resolve) => {
    allow = resolve;
  });
  const { connection, onEvent } = open(
    fake,
    vi.fn(() => authorization),
  );
  await vi.advanceTimersByTimeAsync(0);
  fake.enter('connected');
  fake.say('new_order');
  expect(onEvent).toHaveBeenCalledOnce();

  const answer = vi.fn();
  fake.makeClient.mock.lastCall?.[0]({ socketId: '1.1', channelName: 'private-captain.881' }, answer);
  // This restart is already queued when the connection closes, so the check inside its timer has
  // to stop it. The `online` sent after the close finds no listener, because the abort signal
  // removed it.
  window.dispatchEvent(new Event('online'));
  connection.close();
  allow({ auth: 'late' });
  fake.say('new_order');
  fake.enter('connected');
  window.dispatchEvent(new Event('online'));
  await vi.advanceTimersByTimeAsync(600_000);
  expect(answer).not.toHaveBeenCalled();
  expect(onEvent).toHaveBeenCalledOnce();
  expect(connection.isConnected).toBe(false);
  // The one call is from the opening. The close aborts before it disconnects, so the
  // 'disconnected' that follows sets no retry.
  expect(fake.client.connect).toHaveBeenCalledOnce();
});
