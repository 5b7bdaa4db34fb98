/*
 * Shows and hides the floating bubble through the native channel. Two remembered facts, whether it
 * is shown and whether it is permitted, spare needless calls. Failures end in the log, so callers
 * need not catch them.
 */
import { type Invoke, PlatformError } from '../../native/page';
import type { Logger } from './logger';

const CHANNEL = 'floating_bubble_channel';
const STATUS = 'زيلمو كابتن';

/** The bubble above other apps while this one is away, where the device has one and the captain allows it. */
export class FloatingBubbleManager {
  private isShown = false;
  /**
   * Undefined means not yet known, and showBubble then asks first. A check that fails leaves this
   * unchanged, so the question can be asked again.
   */
  private hasPermission?: boolean;

  constructor(
    private readonly invoke: Invoke,
    private readonly logger: Logger,
  ) {}

  async checkOverlayPermission(): Promise<boolean> {
    try {
      this.hasPermission = (await this.invoke(CHANNEL, 'canDrawOverlays')) === true;
      return this.hasPermission;
    } catch (error) {
      this.logger.error('❌ Error checking overlay permission: ', error);
      return false;
    }
  }

  /** Works only from a tap: the browser opens no window by itself. */
  async requestOverlayPermission(): Promise<void> {
    try {
      await this.invoke(CHANNEL, 'requestOverlayPermission');
      await this.checkOverlayPermission();
    } catch (error) {
      this.logger.error('❌ Error requesting overlay permission: ', error);
    }
  }

  async showBubble(): Promise<void> {
    if (this.isShown) return;
    if (this.hasPermission === undefined) await this.checkOverlayPermission();
    if (!this.hasPermission) return;
    try {
      await this.invoke(CHANNEL, 'showBubble', { statusText: STATUS });
      this.isShown = true;
    } catch (error) {
      // From here on showBubble returns early, until a new permission check says yes.
      if (error instanceof PlatformError && error.code === 'permission_denied') this.hasPermission = false;
      this.logger.error('❌ Failed to show bubble: ', error);
    }
  }

  async hideBubble(): Promise<void> {
    if (!this.isShown) return;
    // Cleared before the call, so a second hide does nothing and a failed one doesn't block the
    // next show.
    this.isShown = false;
    await this.invoke(CHANNEL, 'hideBubble').catch((error) => this.logger.error('❌ Failed to hide bubble: ', error));
  }
}
