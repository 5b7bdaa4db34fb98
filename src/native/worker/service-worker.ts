import { readValue, writeValue } from '../../core/storage/kv';
import { answer, type Handlers, PlatformError } from '../channel';
import { closeAlert } from './incoming-order';
import { answerFromCopy, keepCopy, removeOldCopies } from './offline-copy';
import { clearReadOrder, readOrder } from './pending-order';
import { takePush } from './push';
import { worker } from './scope';
import { takeTap, takeWaitingTap } from './taps';
import { startTrip, stopTrip } from './trip';

/* The device side that lives without the app: it shows orders, keeps their answers, and opens the app offline. */

const handlers: Handlers = {
  incoming_order_channel: {
    // The browser has one channel for the whole app and makes it itself.
    createNotificationChannel: () => null,
    setDriverOnline: ({ isOnline }) => writeValue('device', 'online', isOnline === true),
    isNotificationsEnabled: () => readValue('device', 'alerts'),
    setNotificationsEnabled: ({ enabled }) => writeValue('device', 'alerts', enabled === true),
    isChannelBlocked: () => Notification.permission === 'denied',
    openChannelSettings: () => {
      throw new PlatformError('unavailable', "A page cannot open the phone's settings");
    },
    cancelNotification: closeAlert,
    getPendingOrder: readOrder,
    clearPendingOrder: clearReadOrder,
  },
  trip_service_channel: { startTripService: startTrip, stopTripService: stopTrip },
  push_channel: { listen: takeWaitingTap },
  offline_channel: { keepCopy, takeOver: () => worker.skipWaiting() },
};

worker.addEventListener('message', (event) => {
  event.waitUntil(answer(handlers, event.data).then((reply) => event.ports[0]?.postMessage(reply)));
});
worker.addEventListener('push', (event) => event.waitUntil(takePush(event.data)));
worker.addEventListener('notificationclick', (event) => event.waitUntil(takeTap(event)));
worker.addEventListener('fetch', answerFromCopy);

// The first version starts at once, so that orders arrive, and fetches its files afterwards.
// A later one has all its files before it may take over from the running one.
worker.addEventListener('install', (event) => {
  if (worker.registration.active) event.waitUntil(keepCopy());
});
// The page that installed the first version is answered from the copy at once: what a weak network has broken off
// once, the browser does not ask for again as long as the page lives.
worker.addEventListener('activate', (event) =>
  event.waitUntil(Promise.all([removeOldCopies(), worker.clients.claim()])),
);
