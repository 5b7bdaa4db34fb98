import type { PositionSource } from '../location/position-source';
import type { Navigator } from '../navigation/navigator';
import { locationBlockedDialog, locationExplanationDialog } from './location-permission-dialogs';
import type { Logger } from './logger';

/** Asks for what the app cannot work without, and says why before the phone's own question comes. */
export class PermissionService {
  constructor(
    private readonly positions: PositionSource,
    private readonly navigator: Navigator,
    private readonly logger: Logger,
  ) {}

  /** True when the app may use the location. `isOpen` tells whether the page that asks is still there. */
  async requestInitialPermissions(isOpen: () => boolean = () => true): Promise<boolean> {
    try {
      let permission = await this.positions.permission();
      if (permission === 'denied') {
        if (!isOpen() || !(await this.showPermissionExplanationDialog())) return false;
        permission = await this.positions.requestPermission();
      }
      if (permission === 'deniedForever' && isOpen()) await this.showDeniedForeverDialog();
      return permission === 'granted';
    } catch (error) {
      this.logger.error('Error requesting initial permissions: ', error);
      return false;
    }
  }

  private async showPermissionExplanationDialog(): Promise<boolean> {
    return (await this.navigator.push(locationExplanationDialog, undefined, { closesOnTapOutside: false })) === true;
  }

  private async showDeniedForeverDialog(): Promise<void> {
    await this.navigator.push(locationBlockedDialog, undefined, { closesOnTapOutside: false });
  }
}
