/** How each of the app's notifications looks. The phone draws the badge in its status bar, in one colour. */
export const NOTIFICATION_LOOK = { icon: '/icon-192.png', badge: '/badge.png', dir: 'auto' } as const;
