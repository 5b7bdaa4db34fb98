/*
 * Wraps the HTTP client so that features get a decoded body or a thrown `Failure`, and need not
 * know about transport errors. The verb methods only arrange their arguments; `call` does the
 * work, passing replies to `bodyOf` and transport errors to `failureOf`. Errors that carry a reply
 * go on to `failureOfReply`, which chooses the failure by status.
 */
import { type Json, objectOf, textIn } from '../format/json';
import {
  AuthFailure,
  type Failure,
  NetworkFailure,
  ServerFailure,
  UnknownFailure,
  ValidationFailure,
} from './failures';
import type { HttpClient, HttpReply, Method, RequestOptions } from './http-client';
import { formOf } from './send';
import { TransportError } from './transport-error';

type Headers = Record<string, string>;

/** How most features call the backend: the decoded reply body, or a thrown `Failure`. */
export abstract class NetworkService {
  abstract get(path: string, options?: GetOptions): Promise<unknown>;
  abstract post(path: string, body?: unknown, headers?: Headers): Promise<unknown>;
  abstract put(path: string, body?: unknown, headers?: Headers): Promise<unknown>;
  abstract delete(path: string, headers?: Headers): Promise<unknown>;
  abstract postForm(path: string, fields: Json, options?: Pick<RequestOptions, FormOption>): Promise<unknown>;
}

interface GetOptions {
  headers?: Headers;
  queryParameters?: Json;
  signal?: AbortSignal;
}

/**
 * Leaves out `body` and `query`, since the form is built from `fields`.
 */
type FormOption = 'headers' | 'onSendProgress' | 'signal';

export class NetworkClient extends NetworkService {
  constructor(private readonly client: HttpClient) {
    super();
  }

  get(path: string, { headers, queryParameters, signal }: GetOptions = {}): Promise<unknown> {
    return this.call('GET', path, { headers, query: queryParameters, signal });
  }

  post(path: string, body?: unknown, headers?: Headers): Promise<unknown> {
    return this.call('POST', path, { body, headers });
  }

  put(path: string, body?: unknown, headers?: Headers): Promise<unknown> {
    return this.call('PUT', path, { body, headers });
  }

  delete(path: string, headers?: Headers): Promise<unknown> {
    return this.call('DELETE', path, { headers });
  }

  postForm(path: string, fields: Json, options: Pick<RequestOptions, FormOption> = {}): Promise<unknown> {
    // The body comes after the spread, so nothing in `options` can replace the form.
    return this.call('POST', path, { ...options, body: formOf(fields) });
  }

  private async call(method: Method, path: string, options: RequestOptions): Promise<unknown> {
    try {
      // The `await` has to stay inside the `try`; otherwise a rejected request would get past the
      // translation below.
      return bodyOf(await this.client.request(method, path, options));
    } catch (error) {
      // Other errors pass unchanged, for example one thrown by an interceptor's `onRequest`, which
      // the client runs outside its own `try`.
      throw error instanceof TransportError ? failureOf(error) : error;
    }
  }
}

function bodyOf({ status, body }: HttpReply): unknown {
  // A 205 is the one success whose status callers can see: its body is wrapped, so `undefined`
  // arrives as `{ statusCode: 205, data: undefined }`.
  return status === 205 ? { statusCode: 205, data: body } : body;
}

/**
 * There is no default branch, so under strict null checks a new transport kind fails to compile
 * until it gets a failure here.
 */
function failureOf(error: TransportError): Failure {
  switch (error.kind) {
    case 'connectionTimeout':
    case 'sendTimeout':
    case 'receiveTimeout':
      return new NetworkFailure('Connection timeout');
    case 'badCertificate':
      return new NetworkFailure('Certificate error');
    case 'cancelled':
      return new NetworkFailure('Request was cancelled');
    case 'connectionError':
      return new NetworkFailure('No internet connection');
    case 'unknown':
      return new UnknownFailure(`Unknown error: ${error.message}`);
    case 'badResponse':
      return failureOfReply(error.reply);
  }
}

/**
 * A 401 and the general case keep the status and the body when it is an object. A 422 keeps only
 * the message, so its text form shows no status. A 403 has no case of its own and becomes a
 * `ServerFailure` with status 403.
 */
function failureOfReply(reply: HttpReply | undefined): Failure {
  const body = objectOf(reply?.body);
  const message = replyMessage(reply);
  if (reply?.status === 401) return new AuthFailure(message, 401, body);
  if (reply?.status === 422) return new ValidationFailure(message);
  return new ServerFailure(message, reply?.status, body);
}

/** The backend's own words, else the status text. HTTP/2 sends none, hence the last resort. */
export function replyMessage(reply: HttpReply | undefined): string {
  return textIn(objectOf(reply?.body)?.message) ?? (reply?.statusText || 'Unknown server error');
}
