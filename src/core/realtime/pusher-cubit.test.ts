/*
 * Drives PusherCubit with a real manager, session and preferences, and fakes just the connection
 * and the phone's position. phone() builds this set for one user; a test calls initializePusher,
 * plays backend events through say and compares the states that the cubit emits. The tests cover
 * the start, the states that follow from events, and the end of a captain's events with his
 * session.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Json } from '../format/json';
import { setTexts } from '../i18n/translate';
import { DistanceToCaptain } from '../order/distance-to-captain';
import { Logger } from '../platform/logger';
import { Session } from '../session/session';
import { AppPreferences } from '../storage/app-preferences';
import { AppSecureStorage } from '../storage/app-secure-storage';
import { clearStore } from '../storage/kv';
import { PusherCubit } from './pusher-cubit';
import { PusherManager } from './pusher-manager';
import type { PusherState } from './pusher-state';
import type { RealtimeConnection } from './realtime-connection';

const logger = new Logger();

/** The app's side of the connection; the test speaks for the backend with `say`. */
async function phone(user: Json = { id: 881, email: 'samer@example.com', captain: { id: 81 } }) {
  const preferences = new AppPreferences(logger);
  await preferences.init();
  await preferences.saveUserModel(user);
  const session = new Session(preferences, new AppSecureStorage(logger), logger);
  const channels: string[] = [];
  // One object serves every connection that the manager asks for, so the counts of start and close
  // run over all of them.
  const connection = {
    subscribe: (channel: string) => channels.push(channel),
    start: vi.fn(),
    close: vi.fn(),
  };
  // Replaced when the manager makes its connection, which may be after phone() has returned; the
  // wrapper below therefore looks it up at each call.
  let say: (event: string, data: unknown) => void = () => undefined;
  const manager = new PusherManager(
    (onEvent) => {
      say = onEvent;
      return connection as unknown as RealtimeConnection;
    },
    preferences,
    session,
    logger,
  );
  let findPlace: (place: { latitude: number; longitude: number }) => void = () => undefined;
  // Stays open until a test calls findPlace, so an event can be held up while it waits for the
  // position.
  const place = new Promise<{ latitude: number; longitude: number }>((resolve) => {
    findPlace = resolve;
  });
  const distance = new DistanceToCaptain({ current: () => place }, logger);
  const cubit = new PusherCubit(manager, distance, preferences, session, logger);
  const states: PusherState[] = [];
  cubit.listen((state) => states.push(state));
  return {
    preferences,
    session,
    manager,
    connection,
    channels,
    cubit,
    states,
    findPlace,
    say: (event: string, data: unknown) => say(event, data),
  };
}

// Stored preferences would outlive a test, and without texts the keys themselves come out as
// reasons.
beforeEach(async () => {
  setTexts({});
  await clearStore('prefs');
});

describe('the start', () => {
  test('joins the captain and the chat, also when someone else had connected before', async () => {
    const { cubit, manager, channels, states, connection } = await phone();
    await manager.initialize();
    await cubit.initializePusher();
    await cubit.initializePusher();
    // 881 is the user's id and 81 that of his captain record; a set, because repeated
    // subscriptions do not matter here.
    expect(new Set(channels)).toEqual(new Set(['captain.881', 'captain.81', 'chat-channel']));
    expect(connection.start).toHaveBeenCalledOnce();
    expect(states).toEqual([{ kind: 'PusherConnectedState' }]);
  });

  test('fails for everyone who asked when nobody is signed in, and works after the sign-in', async () => {
    const { cubit, manager, states, preferences } = await phone({});
    const message = 'User ID is required for Pusher initialization';
    // initializePusher does not reject like the manager: it reports the failure as a state.
    await Promise.all([
      expect(manager.initialize()).rejects.toThrow(message),
      expect(manager.initialize()).rejects.toThrow(message),
      cubit.initializePusher(),
    ]);
    expect(states.at(-1)).toMatchObject({ kind: 'PusherConnectionFailedState', showAlert: true });
    await preferences.saveUserModel({ id: 881 });
    await cubit.retryConnection();
    expect(states.at(-1)).toEqual({ kind: 'PusherConnectedState' });
  });
});

