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
  private readonly news = new BroadcastChannel('preferences');

  async open(): Promise<void> {
    this.copy = await readAll<PreferenceValue>('prefs');
    this.news.onmessage = () => void this.refresh().catch(reportError);
  }

  private async refresh(): Promise<void> {
    const writes: Writes = new Map(this.pending?.writes);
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
      await transact('prefs', 'readwrite', (store) => {
        for (const [key, value] of writes) {
          if (value === undefined) store.delete(key);
          else store.put(value, key);
        }
        return undefined;
      });
      this.news.postMessage('changed');
    });
    return { writes, done };
  }
}
