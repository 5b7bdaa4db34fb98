import type { AnyRoute, Route } from './route';
import { Scope } from './scope';

/** How long a removed entry stays to fade out. The style sheet uses the same time. */
export const FADE = 300;

export interface Entry {
  readonly id: number;
  readonly route: AnyRoute;
  readonly args: unknown;
  readonly dismissible: boolean;
  readonly closesOnTapOutside: boolean;
  readonly scope: Scope;
  readonly finish: (result?: unknown) => void;
  leaving: boolean;
  /** Answers true when it dealt with the back button itself. */
  onBack?: () => boolean;
  /** What had the focus when something else was opened above. */
  focus?: Element | null;
}

export interface PushOptions {
  /** False: neither a tap outside nor the back button closes it. */
  dismissible?: boolean;
  /** False: only the back button closes it. */
  closesOnTapOutside?: boolean;
}

/**
 * One stack of pages, dialogs and sheets. Pages below the top stay alive.
 * Code without a screen navigates through the same object.
 */
export class Navigator {
  private entries: readonly Entry[] = [];
  private readonly listeners = new Set<() => void>();
  private nextId = 1;

  /** While something above the whole app must be answered, the back button does nothing. */
  isLocked = false;

  /** Told when the code of a page could not be downloaded. */
  onLoadError: (error: unknown) => void = reportError;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };

  readonly snapshot = (): readonly Entry[] => this.entries;

  get open(): readonly Entry[] {
    return this.entries.filter((entry) => !entry.leaving);
  }

  get top(): Entry | undefined {
    return this.open.at(-1);
  }

  isOpen(route: { name: string }): boolean {
    return this.open.some((entry) => entry.route.name === route.name);
  }

  /** Opens a place above the current one. The promise gives its answer, or nothing when it was dismissed. */
  push<A, R>(route: Route<A, R>, args: A, options: PushOptions = {}): Promise<R | undefined> {
    const { entry, result } = this.enter(route, args, options);
    if (!route.view) {
      route.load().then(
        () => this.changed(),
        (error) => {
          this.leave([entry]);
          this.onLoadError(error);
        },
      );
    }
    return result;
  }

  /** Puts a place where the current one is. Nothing is removed before the new page's code has arrived. */
  replace<A, R>(route: Route<A, R>, args: A): Promise<R | undefined> {
    const old = this.top;
    return this.enterAfterLoad(route, args, () => (old && !old.leaving ? [old] : []));
  }

  /** Opens a place and removes what is beneath it, down to the first entry from the top that `keep` accepts. */
  removeUntil<A, R>(
    route: Route<A, R>,
    args: A,
    keep: (entry: Entry) => boolean = () => false,
  ): Promise<R | undefined> {
    return this.enterAfterLoad(route, args, () => this.open.slice(this.open.findLastIndex(keep) + 1));
  }

  /** Closes the top entry with its answer. The last page stays. */
  pop(result?: unknown): void {
    if (this.open.length > 1) this.leave(this.open.slice(-1), result);
  }

  /** Closes one entry, wherever it is in the stack. */
  close(id: number, result?: unknown): void {
    this.leave(
      this.open.filter((entry) => entry.id === id),
      result,
    );
  }

  /** Closes every entry above the topmost one that `keep` accepts. */
  popUntil(keep: (entry: Entry) => boolean): void {
    this.leave(this.open.slice(Math.max(1, this.open.findLastIndex(keep) + 1)));
  }

  /** The phone's back button. False when there is nothing left to go back to. */
  back(): boolean {
    const top = this.top;
    if (this.isLocked) return true;
    if (!top) return false;
    if (top.onBack?.()) return true;
    if (this.open.length === 1) return false;
    if (top.dismissible) this.leave([top]);
    return true;
  }

  private async enterAfterLoad<A, R>(
    route: Route<A, R>,
    args: A,
    going: () => readonly Entry[],
  ): Promise<R | undefined> {
    if (!route.view) {
      try {
        await route.load();
      } catch (error) {
        this.onLoadError(error);
        return undefined;
      }
    }
    const leaving = going();
    const { result } = this.enter(route, args, {});
    this.leave(leaving);
    return result;
  }

  private enter<A, R>(route: Route<A, R>, args: A, options: PushOptions) {
    const below = this.top;
    if (below) below.focus = document.activeElement;
    let finish: (result?: R) => void = () => undefined;
    const result = new Promise<R | undefined>((resolve) => {
      finish = resolve;
    });
    const entry: Entry = {
      id: this.nextId++,
      route: route as unknown as AnyRoute,
      args,
      dismissible: options.dismissible ?? true,
      closesOnTapOutside: options.closesOnTapOutside ?? true,
      scope: new Scope(),
      finish: finish as (result?: unknown) => void,
      leaving: false,
    };
    this.entries = [...this.entries, entry];
    this.changed();
    return { entry, result };
  }

  private leave(going: readonly Entry[], result?: unknown): void {
    if (going.length === 0) return;
    for (const entry of going) entry.leaving = true;
    this.changed();
    for (const entry of going) {
      entry.finish(result);
      entry.scope.close();
      setTimeout(() => {
        this.entries = this.entries.filter((other) => other !== entry);
        this.changed();
      }, FADE);
    }
  }

  private changed(): void {
    this.entries = [...this.entries];
    for (const listener of [...this.listeners]) listener();
  }
}

export const navigator = new Navigator();
