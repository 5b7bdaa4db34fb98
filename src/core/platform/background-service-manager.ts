/*
 * Asks the native side over one channel to start or stop the trip service and remembers the last
 * outcome. Failures are logged and not thrown, so a caller learns of them only from
 * isTripServiceRunning.
 */
import type { Invoke } from '../../native/page';
import type { Logger } from './logger';

const CHANNEL = 'trip_service_channel';

/** Keeps a trip alive on the device: the screen stays on, and a lasting notification leads back to the app. */
export class BackgroundServiceManager {
  private running = false;

  constructor(
    private readonly invoke: Invoke,
    private readonly logger: Logger,
  ) {}

  get isTripServiceRunning(): boolean {
    return this.running;
  }

  onTripAccepted(clientName: string, pickupAddress: string): Promise<void> {
    return this.startTripService(
      '🚗 رحلة نشطة - في الطريق للعميل',
      `العميل: ${clientName}\nالاستلام: ${pickupAddress}`,
      'pickup',
    );
  }

  async startTripService(title: string, body: string, status: string): Promise<void> {
    try {
      await this.invoke(CHANNEL, 'startTripService', { title, body, status });
      // Set only after the call succeeded. A failed start leaves the flag as it was, and a failed
      // stop leaves it true.
      this.running = true;
    } catch (error) {
      this.logger.error('❌ Failed to start trip service: ', error);
    }
  }

  async stopTripService(): Promise<void> {
    try {
      await this.invoke(CHANNEL, 'stopTripService');
      this.running = false;
    } catch (error) {
      this.logger.error('❌ Failed to stop trip service: ', error);
    }
  }
}
