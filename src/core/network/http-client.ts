import { type SendOptions, send } from './send';
import { TransportError } from './transport-error';

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

export interface HttpRequest {
  method: Method;
  /** Relative to the client's base address. */
  path: string;
  headers: Record<string, string>;
  query?: Record<string, unknown>;
  /** A form is sent as it is, anything else as JSON. */
  body?: unknown;
  signal?: AbortSignal;
  /** Told how much of an upload has gone out, from 0 to 1. */
  onSendProgress?: (part: number) => void;
}

export interface HttpReply {
  request: HttpRequest;
  status: number;
  statusText: string;
  /** Decoded JSON, the text of anything else, or nothing. */
  body: unknown;
}

/** Sees every request, reply and error in the order of the chain. None answers or rejects a call itself. */
export interface Interceptor {
  onRequest?(request: HttpRequest): void | Promise<void>;
  onResponse?(reply: HttpReply): void;
  onError?(error: TransportError): void | Promise<void>;
}

export interface HttpClientOptions extends SendOptions {
  baseUrl: string;
  interceptors?: readonly Interceptor[];
  accepts?: (status: number) => boolean;
}

export type RequestOptions = Partial<Omit<HttpRequest, 'method' | 'path'>>;

const isSuccess = (status: number): boolean => status >= 200 && status <= 299;

export class HttpClient {
  private readonly interceptors: readonly Interceptor[];
  private readonly accepts: (status: number) => boolean;

  constructor(private readonly options: HttpClientOptions) {
    this.interceptors = options.interceptors ?? [];
    this.accepts = options.accepts ?? isSuccess;
  }

  async request(method: Method, path: string, options: RequestOptions = {}): Promise<HttpReply> {
    const request: HttpRequest = {
      ...options,
      method,
      path,
      headers: { Accept: 'application/json', ...options.headers },
    };
    for (const interceptor of this.interceptors) await interceptor.onRequest?.(request);
    try {
      const reply = await send(this.options.baseUrl + path, request, this.options);
      if (!this.accepts(reply.status)) throw new TransportError('badResponse', request, reply.statusText, reply);
      for (const interceptor of this.interceptors) interceptor.onResponse?.(reply);
      return reply;
    } catch (error) {
      const failure =
        error instanceof TransportError ? error : new TransportError('unknown', request, `${error}`, undefined);
      for (const interceptor of this.interceptors) await interceptor.onError?.(failure);
      throw failure;
    }
  }
}
