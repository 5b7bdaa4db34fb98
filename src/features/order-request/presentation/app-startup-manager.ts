import type { OrderPersistenceManager } from '../../../core/order/order-persistence-manager';
import type { SavedOrderData } from '../../../core/order/saved-order-data';
import type { BackgroundServiceManager } from '../../../core/platform/background-service-manager';
import type { Logger } from '../../../core/platform/logger';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import { isDrivenBy, stepOf, wordOf } from '../domain/ride-status';
import type { OrderRequestCubit } from './request/order-request-cubit';
import type { RideFlow } from './ride-flow';
import type { RideWindow } from './ride-window';
import type { LayoutCubit } from './trip/layout-cubit';
import type { OrderNavigationCubit } from './trip/order-navigation-cubit';

/** A request this old, in milliseconds, is surely someone else's when the backend can't be asked. */
const FRESH = 60_000;

/** Finds the ride that the captain had in hand when the app was closed, and goes on with it. */
export class AppStartupManager {
  private isBusy = false;

  constructor(
    private readonly orders: OrderPersistenceManager,
    private readonly layout: LayoutCubit,
    private readonly requests: OrderRequestCubit,
    private readonly trip: OrderNavigationCubit,
    private readonly rides: RideFlow,
    private readonly tripService: BackgroundServiceManager,
    private readonly window: RideWindow,
    private readonly preferences: AppPreferences,
    private readonly logger: Logger,
  ) {}

  /**
   * At each start of the main navigation, and whenever the phone is connected again or the captain comes back: an
   * acceptance whose answer got lost may have arrived. A trip that is open already is left alone, even when its page is
   * closed: the captain has a button that leads back.
   */
  async handleAppStartup(): Promise<void> {
    if (this.trip.trip || this.isBusy || !this.window.hasRides || this.requests.state.kind === 'OrderRequestReceived')
      return;
    this.isBusy = true;
    try {
      const saved = this.orders.getSavedOrder();
      if (saved) await this.goOnWith(saved);
    } catch (error) {
      this.logger.error('❌ Error during app startup check: ', error);
    } finally {
      this.isBusy = false;
    }
  }

  private async goOnWith(saved: SavedOrderData): Promise<void> {
    const { order } = saved;
    const booking = await this.layout.fetchBooking(order.id);
    const word = wordOf(booking);
    // The app was closed, or cut off, before it knew that the backend had taken the acceptance.
    const isUnheard = !saved.isActive && isDrivenBy(booking, String(this.preferences.getUserId()));
    if (isUnheard) await this.orders.saveOrder(order, 'accepted', new Date());
    const isAccepted = saved.isActive || isUnheard;
    // After a day without news only the backend can tell; until it does, nothing is opened and nothing is lost.
    if (word === undefined && isAccepted && !saved.isRecent) return;
    if (isAccepted && (word === undefined || this.isStillHis(word))) {
      // A dead network closes no ride: it is opened as the phone knows it, and the backend is asked again.
      await this.trip.open(order, booking);
      this.rides.resumeTrip(saved.status.toLowerCase());
    } else if (!isAccepted && this.isStillOpen(saved, word)) {
      this.requests.show(order);
    } else {
      void this.tripService.stopTripService();
      await this.orders.clearOrder();
    }
  }

  /** Driven to its end, but not paid: the fare is still to be collected. */
  private isStillHis(word: string): boolean {
    const step = stepOf(word);
    return step !== 'cancelled' && step !== 'paid';
  }

  private isStillOpen({ lastUpdate }: SavedOrderData, word: string | undefined): boolean {
    if (word !== undefined) return word.trim().toLowerCase() === 'pending';
    return lastUpdate !== undefined && Math.abs(Date.now() - lastUpdate.getTime()) < FRESH;
  }
}
