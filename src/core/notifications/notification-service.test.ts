/*
 * Drives the notification service as the device side does, with raw events on its channel, and
 * checks which sound plays, what is shown and what the ride listener gets. `open` builds the
 * service around fakes that record their calls, so a test reads the outcome from plain arrays and
 * mocks. The table sends each message twice: to an app without a ride listener, where the service
 * has to ring by itself, and to one with a listener, where a ride that is passed on leaves the
 * service silent. The other tests cover both key spellings, defaults, a listener that throws, and
 * taps.
 */
import { expect, test, vi } from 'vitest';
import { Logger } from '../platform/logger';
import type { LocalNotification, LocalNotifications } from './local-notifications';
import type { NotificationHelper } from './notification-helper';
import { NotificationService } from './notification-service';

/** An open app that a push message reaches: what it hands over, shows and rings. Without `hasRides` nobody takes rides. */
function open({ hasRides = true } = {}) {
  // Does nothing until `init` hands over its listener; from then on `receive` and `tap` push their
  // events straight into the service.
  let hear: (event: unknown) => void = () => undefined;
  const shown: LocalNotification[] = [];
  const sounds: string[] = [];
  const helper = {
    playNewOrderAlert: () => sounds.push('order'),
    playCancellationAlert: () => sounds.push('cancellation'),
    playSystemSoundAndVibrate: () => sounds.push('short'),
    stopSoundAndVibration: () => sounds.push('silence'),
  } as unknown as NotificationHelper;
  // The service runs without a pause up to its call of `show`, and the push happens inside that
  // call. So `shown` is filled when `receive` returns, and the tests need no waiting.
  const notifications = { show: async (one: LocalNotification) => void shown.push(one) } as LocalNotifications;
  const service = new NotificationService(helper, notifications, new Logger());
  const onRide = vi.fn();
  const onCancelled = vi.fn();
  const onTap = vi.fn();
  if (hasRides) service.onRideNews({ requested: onRide, cancelled: onCancelled });
  service.onTap(onTap);
  service.init((_channel, listener) => {
    hear = listener;
  });
  const receive = (message: unknown) => hear({ kind: 'message', message });
  const tap = (data: unknown) => hear({ kind: 'opened', data });
  return { receive, tap, shown, sounds, onRide, onCancelled, onTap };
}

