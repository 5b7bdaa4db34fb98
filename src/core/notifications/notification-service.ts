import { type Json, objectOf } from '../format/json';
import type { OrderRequest } from '../order/order-request';
import type { Logger } from '../platform/logger';
import type { LocalNotifications } from './local-notifications';
import type { NotificationHelper } from './notification-helper';
import { bodyOf, readPushMessage, type Sound, soundOf, titleOf } from './push-message';
import { rideRequestOf } from './ride-request';

/** Hears the device side: the events of a named channel, until the result is called. */
export type Listen = (channel: string, listener: (event: unknown) => void) => unknown;

/** Push messages while the app is open, and taps on notifications. While it is hidden or closed the worker answers. */
export class NotificationService {
  private passOn: (order: OrderRequest) => void = () => undefined;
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

  /** Takes the ride requests that come by push. One that is already on screen may come again. */
  onRideRequest(handler: (order: OrderRequest) => void): void {
    this.passOn = handler;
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
    this.play(soundOf(message));
    const order = rideRequestOf(message.data);
    if (order) this.guard('❌ Error forwarding foreground order to cubit: ', () => this.passOn(order));
    try {
      await this.notifications.show(
        {
          title: titleOf(message),
          body: bodyOf(message),
          image: message.notification?.image,
          data: message.data,
          ...(order && { tag: `order-${order.id}` }),
        },
        () => this.handleTap(message.data),
      );
    } catch (error) {
      this.logger.error('❌ Error showing notification: ', error);
    }
  }

  private handleTap(data: Json): void {
    // The captain has noticed.
    this.helper.stopSoundAndVibration();
    this.guard('❌ Error navigating to notification target: ', () => this.openTarget(data));
  }

  private guard(words: string, run: () => void): void {
    try {
      run();
    } catch (error) {
      this.logger.error(words, error);
    }
  }
}
