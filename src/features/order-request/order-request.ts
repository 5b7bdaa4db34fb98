import { lazy } from 'react';
import { locationFeature } from '../../core/location/location';
import { Feature } from '../../core/navigation/feature';
import { notificationServices } from '../../core/notifications/notifications';
import { activeOrder } from '../../core/order/order';
import type { OrderRequest } from '../../core/order/order-request';
import { device } from '../../core/platform/device';
import { realtime } from '../../core/realtime/realtime';
import { comingSoon } from '../../core/widgets/coming-soon-page';
import type { AcceptFailure } from './domain/accept-failure';

/** A ride, from the request to the rating. `RideFlow` connects its pages; the main navigation starts it. */
export const orderRequest = new Feature(
  'order-request',
  () => import('./order-request-module'),
  () => [activeOrder, device, locationFeature, notificationServices, realtime],
);

/** From here on rides are offered to the captain, until his session ends. */
export async function listenForRides(): Promise<void> {
  await orderRequest.load();
  (await import('./presentation/start-rides')).listenForRides();
}

/** Goes on with the ride that was under way when the app was closed. */
export async function restoreRide(): Promise<void> {
  await orderRequest.load();
  await (await import('./presentation/start-rides')).restoreRide();
}

/** The trip under way, whatever its stage: it has no arguments, since there is only one. */
export const orderNavigationRoute = orderRequest.page(
  '/orderNavigation',
  async () => (await import('./presentation/trip/order-navigation-screen')).OrderNavigationScreen,
);

/**
 * Leads back to the trip while its page is closed; without a trip it is nothing. When its code can't be loaded, no ride
 * could be accepted either.
 */
export const TripReturnButton = lazy(async () => {
  try {
    const [{ TripReturnButton }] = await Promise.all([
      import('./presentation/trip/trip-return-button'),
      orderRequest.load(),
    ]);
    return { default: TripReturnButton };
  } catch {
    return { default: () => null };
  }
});

export const orderRequestSheet = orderRequest.sheet(
  'orderRequest',
  async () => (await import('./presentation/request/order-request-widget')).OrderRequestWidget,
);

export const requestErrorDialog = orderRequest.dialog<AcceptFailure>(
  'requestError',
  async () => (await import('./presentation/request/request-error-dialog')).RequestErrorDialog,
);

export const tripCancelledDialog = orderRequest.dialog<{ reason?: string }>(
  'tripCancelled',
  async () => (await import('./presentation/trip/trip-cancelled-dialog')).TripCancelledDialog,
);

export const cancelTripDialog = orderRequest.dialog<void, boolean>(
  'cancelTrip',
  async () => (await import('./presentation/trip/cancel-trip-dialog')).CancelTripDialog,
);

/** The chat with the client of a ride. */
export const chatRoute = comingSoon<OrderRequest>('/chat');