// A default text stands in only for an absent title or body: the row with `body: ''` keeps it
// empty. In the second row the client is named but the pickup address is missing, which leaves the
// dash with nothing after it.
test.each([
  {
    says: 'an id alone makes a ride request',
    message: { data: { order_id: '55' } },
    rides: ['55'],
    sound: 'order',
    title: '🚗 طلب رحلة جديد',
    body: 'اضغط هنا لمشاهدة تفاصيل الطلب',
  },
  {
    says: '"order_id" goes before "id"',
    message: { data: { type: 'NEW_ORDER', id: '1', order_id: '2', client_name: 'ليلى' } },
    rides: ['2'],
    sound: 'order',
    title: '🚗 طلب رحلة جديد',
    body: 'ليلى - ',
  },
  {
    says: 'a ride request without an id rings, but is no order',
    message: { data: { event: 'new.order.request' } },
    rides: [],
    sound: 'order',
    title: '🚗 طلب رحلة جديد',
    body: 'اضغط هنا لمشاهدة تفاصيل الطلب',
  },
  {
    says: 'a cancelled order is no new one',
    message: { data: { event: 'order.cancelled', order_id: '4' } },
    rides: [],
    cancelled: ['4'],
    sound: 'cancellation',
    title: 'أُلغي الطلب',
    body: 'اضغط هنا لمشاهدة تفاصيل الطلب',
  },
  {
    says: "another service's cancelled order is no ride",
    message: { data: { type: 'car_wash_cancelled', id: '4' } },
    rides: [],
    sound: 'cancellation',
    title: 'أُلغي الطلب',
    body: 'اضغط هنا لمشاهدة تفاصيل الطلب',
  },
  {
    says: 'what belongs to another page is no ride',
    message: { data: { screen: 'profile', id: '5' }, notification: { title: 'وثائقك', body: 'تنتهي غدًا' } },
    rides: [],
    sound: 'short',
    title: 'وثائقك',
    body: 'تنتهي غدًا',
  },
  {
    says: 'a service order rings',
    message: { data: { type: 'car_wash', id: '3' }, notification: { body: 'غسيل خارجي' } },
    rides: [],
    sound: 'order',
    title: 'طلب جديد في منطقتك',
    body: 'غسيل خارجي',
  },
  {
    says: 'the word for an order rings',
    message: { data: { type: 'news' }, notification: { title: 'وصلك طلب', body: '' } },
    rides: [],
    sound: 'order',
    title: 'وصلك طلب',
    body: '',
  },
  {
    says: 'a chat message makes the short sound',
    message: { data: { type: 'chat', id: '9' }, notification: { title: 'رامي', body: 'مرحبا' } },
    rides: [],
    sound: 'short',
    title: 'رامي',
    body: 'مرحبا',
  },
  {
    says: 'a message of another form harms nothing',
    message: 'hello',
    rides: [],
    sound: 'short',
    title: 'طلب جديد في منطقتك',
    body: 'اضغط هنا لمشاهدة تفاصيل الطلب',
  },
])('$says', ({ message, rides, cancelled = [], sound, title, body }) => {
  // With nobody to take rides, the service rings for every row and no notification is quiet.
  const { receive, shown, sounds } = open({ hasRides: false });
  receive(message);
  expect(sounds).toEqual([sound]);
  expect(shown).toMatchObject([{ title, body, isQuiet: false }]);

  const app = open();
  app.receive(message);
  expect(app.onRide.mock.calls.map(([order]) => order.id)).toEqual(rides);
  expect(app.onCancelled.mock.calls.flat()).toEqual(cancelled);
  // A ride that is taken rings by its own alert.
  const isTaken = rides.length + cancelled.length > 0;
  // Order 55 is taken, so the service plays nothing and its notification is quiet. The car wash
  // with id 3 isn't passed on and still rings as an order.
  expect(app.sounds).toEqual(isTaken ? [] : [sound]);
  expect(app.shown).toMatchObject([{ title, body, isQuiet: isTaken }]);
});

test('a ride request is read from both spellings, and what is missing has its default', () => {
  const { receive, onRide } = open();
  receive({
    data: { id: '7', clientName: 'ليلى', pickup_lat: '31.95', pickupLongitude: '35.9', estimated_price: '3.5 JOD' },
  });
  // The name comes from the camel case key and the latitude from the snake case one. '3.5 JOD' is
  // no plain number, so the price is 0 and not 3.5.
  expect(onRide.mock.calls[0]?.[0]).toMatchObject({
    id: '7',
    clientName: 'ليلى',
    clientPhone: '',
    pickupAddress: 'نقطة الاستلام',
    destinationAddress: 'الوجهة',
    pickupLatitude: 31.95,
    pickupLongitude: 35.9,
    destinationLatitude: 0,
    estimatedPrice: 0,
    paymentMethod: 'cash',
    status: 'pending',
  });
});

test('a request that cannot be taken is still shown; a tap silences the alert and leads on', () => {
  const { receive, tap, shown, sounds, onRide, onTap } = open();
  onRide.mockImplementation(() => {
    throw new Error('busy');
  });
  receive({ data: { id: '7' } });
  expect(shown).toHaveLength(1);
  tap({ id: '7' });
  // 'order' is there because the listener threw: the ride counts as not taken, and the service
  // rings in its place. 'silence' comes from the tap.
  expect(sounds).toEqual(['order', 'silence']);
  expect(onTap).toHaveBeenCalledWith({ id: '7' });
});
