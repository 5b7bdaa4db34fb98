import { type Key, locator } from '../di/locator';

export interface Closable {
  close(): void;
}

/** The cubits that one page, sheet or dialog made. They close when it is removed; shared ones are only lent. */
export class Scope {
  private readonly made = new Map<Key<unknown>, Closable>();
  private readonly started = new Set<Key<unknown>>();
  private closed = false;

  get<T extends Closable>(key: Key<T>): T {
    if (locator.isShared(key)) return locator.get(key);
    const known = this.made.get(key);
    if (known) return known as T;
    const cubit = locator.get(key);
    this.made.set(key, cubit);
    if (this.closed) cubit.close();
    return cubit;
  }

  /** True for the first caller only, so that a page drawn twice loads once. */
  firstStart(key: Key<unknown>): boolean {
    if (this.started.has(key)) return false;
    this.started.add(key);
    return true;
  }

  close(): void {
    this.closed = true;
    for (const cubit of this.made.values()) cubit.close();
  }
}
