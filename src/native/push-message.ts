import type { PushMessage } from '../core/notifications/push-message';

/**
 * What arrives on "push_channel".
 *
 * 'message': a push that came while the app is open and visible. The worker shows nothing: the page rings and shows it.
 * If no page listens yet, or the app is hidden or closed, the worker shows the notification and the page hears nothing.
 *
 * 'opened': the captain tapped a notification, whoever showed it; `data` is the notification's own `data`. Where the tap
 * had to open the app first, the event waits for the first listener. Incoming orders and the running trip are left out:
 * "order_event_channel" and the app's own start lead there.
 */
export type PushEvent = { kind: 'message'; message: PushMessage } | { kind: 'opened'; data: unknown };
