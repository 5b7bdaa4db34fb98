import { type Json, objectOf } from '../format/json';
import type { OrderRequest } from '../order/order-request';
import type { Logger } from '../platform/logger';
import type { LocalNotifications } from './local-notifications';
import type { NotificationHelper } from './notification-helper';
import { bodyOf, cancelledRideIn, readPushMessage, type Sound, soundOf, titleOf } from './push-message';
import { rideRequestOf } from './ride-request';

/** Hears the device side: the events of a named channel, until the result is called. */
export type Listen = (channel: string, listener: (event: unknown) => void) => unknown;

/**
 * Takes what push messages tell of rides, and rings for it: the same news may come over the realtime connection, before
 * or after, and each ride rings once.
 */
export interface RideListener {
  requested(order: OrderRequest): void;
  cancelled(bookingId: string): void;
}

/** Push messages while the app is open, and taps on notifications. While it is hidden or closed the worker answers. */
export class NotificationService {
  private rides?: RideListener;
  private openTarget: (data: Json) => void = () => undefined;

  constructor(
    private readonly helper: NotificationHelper,
    private readonly notifications: LocalNotifications,
    private readonly logger: Logger,
  ) {}

  /** Messages that come from now on are the app's to show; until then the worker shows them. */
  init(listen: Listen): void {
    listen('push_channel', (event) => {
      const { kind, message, data } = objectOf(event) ?? {};
      if (kind === 'message') void this.handleForeground(message);
      if (kind === 'opened') this.handleTap(objectOf(data) ?? {});
    });
  }

  onRideNews(listener: RideListener): void {
    this.rides = listener;
  }

  /** Opens what a tapped notification is about. */
  onTap(handler: (data: Json) => void): void {
    this.openTarget = handler;
  }

  private play(sound: Sound): void {
    if (sound === 'newOrder') this.helper.playNewOrderAlert();
    else if (sound === 'cancellation') this.helper.playCancellationAlert();
    else this.helper.playSystemSoundAndVibrate();
  }

  private async handleForeground(source: unknown): Promise<void> {
    const message = readPushMessage(source);
    const order = rideRequestOf(message.data);
    const isTaken = this.passOn(message.data, order);
    if (!isTaken) this.play(soundOf(message));
    try {
      await this.notifications.show(
        {
          title: titleOf(message),
          body: bodyOf(message),
          image: message.notification?.image,
          data: message.data,
          isQuiet: isTaken,
          ...(order && { tag: `order-${order.id}` }),
        },
        () => this.handleTap(message.data),
      );
    } catch (error) {
      this.logger.error('❌ Error showing notification: ', error);
    }
  }

  /** True when the ride's own alert sees to it. */
  private passOn(data: Json, order?: OrderRequest): boolean {
    const { rides } = this;
    const cancelled = cancelledRideIn(data);
    if (!rides || !(order || cancelled)) return false;
    return this.guard('❌ Error forwarding foreground order to cubit: ', () => {
      if (order) rides.requested(order);
      else if (cancelled) rides.cancelled(cancelled);
    });
  }

  private handleTap(data: Json): void {
    // The captain has noticed.
    this.helper.stopSoundAndVibration();
    this.guard('❌ Error navigating to notification target: ', () => this.openTarget(data));
  }

  /** True when nothing went wrong. */
  private guard(words: string, run: () => void): boolean {
    try {
      run();
      return true;
    } catch (error) {
      this.logger.error(words, error);
      return false;
    }
  }
}
