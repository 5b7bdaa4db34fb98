import { isClosedStatus } from '../../../core/order/closed-statuses';
import type { OrderPersistenceManager } from '../../../core/order/order-persistence-manager';
import type { SavedOrderData } from '../../../core/order/saved-order-data';
import type { BackgroundServiceManager } from '../../../core/platform/background-service-manager';
import type { Logger } from '../../../core/platform/logger';
import { stepOf } from '../domain/ride-status';
import type { OrderRequestCubit } from './request/order-request-cubit';
import type { RideFlow } from './ride-flow';
import { type LayoutCubit, wordOf } from './trip/layout-cubit';
import type { OrderNavigationCubit } from './trip/order-navigation-cubit';

/** A request this old, in milliseconds, is surely someone else's when the backend can't be asked. */
const FRESH = 60_000;

/** Finds the ride that the captain had in hand when the app was closed, and goes on with it. */
export class AppStartupManager {
  constructor(
    private readonly orders: OrderPersistenceManager,
    private readonly layout: LayoutCubit,
    private readonly requests: OrderRequestCubit,
    private readonly trip: OrderNavigationCubit,
    private readonly rides: RideFlow,
    private readonly tripService: BackgroundServiceManager,
    private readonly logger: Logger,
  ) {}

  /** At each start of the main navigation; a ride that is open already is left alone. */
  async handleAppStartup(): Promise<void> {
    if (this.trip.trip) return;
    try {
      const saved = this.orders.getSavedOrder();
      if (saved) await this.goOnWith(saved);
    } catch (error) {
      this.logger.error('❌ Error during app startup check: ', error);
    }
  }

  private async goOnWith(saved: SavedOrderData): Promise<void> {
    const { order } = saved;
    const booking = await this.layout.fetchBooking(order.id);
    const word = wordOf(booking);
    const isAccepted = saved.isActive;
    // After a day without news only the backend can tell; until it does, nothing is opened and nothing is lost.
    if (word === undefined && isAccepted && !saved.isRecent) return;
    if (isAccepted && (word === undefined || this.isStillHis(word))) {
      // A dead network closes no ride: it is opened as the phone knows it, and the backend is asked again.
      await this.trip.open(order, booking);
      this.rides.openTrip();
    } else if (!isAccepted && this.isStillOpen(saved, word)) {
      this.requests.show(order);
    } else {
      void this.tripService.stopTripService();
      await this.orders.clearOrder();
    }
  }

  /** Driven to its end, but not paid: the fare is still to be collected. */
  private isStillHis(word: string): boolean {
    return !isClosedStatus(word) || stepOf(word) === 'finished';
  }

  private isStillOpen({ lastUpdate }: SavedOrderData, word: string | undefined): boolean {
    if (word !== undefined) return word.trim().toLowerCase() === 'pending';
    return lastUpdate !== undefined && Date.now() - lastUpdate.getTime() < FRESH;
  }
}
