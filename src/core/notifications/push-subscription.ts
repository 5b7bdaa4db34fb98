/**
 * Cuts the phone off from the push messages of the captain who leaves, and takes his notifications from the screen.
 * The browser ends the subscription at once, also without a network; the next captain's push token comes with a new one.
 */
export async function endPushSubscription(): Promise<void> {
  const registration = await navigator.serviceWorker?.getRegistration();
  if (!registration) return;
  for (const notification of await registration.getNotifications()) notification.close();
  const subscription = await registration.pushManager.getSubscription();
  await subscription?.unsubscribe();
}
