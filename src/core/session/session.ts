import type { Logger } from '../platform/logger';
import type { AppPreferences } from '../storage/app-preferences';
import type { AppSecureStorage } from '../storage/app-secure-storage';
import { giveBack, isKeptForAll, putAside } from './belongings';

type Stop = () => unknown;

/** A device side that does not answer must not keep the captain signed in. */
const LONGEST_STOP = 2000;

/**
 * What lasts from signing in to signing out. Whatever runs on the captain's behalf registers here what stops it, so
 * that an expired token, signing out and deleting the account all end in the same way.
 */
export class Session {
  private readonly running = new Map<string, Stop>();
  private readonly beginnings = new Set<() => void>();
  private ending?: Promise<void>;

  constructor(
    private readonly preferences: AppPreferences,
    private readonly secure: AppSecureStorage,
    private readonly logger: Logger,
  ) {}

  /** What would start now would outlive the session. */
  get isEnding(): boolean {
    return this.ending !== undefined;
  }

  /** `stop` runs once when the session ends. Registering a name again replaces its former stop. */
  whileSignedIn(name: string, stop: Stop): void {
    this.running.set(name, stop);
  }

  /** Runs at each sign-in. */
  onBegin(run: () => void): void {
    this.beginnings.add(run);
  }

  /** A captain has signed in: what he had left on this phone is his again. */
  async begin(captainId: number): Promise<void> {
    await this.guard('giving back', () => giveBack(this.preferences, captainId));
    for (const run of this.beginnings) run();
  }

  /** Stops everything and removes every trace of the captain. Calls that overlap share one ending. */
  end(): Promise<void> {
    this.ending ??= this.tearDown().finally(() => {
      this.ending = undefined;
    });
    return this.ending;
  }

  private async tearDown(): Promise<void> {
    const stops = [...this.running];
    this.running.clear();
    await Promise.race([
      Promise.all(stops.map(([name, stop]) => this.guard(`stopping ${name}`, async () => stop()))),
      new Promise((resolve) => setTimeout(resolve, LONGEST_STOP)),
    ]);
    await this.guard('clearing secure storage', () => this.secure.clear());
    await this.guard('putting aside', () => putAside(this.preferences));
    await this.guard('clearing preferences', () => this.preferences.clear(isKeptForAll));
  }

  /** One failure must not keep the rest from being stopped and wiped. */
  private async guard(step: string, run: () => Promise<unknown>): Promise<void> {
    try {
      await run();
    } catch (error) {
      this.logger.error(`Error ${step}: `, error);
    }
  }
}
