const TIME_LIMIT = 4000;
const SIZE_LIMIT = 1_000_000;

/**
 * Loads the picture that a push message names, from https only and not past a size. The browser would load it by
 * itself, but wait for it without end before it shows the notification, whatever its size.
 * Nothing when it can't be had. The address that comes back belongs to this page; revoke it after use.
 */
export async function loadPicture(address: string): Promise<string | undefined> {
  if (!isAllowed(address)) return undefined;
  try {
    const reply = await fetch(address, {
      signal: AbortSignal.timeout(TIME_LIMIT),
      credentials: 'omit',
      referrerPolicy: 'no-referrer',
    });
    const type = reply.headers.get('content-type') ?? '';
    if (!reply.ok || !reply.body || !type.startsWith('image/')) return undefined;
    const bytes = await readUpTo(SIZE_LIMIT, reply.body);
    return bytes && URL.createObjectURL(new Blob(bytes, { type }));
  } catch {
    return undefined; // a notification without its picture is still a notification
  }
}

function isAllowed(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { protocol, origin } = new URL(address);
  return protocol === 'https:' || origin === location.origin;
}

async function readUpTo(
  limit: number,
  body: ReadableStream<Uint8Array<ArrayBuffer>>,
): Promise<Uint8Array<ArrayBuffer>[] | undefined> {
  const reader = body.getReader();
  const pieces: Uint8Array<ArrayBuffer>[] = [];
  let size = 0;
  for (;;) {
    const { done, value } = await reader.read();
    if (done) return pieces;
    size += value.length;
    if (size > limit) {
      await reader.cancel();
      return undefined;
    }
    pieces.push(value);
  }
}
