import { Cubit } from '../cubit/cubit';

export interface ForceUpdateDetails {
  address: string;
  message?: string;
  platform: string;
  currentVersion?: string;
  requiredVersion?: string;
}

export type OverlayLayer =
  { kind: 'banned'; message: string } | { kind: 'maintenance' } | ({ kind: 'forceUpdate' } & ForceUpdateDetails);

/**
 * The layers with which the backend closes the app: a banned account, maintenance, a forced update.
 * They lie above every page, in the order in which they were raised, and the captain cannot close them.
 */
export class GlobalOverlayService extends Cubit<readonly OverlayLayer[]> {
  constructor() {
    super([]);
  }

  showAccountBannedOverlay(message: string): void {
    this.raise({ kind: 'banned', message });
  }

  showMaintenanceOverlay(): void {
    this.raise({ kind: 'maintenance' });
  }

  /** The newest call wins. */
  showForceUpdateOverlay(address: string, message?: string, details: Partial<ForceUpdateDetails> = {}): void {
    this.dismissForceUpdateOverlay();
    this.raise({ kind: 'forceUpdate', platform: 'android', ...details, address, message });
  }

  dismissAccountBannedOverlay = (): void => this.dismiss('banned');
  dismissMaintenanceOverlay = (): void => this.dismiss('maintenance');
  dismissForceUpdateOverlay = (): void => this.dismiss('forceUpdate');

  private raise(layer: OverlayLayer): void {
    if (this.state.some(({ kind }) => kind === layer.kind)) return;
    this.emit([...this.state, layer]);
  }

  private dismiss(kind: OverlayLayer['kind']): void {
    this.emit(this.state.filter((layer) => layer.kind !== kind));
  }
}
