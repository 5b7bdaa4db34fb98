/** What an object is asked for by: its class, or an abstract class that stands for an interface. */
// biome-ignore lint/suspicious/noExplicitAny: only `any` accepts every constructor's parameters
export type Key<T> = abstract new (...args: any[]) => T;

/**
 * The recipes of everything that is shared or made per screen.
 * Nothing is built while it is filled; an object comes into being when someone first asks for it.
 */
export class Locator {
  private readonly makers = new Map<Key<unknown>, () => unknown>();
  private readonly shared = new Set<Key<unknown>>();
  private readonly opening = new Set<Key<unknown>>();

  /** A new object at every request; it belongs to whoever asked. */
  factory<T>(key: Key<T>, make: () => T): void {
    if (this.makers.has(key)) throw new Error(`${key.name} is registered twice`);
    this.makers.set(key, make);
  }

  /** One object for the whole run, built at the first request. */
  lazySingleton<T>(key: Key<T>, make: () => T): void {
    let made: { it: T } | undefined;
    this.factory(key, () => {
      if (made) return made.it;
      if (this.opening.has(key)) throw new Error(`${key.name} needs itself`);
      this.opening.add(key);
      try {
        made = { it: make() };
        return made.it;
      } finally {
        this.opening.delete(key);
      }
    });
    this.shared.add(key);
  }

  get<T>(key: Key<T>): T {
    const make = this.makers.get(key);
    if (!make) throw new Error(`${key.name} is not registered`);
    return make() as T;
  }

  has(key: Key<unknown>): boolean {
    return this.makers.has(key);
  }

  isShared(key: Key<unknown>): boolean {
    return this.shared.has(key);
  }
}

export const locator = new Locator();
