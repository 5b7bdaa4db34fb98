import { sameValue } from './same-value';

type Listener<S> = (state: S) => void;

/** Holds one immutable state and tells every listener of each new one, in order. */
export abstract class Cubit<S> {
  private current: S;
  private closed = false;
  private delivering = false;
  private readonly listeners = new Set<Listener<S>>();
  private readonly waiting: S[] = [];
  private readonly releases = new Set<() => void>();

  constructor(initial: S) {
    this.current = initial;
  }

  get state(): S {
    return this.current;
  }

  get isClosed(): boolean {
    return this.closed;
  }

  readonly listen = (listener: Listener<S>): (() => void) => {
    // One function may listen twice; each registration ends by itself.
    const own: Listener<S> = (state) => listener(state);
    this.listeners.add(own);
    return () => {
      this.listeners.delete(own);
    };
  };

  /** A state that says the same as the current one is not told again. Event-like states answer false. */
  protected same(before: S, next: S): boolean {
    return sameValue(before, next);
  }

  protected emit(next: S): void {
    if (this.closed || this.same(this.current, next)) return;
    this.current = next;
    this.waiting.push(next);
    // A listener that emits in turn waits until everyone has heard the state before.
    if (this.delivering) return;
    this.delivering = true;
    while (this.waiting.length > 0 && !this.closed) this.deliver(this.waiting.shift() as S);
    this.delivering = false;
  }

  private deliver(state: S): void {
    for (const listener of [...this.listeners]) {
      if (!this.listeners.has(listener)) continue;
      try {
        listener(state);
      } catch (error) {
        reportError(error);
      }
    }
  }

  /** Hands over what must be released when the cubit closes. Call the result to release it earlier. */
  protected own(release: () => void): () => void {
    const once = () => {
      if (this.releases.delete(once)) release();
    };
    this.releases.add(once);
    if (this.closed) once();
    return once;
  }

  /** A timer that dies with the cubit. Call the result to stop it earlier. */
  protected after(milliseconds: number, run: () => void): () => void {
    const timer = setTimeout(() => {
      stop();
      run();
    }, milliseconds);
    const stop = this.own(() => clearTimeout(timer));
    return stop;
  }

  protected every(milliseconds: number, run: () => void): () => void {
    const timer = setInterval(run, milliseconds);
    return this.own(() => clearInterval(timer));
  }

  close(): void {
    if (this.closed) return;
    this.closed = true;
    for (const release of [...this.releases].reverse()) release();
    this.listeners.clear();
  }
}
