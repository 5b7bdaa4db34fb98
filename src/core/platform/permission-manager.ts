import type { Logger } from './logger';

/** Permissions that one action needs at the moment when it begins. */
export class PermissionManager {
  constructor(
    private readonly logger: Logger,
    private readonly permissions: Pick<Permissions, 'query'> = navigator.permissions,
  ) {}

  /**
   * False when the captain has blocked the camera. Where he has not been asked yet, the phone's camera asks by itself
   * when it opens; a question here would outlast the tap that may open it.
   */
  async requestCameraPermission(): Promise<boolean> {
    try {
      const { state } = await this.permissions.query({ name: 'camera' });
      return state !== 'denied';
    } catch (error) {
      this.logger.error('❌ Error requesting camera permission', error);
      return false;
    }
  }
}
