import type { Json } from '../core/format/json';

export interface Call {
  channel: string;
  method: string;
  args: Json;
}

export type Reply = { ok: true; value: unknown } | { ok: false; code: string; message: string };

/** Channel, then method. They are the names that a native shell around the app would answer. */
export type Handlers = Readonly<Record<string, Readonly<Record<string, (args: Json) => unknown>>>>;

/** The device side refused or could not answer. "no_handler" means that nobody answers this method. */
export class PlatformError extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

export async function answer(handlers: Handlers, { channel, method, args }: Call): Promise<Reply> {
  const handler = handlers[channel]?.[method];
  if (!handler) return { ok: false, code: 'no_handler', message: `${channel}.${method}` };
  try {
    return { ok: true, value: (await handler(args)) ?? null };
  } catch (error) {
    const code = error instanceof PlatformError ? error.code : 'error';
    return { ok: false, code, message: error instanceof Error ? error.message : String(error) };
  }
}

export function resultOf(reply: Reply): unknown {
  if (!reply.ok) throw new PlatformError(reply.code, reply.message);
  return reply.value;
}
