import { Feature } from '../navigation/feature';

/** Alert sounds and notifications. Features that look up `NotificationHelper` name this in their `needs`. */
export const notificationServices = new Feature('notificationServices', () => import('./notifications-module'));
