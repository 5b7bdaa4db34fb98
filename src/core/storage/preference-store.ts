import { readAll, transact } from './kv';

export type PreferenceValue = string | number | boolean | readonly string[];

type Writes = Map<string, PreferenceValue | undefined>;

/**
 * The preferences as the page sees them: read whole at the start, then answered at once from memory.
 * Writes of one turn of the event loop go to the phone together. The service worker and other tabs write the same
 * store and say so, which refreshes the copy.
 */
export class PreferenceStore {
  private copy = new Map<string, PreferenceValue>();
  private pending?: { writes: Writes; done: Promise<void> };
  /** Written while the store was being read again: the fresh copy is older than these. */
  private readonly unread: Writes[] = [];
  /** The keys that a full phone would not take. They go along with later writes, until there is room again. */
  private readonly refused = new Set<string>();
  private readonly news = new BroadcastChannel('preferences');

  async open(): Promise<void> {
    this.copy = await readAll<PreferenceValue>('prefs');
    this.news.onmessage = () => void this.refresh().catch(reportError);
  }

  private async refresh(): Promise<void> {
    const writes: Writes = new Map([...this.unsaved(), ...(this.pending?.writes ?? [])]);
    this.unread.push(writes);
    try {
      const fresh = await readAll<PreferenceValue>('prefs');
      for (const [key, value] of writes) {
        if (value === undefined) fresh.delete(key);
        else fresh.set(key, value);
      }
      this.copy = fresh;
    } finally {
      this.unread.splice(this.unread.indexOf(writes), 1);
    }
  }

  keys(): string[] {
    return [...this.copy.keys()];
  }

  get(key: string): PreferenceValue | undefined {
    return this.copy.get(key);
  }

  /** Without a value the key is removed. */
  set(key: string, value: PreferenceValue | undefined): Promise<void> {
    if (value === undefined) this.copy.delete(key);
    else this.copy.set(key, value);
    for (const writes of this.unread) writes.set(key, value);
    this.pending ??= this.startBatch();
    this.pending.writes.set(key, value);
    return this.pending.done;
  }

  private startBatch(): { writes: Writes; done: Promise<void> } {
    const writes: Writes = new Map();
    const done = Promise.resolve().then(async () => {
      this.pending = undefined;
      await this.writeWithRefused(writes);
      this.news.postMessage('changed');
    });
    return { writes, done };
  }

  private async writeWithRefused(writes: Writes): Promise<void> {
    const all = new Map([...this.unsaved(), ...writes]);
    const save = async (some: Writes) => {
      await write(some);
      for (const key of some.keys()) this.refused.delete(key);
    };
    try {
      await save(all);
    } catch (error) {
      for (const key of writes.keys()) this.refused.add(key);
      if (all.size === writes.size) throw error;
      await save(writes); // there may be room for these alone
    }
  }

  private unsaved(): Writes {
    return new Map([...this.refused].map((key) => [key, this.copy.get(key)]));
  }
}

const write = (writes: Writes): Promise<unknown> =>
  transact('prefs', 'readwrite', (store) => {
    for (const [key, value] of writes) {
      if (value === undefined) store.delete(key);
      else store.put(value, key);
    }
    return undefined;
  });
