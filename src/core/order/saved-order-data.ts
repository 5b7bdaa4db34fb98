import type { OrderRequest } from './order-request';

const ACTIVE = ['accepted', 'confirmed', 'started', 'ongoing'];
const COMPLETED = ['completed', 'finished', 'paid', 'cancelled'];
const DAY = 24 * 60 * 60 * 1000;

/** The order that the captain was working on when the app was last open. */
export class SavedOrderData {
  constructor(
    readonly order: OrderRequest,
    /** What the app had last done with it: "received", "accepted"; not the order's own status. */
    readonly status: string,
    readonly lastUpdate?: Date,
  ) {}

  get isActive(): boolean {
    return ACTIVE.includes(this.status.toLowerCase());
  }

  get isCompleted(): boolean {
    return COMPLETED.includes(this.status.toLowerCase());
  }

  /** Younger than a day. A clock that was set back makes it recent too. */
  get isRecent(): boolean {
    return this.lastUpdate !== undefined && Date.now() - this.lastUpdate.getTime() < DAY;
  }

  get shouldContinue(): boolean {
    return this.isRecent && !this.isCompleted;
  }
}
