import { Feature } from '../../core/navigation/feature';
import { comingSoon } from '../../core/widgets/coming-soon-page';
import type { NotificationCubit } from './presentation/notification-cubit';

export type { AppNotification } from './domain/notification-entities';
export { NotificationCubit, type NotificationState } from './presentation/notification-cubit';

/** The captain's unread notifications, and the push token with which the backend reaches his phone. */
export const notificationsFeature = new Feature('notifications', () => import('./notifications-module'));

/** Opened with the home page's cubit, both show the same list. */
export const notificationsRoute = comingSoon<NotificationCubit | undefined>('/notifications');
