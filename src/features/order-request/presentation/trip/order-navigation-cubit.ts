import { Cubit } from '../../../../core/cubit/cubit';
import type { Json } from '../../../../core/format/json';
import { distanceBetween, type GeoPoint } from '../../../../core/map/geometry';
import type { OrderPersistenceManager } from '../../../../core/order/order-persistence-manager';
import type { OrderRequest } from '../../../../core/order/order-request';
import type { Logger } from '../../../../core/platform/logger';
import { steadyClock } from '../../../../core/platform/steady-clock';
import type { RideUpdate } from '../../data/order-request-remote-data-source';
import type { TripStore } from '../../data/trip-store';
import { type RideStep, stepOf, wordOf } from '../../domain/ride-status';
import { StandingMeter } from '../../domain/standing-meter';
import {
  amountOf,
  cancellationOf,
  isOnTheRoad,
  movedTo,
  type SentStep,
  type Trip,
  type TripStage,
  type TripTask,
} from '../../domain/trip';
import { amendedBy, followed, freshTrip, isAhead, restoredTrip, taken, withTariffOf } from '../../domain/trip-steps';
import type { LayoutCubit } from './layout-cubit';

export type OrderNavigationState =
  | { kind: 'NoTrip' }
  | { kind: 'TripRunning'; trip: Trip }
  | { kind: 'TripCancelledByClient'; reason?: string }
  | { kind: 'TripCancelled' }
  | { kind: 'TripFinished' };

export interface TripPosition {
  point: GeoPoint;
  /** Metres a second, when the phone tells it. */
  speed?: number;
}

/** What the trip needs of the phone and of the realtime service. */
export interface TripSurroundings {
  /** Every position until the result is called. */
  watchPositions(onPosition: (position: TripPosition) => void): () => void;
  joinTripChannel(bookingId: string): void;
  leaveTripChannel(bookingId: string): void;
}

/** Until the backend answers, it is asked again after this time. */
const ASK_AGAIN = 10_000;
/** A restart adds the straight line from the stored place, so a place need not be stored each second. */
const STORE_EVERY = 5000;

/** The backend tells each step to the captain who has taken it, too: that is no news. */
const isTaking = ({ task, sent }: Trip, step: RideStep): boolean => task !== undefined && stepOf(sent?.status) === step;

/**
 * The ride under way, from its acceptance to its payment. It measures, counts and saves by itself; pages only draw it,
 * so nothing stops when they are closed, covered or loaded again.
 */
export class OrderNavigationCubit extends Cubit<OrderNavigationState> {
  private position?: GeoPoint;
  private locatedAt = 0;
  private storedAt = Number.NEGATIVE_INFINITY;
  private standing = new StandingMeter();
  private stopWatching?: () => void;
  private stopAsking?: () => void;
  /** Grows with every step that is sent: what the backend said before one is old. */
  private steps = 0;

  constructor(
    private readonly layout: LayoutCubit,
    private readonly store: TripStore,
    private readonly orders: OrderPersistenceManager,
    private readonly surroundings: TripSurroundings,
    private readonly logger: Logger,
  ) {
    super({ kind: 'NoTrip' });
  }

  get trip(): Trip | undefined {
    return this.state.kind === 'TripRunning' ? this.state.trip : undefined;
  }

  /** Opens the ride, or goes on with it where the phone left it. `booking` is what the backend has just said of it. */
  async open(order: OrderRequest, booking?: Json): Promise<void> {
    if (this.trip?.order.id === order.id) return;
    this.stop();
    const saved = this.store.read(order.id);
    this.set(saved ? restoredTrip(order, saved) : freshTrip(order));
    this.standing = new StandingMeter();
    this.stopWatching = this.surroundings.watchPositions((position) => this.moved(position));
    this.surroundings.joinTripChannel(order.id);
    if (booking) await this.learn(booking);
    else await this.askBackend();
  }

  /** The session ends, the ride goes on: it stays stored for its captain. */
  suspend(): void {
    this.stop();
    this.emit({ kind: 'NoTrip' });
  }

