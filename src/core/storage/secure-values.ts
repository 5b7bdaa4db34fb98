/*
 * Encrypts texts with AES-GCM before they enter the 'secure' store, and decrypts them on reading.
 * The key lies in the separate 'keys' store, so clear leaves it for later writes. It is fetched or
 * made when a text is first sealed or opened.
 */
import { clearStore, readValue, removeValue, writeValue } from './kv';

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

/** Encrypted texts. Their key was made on this phone and cannot be taken out of the browser. */
export class SecureValues {
  /**
   * Holds the promise, so overlapping calls on this object share one key instead of each making
   * its own.
   */
  private key?: Promise<CryptoKey>;

  private ownKey(): Promise<CryptoKey> {
    this.key ??= this.readOrMakeKey().catch((error) => {
      // A failure is forgotten so that the next call tries again.
      this.key = undefined;
      throw error;
    });
    return this.key;
  }

  private async readOrMakeKey(): Promise<CryptoKey> {
    const known = await readValue<CryptoKey>('keys', 'values');
    if (known) return known;
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
    // Stored before use: a text sealed with a lost key could not be read again.
    await writeValue('keys', 'values', made);
    return made;
  }

  async read(name: string): Promise<string | undefined> {
    const sealed = await readValue<Sealed>('secure', name);
    if (!sealed) return undefined;
    const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await this.ownKey(), sealed.data);
    return new TextDecoder().decode(plain);
  }

  async write(name: string, text: string): Promise<void> {
    // AES-GCM needs a new iv for each text under the same key; decrypting needs it too, so it is
    // stored beside the data.
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await this.ownKey(),
      new TextEncoder().encode(text),
    );
    await writeValue('secure', name, { iv, data } satisfies Sealed);
  }

  async remove(name: string): Promise<void> {
    await removeValue('secure', name);
  }

  async clear(): Promise<void> {
    await clearStore('secure');
  }
}
