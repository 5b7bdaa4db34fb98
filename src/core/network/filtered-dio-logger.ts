/*
 * Prints one line for each request, reply and error, with values under telling keys masked.
 * Requests and replies on frequently polled paths are skipped, while errors are printed for those
 * paths too.
 */
import { isObject } from '../format/json';
import type { HttpReply, HttpRequest, Interceptor } from './http-client';
import type { TransportError } from './transport-error';

const NOISY = ['update_location', 'updatelocation', 'heartbeat', 'polling'];
/**
 * Matches anywhere in a key and in either case, so `statusCode` and `fileName` are masked as well.
 */
const SECRET = /token|password|code|otp|authorization|phone|email|name/i;

/** The text of a body without tokens, passwords, codes and names. */
export function withoutSecrets(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutSecrets);
  if (!isObject(value)) return value;
  // Builds a copy, so the body being sent or returned stays intact. A matching key hides its whole
  // value, nested objects included.
  return Object.fromEntries(
    Object.entries(value).map(([key, item]) => [key, SECRET.test(key) ? '•••' : withoutSecrets(item)]),
  );
}

/** Prints the HTTP traffic of a development build. The captain's app has none of it. */
export class FilteredDioLogger implements Interceptor {
  constructor(private readonly print: (line: string, ...details: unknown[]) => void) {}

  static isNoisyPath(path: string): boolean {
    // The path is lowercased first, so entries in `NOISY` must be lowercase to match.
    return NOISY.some((fragment) => path.toLowerCase().includes(fragment));
  }

  onRequest({ method, path, body }: HttpRequest): void {
    if (!FilteredDioLogger.isNoisyPath(path)) this.print(`→ ${method} ${path}`, withoutSecrets(body) ?? '');
  }

  onResponse({ request, status, body }: HttpReply): void {
    if (!FilteredDioLogger.isNoisyPath(request.path)) this.print(`← ${status} ${request.path}`, withoutSecrets(body));
  }

  onError({ kind, request, reply }: TransportError): void {
    if (reply?.status === 401) return;
    // Without a reply the kind stands in for the status, as in `✗ receiveTimeout /x`.
    this.print(`✗ ${reply?.status ?? kind} ${request.path}`, withoutSecrets(reply?.body) ?? '');
  }
}