  // The captain's steps. Each answers whether the backend has taken it.

  driverArrived(): Promise<boolean> {
    return this.step('toClient', 'arriving', { status: 'driver_arrived', startsTrip: false });
  }

  startTrip(): Promise<boolean> {
    return this.step('waiting', 'starting', { status: 'start_trip', startsTrip: true });
  }

  async endTrip(): Promise<boolean> {
    if (!this.trip) return false;
    const amount = amountOf(this.trip, steadyClock.now());
    return this.step('driving', 'ending', {
      status: 'finished',
      startsTrip: false,
      amount,
      newAmount: amount.toFixed(2),
    });
  }

  async cancelTrip(): Promise<boolean> {
    const { trip } = this;
    if (!trip || !isOnTheRoad(trip)) return false;
    const amount = amountOf(trip, steadyClock.now());
    const update = { ...cancellationOf(trip), startsTrip: false, amount, newAmount: amount.toFixed(2) };
    const cancelled = await this.step(trip.stage, 'cancelling', update);
    if (cancelled && this.trip?.order.id === trip.order.id) await this.endWith({ kind: 'TripCancelled' });
    return cancelled;
  }

  /** One step of the ride: sent once, and taken here only after the backend has taken it. */
  private async step(from: TripStage, task: TripTask, update: RideUpdate): Promise<boolean> {
    const { trip } = this;
    if (!trip || trip.stage !== from || trip.task) return false;
    this.steps++;
    const { status, amount } = update;
    const step: SentStep = { status, amount, at: steadyClock.now(), from: this.position };
    const before = trip.sent?.status === status ? trip.sent : undefined;
    this.set({ ...trip, task, sent: before ?? step });
    const outcome = await this.layout.updateCaptainRide(trip.order.id, update, before !== undefined);
    const isTaken = outcome === 'taken' || outcome === 'takenBefore';
    const now = this.trip;
    if (now?.order.id !== trip.order.id) return isTaken;
    const { data } = this.layout;
    if (outcome === 'takenBefore' && before) this.set(taken(now, amendedBy(before, data), data));
    else if (isTaken) this.set(taken(now, step, data));
    else {
      this.set({ ...now, task: undefined, sent: outcome === 'unanswered' ? step : undefined });
      // The backend knows why it refused: the client may have cancelled meanwhile.
      void this.askBackend();
    }
    return isTaken;
  }

  // Collecting the fare

  confirmSummary(): void {
    if (this.trip?.stage === 'summary') this.set({ ...this.trip, stage: 'payUp' });
  }

  /** The ride is forgotten only once it is paid. */
  async pay(): Promise<boolean> {
    const { trip } = this;
    if (trip?.stage !== 'payUp' || trip.task) return false;
    this.set({ ...trip, task: 'paying' });
    const isPaid = await this.layout.updatePaymentStatus(trip.order.id);
    if (this.trip?.order.id !== trip.order.id || this.trip.stage !== 'payUp') return isPaid;
    if (isPaid) await this.paid(this.trip);
    else {
      this.set({ ...this.trip, task: undefined, hasPaymentFailed: true });
      // The answer may have got lost, and the payment not.
      void this.askBackend();
    }
    return isPaid;
  }

  private async paid(trip: Trip): Promise<void> {
    this.stop();
    this.emit({ kind: 'TripRunning', trip: { ...trip, stage: 'rating', task: undefined } });
    await this.forget();
  }

  /** The client has been rated, or the captain has skipped it. */
  finish(): void {
    if (this.trip?.stage === 'rating') this.emit({ kind: 'TripFinished' });
  }

  // What the backend says

  /** An event says so. An ending is believed only from the backend itself. */
  async heard(status: string, reason?: string): Promise<void> {
    const step = stepOf(status);
    const { trip } = this;
    if (!trip || !step || isTaking(trip, step)) return;
    if (isAhead(trip, step) && !trip.task) this.follow(trip, step);
    else if (step === 'cancelled' || (step === 'finished' && isOnTheRoad(trip)) || (step === 'paid' && !trip.task)) {
      await this.askBackend(reason);
    }
  }

