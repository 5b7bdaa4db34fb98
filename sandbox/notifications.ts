/*
 * Gives signed-in captains a prepared list of unread notifications and records which captain each
 * phone's token belongs to. Both are kept per world.
 */
import { type Captain, signedIn } from './auth.ts';
import { good, refused, type Sandbox } from './sandbox.ts';
import { perWorld } from './world.ts';

interface Notification {
  id: string;
  type: string;
  data: Record<string, unknown>;
  read_at: null;
  created_at: string;
}

const MINUTE = 60_000;

/**
 * The time counts back from the moment of the call: 95 minutes ago at 10:00 is 08:25.
 */
const notification = (id: number, minutesAgo: number, data: Notification['data']): Notification => ({
  id: `sandbox-${id}`,
  type: 'App\\Notifications\\CaptainNotification',
  data,
  read_at: null,
  created_at: new Date(Date.now() - minutesAgo * MINUTE).toISOString(),
});

/**
 * The entries differ in shape on purpose of use: some carry name and customMessage, another title
 * and body, and type may be absent.
 */
const unreadOf = perWorld<Notification[]>(() => [
  notification(1, 4, { name: 'شُحنت محفظتك', customMessage: 'أُضيف 10.00 د.أ إلى رصيدك.', type: 'wallet' }),
  notification(2, 95, { title: 'رحلة مشتركة جديدة', body: 'عمّان إلى إربد، 3 ركاب.', type: 'governorate', id: 12 }),
  notification(3, 3000, { name: 'شكرًا لك', customMessage: 'قيّمك راكبك الأخير بخمس نجوم.' }),
]);

/** Which captain each phone's push messages are for. A phone has one captain, a captain may have several phones. */
const phonesOf = perWorld<Map<string, Captain>>(() => new Map());

export function answerNotifications(sandbox: Sandbox): void {
  sandbox.on(
    'POST',
    '/api/save-fcm-token',
    signedIn(({ world, body }, captain) => {
      const token = body.fcm_token;
      if (typeof token !== 'string' || !token) return refused('The fcm token field is required.', 422);
      // The same captain saving a token again gets 409; another captain takes the phone over.
      if (phonesOf(world).get(token) === captain) return refused('Token already exists', 409);
      phonesOf(world).set(token, captain);
      return good(null);
    }),
  );
  // The list belongs to the world, so its captains share it.
  sandbox.on(
    'GET',
    '/api/unread-notifications',
    signedIn(({ world }) => good(unreadOf(world))),
  );
}
