import { onLifecycleChange } from '../../../core/platform/app-lifecycle';

type Locks = Pick<LockManager, 'request'>;

/**
 * Of several windows of the app one has the rides: the one that was opened or looked at last. Two would both count
 * the same trip, and one would decline what the captain has just accepted in the other.
 */
export class RideWindow {
  private isOurs = false;
  private isStarted = false;

  constructor(private readonly locks: Locks = window.navigator.locks) {}

  get hasRides(): boolean {
    return this.isOurs;
  }

  /** `onLost` runs when another window takes the rides over, `onRegained` when the captain comes back to this one. */
  start(onLost: () => void, onRegained: () => void): void {
    this.take(onLost);
    if (this.isStarted) return;
    this.isStarted = true;
    const comeBack = () => {
      if (this.isOurs) return;
      this.take(onLost);
      onRegained();
    };
    onLifecycleChange((state) => state === 'resumed' && comeBack());
    window.addEventListener('focus', comeBack);
  }

  private take(onLost: () => void): void {
    if (this.isOurs) return;
    this.isOurs = true;
    this.locks
      .request('rides', { steal: true }, () => new Promise<never>(() => undefined))
      .catch(() => {
        this.isOurs = false;
        onLost();
      });
  }
}