const cancelled = (id: string, reason: string) => ({ kind: 'OrderCancelledByClientState', id, reason });
const nothing = { kind: 'MainGetRequestStates' };

// Ids and reasons are sought at the top and then in booking, order, trip and data. In the third
// row the empty reason and the blank message are passed over, so the fallback key is the reason;
// with no id at all it is "unknown".
test.each<[string, Json, object[]]>([
  ['order.cancelled', { reason: 'Too late' }, [cancelled('unknown', 'Too late')]],
  ['captain.cancelled', { order_id: 5, data: { message: 'Sorry' } }, [cancelled('5', 'Sorry')]],
  [
    'trip_status',
    { reason: '', booking: { id: 55, status: 'Cancelled', message: '  ' } },
    [cancelled('55', 'trip_cancelled_fallback')],
  ],
  [
    'trip_status',
    { trip_id: 9, status: 'Arrived' },
    [{ kind: 'TripStatusUpdatedState', bookingId: '9', status: 'Arrived', booking: { trip_id: 9, status: 'Arrived' } }],
  ],
  ['new.order.request', { id: 3, statusBook: 'Paid' }, [cancelled('3', 'order_status_was')]],
  [
    'new_order',
    { order_id: 3, status: 'pending', statusBook: 'completed' },
    [{ kind: 'OrderRequestReceivedState', orderRequest: { id: '3' } }, nothing],
  ],
  ['new_order', { client_name: 'Lina' }, [nothing]],
  ['new_order', { id: 3, client: 'Lina' }, [nothing]],
  ['captain.assigned', { order: { id: 4, status: 'Canceled' } }, [cancelled('4', 'order_status_is'), nothing]],
  ['captain.assigned', { captain: {} }, [nothing]],
  [
    'captain.assigned',
    { captain: {}, booking: { id: 6, statusBook: 'cancel_after_trip' } },
    [cancelled('6', 'client_cancelled_ride'), nothing],
  ],
  [
    'captain.assigned',
    { captain: {}, booking: { id: 6, status: 'PAID' } },
    [{ kind: 'TripStatusUpdatedState', bookingId: '6', status: 'paid' }, nothing],
  ],
  ['881', { message: 'Hi' }, [{ kind: 'NewMessageState', data: { message: 'Hi' } }]],
  ['samer@example.com', { message: 'Hi' }, [{ kind: 'NewMessageState', data: { message: 'Hi' } }]],
  ['new_message', {}, []],
  ['pusher:error', { message: 'Hi' }, []],
])('"%s" with %j', async (event, data, expected) => {
  const { cubit, states, say } = await phone();
  await cubit.initializePusher();
  // Emptied in place, as the listener keeps pushing into this same array.
  states.length = 0;
  say(event, data);
  // States may come after a promise, so this polls; toMatchObject lets them hold more fields than
  // the row lists.
  await vi.waitFor(() => expect(states).toMatchObject(expected));
  expect(states).toHaveLength(expected.length);
});

test("a captain's events end with his session, also the one that waits for his position", async () => {
  const { cubit, states, say, session, connection, channels, preferences, findPlace } = await phone();
  await cubit.initializePusher();
  // The captain's coordinates make the cubit ask for the phone's position, which is held back
  // until the next captain is connected.
  say('captain.assigned', { captain: { latitude: 31.9, longitude: 35.9 }, booking: { id: 7 } });
  await session.end();
  expect(connection.close).toHaveBeenCalledOnce();

  channels.length = 0;
  await preferences.saveUserModel({ id: 882 });
  await cubit.initializePusher();
  states.length = 0;
  findPlace({ latitude: 31.9, longitude: 35.9 });
  say('881', { message: 'Hi' });
  // One turn of the event loop gives a late state the time to arrive before the array is checked.
  await new Promise((resolve) => setTimeout(resolve));
  expect(states).toEqual([]);
  expect(channels).toEqual(['captain.882', 'chat-channel']);
});