  /** Brings the trip in line with the booking as the backend has it, and asks again until there is an answer. */
  async askBackend(reason?: string): Promise<void> {
    const asked = this.trip;
    if (!asked || asked.stage === 'rating') return;
    this.stopAsking?.();
    const { steps } = this;
    const booking = await this.layout.fetchBooking(asked.order.id);
    const { trip } = this;
    if (trip?.order.id !== asked.order.id || trip.stage === 'rating') return;
    if (!booking || trip.task || steps !== this.steps) {
      this.stopAsking?.();
      this.stopAsking = this.after(ASK_AGAIN, () => void this.askBackend(reason));
      return;
    }
    await this.learn(booking, reason);
  }

  private async learn(booking: Json, reason?: string): Promise<void> {
    const { trip } = this;
    const step = stepOf(wordOf(booking));
    if (!trip) return;
    if (step === 'cancelled') {
      const isOwn = stepOf(trip.sent?.status) === 'cancelled';
      await this.endWith(isOwn ? { kind: 'TripCancelled' } : { kind: 'TripCancelledByClient', reason });
    } else if (step === 'paid') {
      await this.paid(trip);
    } else {
      const known = withTariffOf(trip, booking);
      if (step) this.follow(known, step, booking);
      else this.set(known);
    }
  }

  /** Where the backend has gone on without the phone, either by a step whose answer got lost or by somebody else's. */
  private follow(trip: Trip, step: RideStep, booking?: Json): void {
    const { sent } = trip;
    if (sent && stepOf(sent.status) === step) this.set(taken(trip, amendedBy(sent, booking), booking));
    else this.set(followed(trip, step, steadyClock.now(), booking, this.position));
  }

  // Measuring, keeping and forgetting

  private moved({ point, speed = this.speedTo(point) }: TripPosition): void {
    const { trip } = this;
    this.position = point;
    this.locatedAt = steadyClock.now();
    if (!trip || !isOnTheRoad(trip)) return;
    const next = movedTo(trip, point);
    const minutes = trip.stage === 'driving' ? this.standing.add(speed, steadyClock.now()) : 0;
    const { clocks } = next;
    if (minutes) this.set({ ...next, clocks: { ...clocks, standingMinutes: clocks.standingMinutes + minutes } });
    else if (steadyClock.now() - this.storedAt >= STORE_EVERY) this.set(next);
    else this.emit({ kind: 'TripRunning', trip: next });
  }

  /** Where the phone tells no speed, a car that gets on must not be taken for a standing one. */
  private speedTo(point: GeoPoint): number {
    const seconds = (steadyClock.now() - this.locatedAt) / 1000;
    return this.position && seconds > 0 ? distanceBetween(this.position, point) / seconds : 0;
  }

  private set(trip: Trip): void {
    this.emit({ kind: 'TripRunning', trip });
    this.storedAt = steadyClock.now();
    this.store.save(trip, this.position).then(
      () => this.saved(true),
      (error) => {
        this.logger.error('❌ The trip could not be saved: ', error);
        this.saved(false);
      },
    );
  }

  private saved(isSaved: boolean): void {
    const { trip } = this;
    if (trip && (trip.isUnsaved ?? false) === isSaved) {
      this.emit({ kind: 'TripRunning', trip: { ...trip, isUnsaved: !isSaved } });
    }
  }

  private async endWith(outcome: OrderNavigationState): Promise<void> {
    this.stop();
    this.emit(outcome);
    await this.forget();
  }

  private async forget(): Promise<void> {
    await Promise.all([this.store.clear(), this.orders.clearOrder()]).catch((error) =>
      this.logger.error('❌ The trip could not be forgotten: ', error),
    );
  }

  private stop(): void {
    this.stopWatching?.();
    this.stopAsking?.();
    if (this.trip) this.surroundings.leaveTripChannel(this.trip.order.id);
  }
}
