import { Cubit } from '../../../../core/cubit/cubit';
import type { Json } from '../../../../core/format/json';
import { NetworkFailure } from '../../../../core/network/failures';
import { isCancelledStatus, isClosedStatus } from '../../../../core/order/closed-statuses';
import type { OrderPersistenceManager } from '../../../../core/order/order-persistence-manager';
import type { OrderRequest } from '../../../../core/order/order-request';
import type { Logger } from '../../../../core/platform/logger';
import { steadyClock } from '../../../../core/platform/steady-clock';
import { orderFromNative } from '../../data/native-order';
import type { OrderRequestRepository } from '../../data/order-request-repository';
import { type AcceptFailure, acceptFailureOf } from '../../domain/accept-failure';

export type OrderRequestState =
  | { kind: 'OrderRequestInitial' }
  /** The alert counts from `shownAt`. */
  | { kind: 'OrderRequestReceived'; order: OrderRequest; shownAt: number; answer?: 'accepting' | 'rejecting' }
  | { kind: 'OrderRequestAccepted'; order: OrderRequest }
  | { kind: 'OrderRequestRejected'; order: OrderRequest }
  | { kind: 'OrderRequestExpired'; order: OrderRequest }
  | { kind: 'OrderRequestCancelledByClient'; order: OrderRequest }
  | { kind: 'OrderRequestError'; order: OrderRequest; failure: AcceptFailure };

/** What the requests must know of the trip under way. */
export interface RunningTrip {
  /** The booking that the captain is driving, waiting for or collecting. */
  readonly bookingId: string | undefined;
  /** Removes what an abandoned trip left behind, so that the new one starts from nothing. */
  clearOldTrip(): Promise<void>;
}

/** A request that is not shown is declined after this time. */
const AUTO_REJECT = 30_000;
/** Without a network the acceptance is tried again for a minute; then the ride is surely someone else's. */
const TRY_AGAIN = 3000;
const LONGEST_TRY = 60_000;
/** A request comes through several doors, and through some of them late. This long a decided one is not asked again. */
const LATE = 60_000;

/** The one request that the captain is asked about, from whichever door it came. */
export class OrderRequestCubit extends Cubit<OrderRequestState> {
  /** Requests that arrived during a trip, with what stops their decline. */
  private readonly heldBack = new Map<string, () => void>();
  /** When each request was decided, by its booking. */
  private readonly decided = new Map<string, number>();

  constructor(
    private readonly repository: OrderRequestRepository,
    private readonly orders: OrderPersistenceManager,
    private readonly trip: RunningTrip,
    private readonly logger: Logger,
  ) {
    super({ kind: 'OrderRequestInitial' });
  }

  private get asked() {
    return this.state.kind === 'OrderRequestReceived' ? this.state : undefined;
  }

  /** A request, or news of one, from the realtime service or a push message. */
  handleExternalOrderRequest(order: OrderRequest): void {
    const status = order.status.trim().toLowerCase();
    if (!order.id || order.id === this.trip.bookingId) return;
    if (isClosedStatus(status) || status === 'expired') this.ended(order, status);
    else if (steadyClock.now() - (this.decided.get(order.id) ?? 0) < LATE) return;
    else if (this.trip.bookingId !== undefined) this.holdBack(order);
    else this.show(order);
  }

  private ended(order: OrderRequest, status: string): void {
    this.decide(order.id);
    if (order.id !== this.asked?.order.id) return;
    this.forget();
    if (status === 'expired') this.emit({ kind: 'OrderRequestExpired', order });
    else if (isCancelledStatus(status)) this.emit({ kind: 'OrderRequestCancelledByClient', order });
    else this.emit({ kind: 'OrderRequestInitial' });
  }

  /** Raises the alert. The same request arriving twice keeps its countdown. */
  show(order: OrderRequest): void {
    if (this.asked?.order.id === order.id) return;
    this.emit({ kind: 'OrderRequestReceived', order, shownAt: steadyClock.now() });
    this.remember(order, 'received');
  }

  private holdBack(order: OrderRequest): void {
    if (this.heldBack.has(order.id)) return;
    const stop = this.after(AUTO_REJECT, () => {
      this.decide(order.id);
      void this.repository.rejectOrderRequest(order);
    });
    this.heldBack.set(order.id, stop);
  }

