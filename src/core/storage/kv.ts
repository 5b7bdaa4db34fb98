/*
 * The phone's database, as page and service worker both open it. Each store maps a key to a value:
 * "prefs" the preferences, "secure" encrypted texts, "keys" their key, "device" what the device side keeps.
 */
export type StoreName = 'prefs' | 'secure' | 'keys' | 'device';
const STORES: readonly StoreName[] = ['prefs', 'secure', 'keys', 'device'];

let opening: Promise<IDBDatabase> | undefined;

function open(): Promise<IDBDatabase> {
  opening ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('captain', 1);
    request.onupgradeneeded = () => {
      for (const name of STORES) request.result.createObjectStore(name);
    };
    request.onsuccess = () => {
      const database = request.result;
      database.onversionchange = () => {
        database.close();
        opening = undefined;
      };
      database.onclose = () => {
        opening = undefined;
      };
      resolve(database);
    };
    request.onerror = () => reject(request.error);
  }).catch((error) => {
    opening = undefined;
    throw error;
  });
  return opening;
}

/**
 * One transaction. `run` makes its requests at once and may return the one whose result is wanted.
 * It is committed right after: a page that the phone freezes in the middle would block the worker otherwise.
 */
export async function transact<T>(
  store: StoreName,
  mode: IDBTransactionMode,
  run: (store: IDBObjectStore) => IDBRequest<T> | undefined,
): Promise<T | undefined> {
  const transaction = (await open()).transaction(store, mode);
  const request = run(transaction.objectStore(store));
  transaction.commit();
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve(request?.result);
    transaction.onabort = () => reject(transaction.error);
  });
}

export const readValue = <T>(store: StoreName, key: string): Promise<T | undefined> =>
  transact<T>(store, 'readonly', (s) => s.get(key));

export const writeValue = (store: StoreName, key: string, value: unknown): Promise<unknown> =>
  transact(store, 'readwrite', (s) => s.put(value, key));

export const removeValue = (store: StoreName, key: string): Promise<unknown> =>
  transact(store, 'readwrite', (s) => s.delete(key));

export const clearStore = (store: StoreName): Promise<unknown> => transact(store, 'readwrite', (s) => s.clear());

/** Every key with its value. */
export async function readAll<T>(store: StoreName): Promise<Map<string, T>> {
  let keys: IDBRequest<IDBValidKey[]> | undefined;
  const values = await transact<T[]>(store, 'readonly', (s) => {
    keys = s.getAllKeys();
    return s.getAll();
  });
  return new Map(keys?.result.map((key, index) => [String(key), (values as T[])[index] as T]));
}
