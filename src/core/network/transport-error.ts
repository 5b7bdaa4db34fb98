import type { HttpReply, HttpRequest } from './http-client';

export type TransportErrorKind =
  | 'connectionTimeout'
  | 'sendTimeout'
  | 'receiveTimeout'
  | 'badCertificate'
  | 'badResponse'
  | 'cancelled'
  | 'connectionError'
  | 'unknown';

/** A request that brought no acceptable reply. */
export class TransportError extends Error {
  override readonly name = 'TransportError';

  constructor(
    readonly kind: TransportErrorKind,
    readonly request: HttpRequest,
    message = '',
    /** There for a bad response: the reply whose status was not accepted. */
    readonly reply?: HttpReply,
  ) {
    super(message);
  }
}
