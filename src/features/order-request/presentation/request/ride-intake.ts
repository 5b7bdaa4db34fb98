import { isObject, type Json, textOf } from '../../../../core/format/json';
import type { IncomingOrderService } from '../../../../core/notifications/incoming-order-service';
import type { NotificationService } from '../../../../core/notifications/notification-service';
import { isClosedStatus } from '../../../../core/order/closed-statuses';
import { type OrderRequest, orderFromJson, orderFromPusherEvent } from '../../../../core/order/order-request';
import { onLifecycleChange } from '../../../../core/platform/app-lifecycle';
import type { PusherCubit } from '../../../../core/realtime/pusher-cubit';
import type { PusherManager } from '../../../../core/realtime/pusher-manager';
import type { PusherState } from '../../../../core/realtime/pusher-state';
import { listen } from '../../../../native/page';
import type { RideWindow } from '../ride-window';
import type { OrderNavigationCubit } from '../trip/order-navigation-cubit';
import type { OrderRequestCubit } from './order-request-cubit';

/**
 * An update as the backend sends it: with the booking inside, or flat. One without an id is none. One that names no
 * client is no request either: it can only end the one that is shown.
 */
export function orderOfUpdate(data: Json): OrderRequest | undefined {
  if (data.event_type === 'captain.assigned') return undefined;
  const order = isObject(data.booking)
    ? orderFromPusherEvent(data)
    : orderFromJson({ ...data, id: data.id ?? data.order_id });
  const isEnd = isClosedStatus(order.status) || order.status.toLowerCase() === 'expired';
  return order.id && (order.clientName || isEnd) ? order : undefined;
}

/** Every door through which rides, and news of them, come in. */
export class RideIntake {
  constructor(
    private readonly requests: OrderRequestCubit,
    private readonly trip: OrderNavigationCubit,
    private readonly pusher: PusherCubit,
    private readonly manager: PusherManager,
    private readonly push: NotificationService,
    private readonly phoneAlert: IncomingOrderService,
    private readonly window: RideWindow,
  ) {}

  /** Once for the whole run. `goOn` looks for the ride in hand. */
  start(goOn: () => void): void {
    this.pusher.listen((state) => this.window.hasRides && this.hear(state));
    this.manager.registerEventHandler('order.updated', (data) => {
      const order = orderOfUpdate(data);
      if (order) this.offer(order);
    });
    const catchUp = () => {
      void this.trip.askBackend();
      goOn();
    };
    this.manager.onConnected(catchUp);
    this.push.onRideNews({
      requested: (order) => this.offer(order),
      cancelled: (bookingId) => this.window.hasRides && this.cancelled(bookingId),
    });

    this.phoneAlert.onOrderAcceptedFromNative((order) => void this.takeAccepted(order));
    this.phoneAlert.onOrderRejectedFromNative((order) => void this.requests.rejectOrderRequestFromNative(order));
    this.requests.listen(({ kind }) => {
      // Declined here, also by the clock: the phone's own alert must not go on asking.
      if (kind === 'OrderRequestRejected' || kind === 'OrderRequestExpired') void this.phoneAlert.cancelNotification();
    });
    listen('order_event_channel', (event) => event === 'order_pending' && void this.askPhoneAlert());
    onLifecycleChange((state) => {
      if (state !== 'resumed') return;
      void this.askPhoneAlert();
      catchUp();
    });
  }

  private offer(order: OrderRequest): void {
    if (this.window.hasRides) this.requests.handleExternalOrderRequest(order);
  }

  private hear(state: PusherState): void {
    switch (state.kind) {
      case 'OrderRequestReceivedState':
        this.offer(state.orderRequest);
        break;
      case 'OrderCancelledByClientState':
        this.cancelled(state.id, state.reason);
        break;
      case 'TripStatusUpdatedState':
        if (this.concernsTrip(state.bookingId)) void this.trip.heard(state.status, textOf(state.booking.reason));
    }
  }

  private cancelled(bookingId: string, reason?: string): void {
    this.requests.handleOrderCancelledByClient(bookingId);
    if (this.concernsTrip(bookingId)) void this.trip.heard('cancelled', reason);
  }

  private concernsTrip(bookingId: string): boolean {
    return bookingId === 'unknown' || bookingId === this.trip.trip?.order.id;
  }

  /** The order that the phone's own alert holds for the app, answered or not. */
  async askPhoneAlert(): Promise<void> {
    if (!this.window.hasRides) return;
    const order = await this.phoneAlert.checkAndHandlePendingOrder();
    if (!order || order.action === 'accepted') return;
    this.requests.showOrderRequestFromNative(order);
    await this.phoneAlert.clearPendingOrder(order);
    // A late copy of a request that is decided, or one that comes during a trip, has no answer to wait for.
    if (this.requests.state.kind !== 'OrderRequestReceived') await this.phoneAlert.cancelNotification();
  }

  private async takeAccepted(order: Json): Promise<void> {
    await this.phoneAlert.clearPendingOrder();
    await this.requests.acceptOrderRequestFromNative(order);
  }
}