  private decide(orderId: string): void {
    this.decided.set(orderId, steadyClock.now());
    this.heldBack.get(orderId)?.();
    this.heldBack.delete(orderId);
  }

  handleOrderCancelledByClient(orderId: string): void {
    this.decide(orderId);
    const { asked } = this;
    if (!asked || (orderId !== 'unknown' && orderId !== asked.order.id)) return;
    this.decide(asked.order.id);
    this.forget();
    this.emit({ kind: 'OrderRequestCancelledByClient', order: asked.order });
  }

  // What the captain did on the phone's own alert

  showOrderRequestFromNative(pending: Json): void {
    const order = orderFromNative(pending);
    if (order) this.handleExternalOrderRequest(order);
    else this.logger.error('❌ Native pending order is missing order_id');
  }

  async acceptOrderRequestFromNative(pending: Json): Promise<void> {
    const order = orderFromNative(pending);
    if (!order) {
      this.logger.error('❌ Native accepted order is missing order_id');
      return;
    }
    // What he takes there he wants, whatever was decided without him.
    this.decided.delete(order.id);
    this.handleExternalOrderRequest(order);
    if (this.asked?.order.id === order.id) await this.acceptOrderRequest();
  }

  async rejectOrderRequestFromNative(pending: Json): Promise<void> {
    if (orderFromNative(pending)?.id === this.asked?.order.id) await this.rejectOrderRequest();
  }

  // What he did on the app's

  async acceptOrderRequest(): Promise<void> {
    const { asked } = this;
    if (!asked || asked.answer) return;
    const { order } = asked;
    const isAsked = () => this.asked?.order.id === order.id;
    this.emit({ ...asked, answer: 'accepting' });

    let result = await this.repository.acceptOrderRequest(order.id);
    const limit = steadyClock.now() + LONGEST_TRY;
    while (!result.ok && result.failure instanceof NetworkFailure && isAsked() && steadyClock.now() < limit) {
      await this.pause(TRY_AGAIN);
      result = await this.repository.acceptOrderRequest(order.id);
    }

    // The client may have cancelled while the backend was asked.
    if (!isAsked()) return;
    this.decide(order.id);
    if (result.ok) {
      await this.trip.clearOldTrip();
      this.remember(order, 'accepted', new Date());
      this.emit({ kind: 'OrderRequestAccepted', order });
      return;
    }
    // An acceptance that nobody answered may have arrived: it stays stored, and is asked for with the next connection.
    if (!(result.failure instanceof NetworkFailure)) this.forget();
    const failure = acceptFailureOf(result.failure.message);
    if (failure.kind === 'cancelledByClient') this.emit({ kind: 'OrderRequestCancelledByClient', order });
    else this.emit({ kind: 'OrderRequestError', order, failure });
  }

  private pause(milliseconds: number): Promise<void> {
    return new Promise((resolve) => this.after(milliseconds, resolve));
  }

  async rejectOrderRequest(): Promise<void> {
    const { asked } = this;
    if (!asked || asked.answer) return;
    this.emit({ ...asked, answer: 'rejecting' });
    const result = await this.repository.rejectOrderRequest(asked.order);
    if (!result.ok) this.logger.error('❌ Reject order failed: ', result.failure);
    if (this.asked?.order.id !== asked.order.id) return;
    this.decide(asked.order.id);
    this.forget();
    this.emit({ kind: 'OrderRequestRejected', order: asked.order });
  }

  /** Ready for the next request. */
  completeCurrentOrder(): void {
    this.emit({ kind: 'OrderRequestInitial' });
  }

  /** The session ends: nothing more is asked or declined for this captain. */
  stop(): void {
    for (const stop of this.heldBack.values()) stop();
    this.heldBack.clear();
    this.decided.clear();
    this.emit({ kind: 'OrderRequestInitial' });
  }

  private remember(order: OrderRequest, status: string, startTime?: Date): void {
    this.orders
      .saveOrder(order, status, startTime)
      .catch((error) => this.logger.error('Failed to persist order request: ', error));
  }

  /** The stored order belongs to the running trip while there is one. */
  private forget(): void {
    if (this.trip.bookingId !== undefined) return;
    this.orders.clearOrder().catch((error) => this.logger.error('Failed to clear persisted order request: ', error));
  }
}
