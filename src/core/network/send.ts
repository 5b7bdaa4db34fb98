import type { HttpReply, HttpRequest } from './http-client';
import { TransportError } from './transport-error';

export interface SendOptions {
  /** How long the server may stay silent once the request has gone out. */
  timeout: number;
}

/** One request over the network. A form goes another way, since only that one tells how much has been sent. */
export function send(url: string, request: HttpRequest, options: SendOptions): Promise<HttpReply> {
  const address = withQuery(url, request.query);
  return request.body instanceof FormData
    ? sendForm(address, request, request.body, options)
    : sendJson(address, request, options);
}

async function sendJson(url: string, request: HttpRequest, { timeout }: SendOptions): Promise<HttpReply> {
  const silence = new AbortController();
  let timer = setTimeout(() => silence.abort(), timeout);
  const signal = request.signal ? AbortSignal.any([request.signal, silence.signal]) : silence.signal;
  const headers = { ...request.headers };
  if (request.body !== undefined) headers['Content-Type'] ??= 'application/json';
  try {
    const response = await fetch(url, {
      method: request.method,
      headers,
      body: request.body === undefined ? undefined : JSON.stringify(request.body),
      signal,
      // Some uploads are GET requests; none may be answered from a cache.
      cache: 'no-store',
      credentials: 'same-origin',
    });
    clearTimeout(timer);
    timer = setTimeout(() => silence.abort(), timeout);
    const text = await response.text();
    return { request, status: response.status, statusText: response.statusText, body: decode(text) };
  } catch (error) {
    if (request.signal?.aborted) throw new TransportError('cancelled', request);
    if (silence.signal.aborted) throw new TransportError('receiveTimeout', request);
    // The browser tells no bad certificate from a refused connection.
    throw new TransportError('connectionError', request, error instanceof Error ? error.message : '');
  } finally {
    clearTimeout(timer);
  }
}

function sendForm(url: string, request: HttpRequest, form: FormData, { timeout }: SendOptions): Promise<HttpReply> {
  return new Promise((resolve, reject) => {
    const call = new XMLHttpRequest();
    const abort = () => call.abort();
    const fail = (error: TransportError) => {
      request.signal?.removeEventListener('abort', abort);
      reject(error);
    };
    let silence: ReturnType<typeof setTimeout> | undefined;
    let timedOut = false;
    // A large upload over a weak network may take its time; the connection and the answer have a limit.
    const waitForAnswer = () => {
      clearTimeout(silence);
      silence = setTimeout(() => {
        timedOut = true;
        call.abort();
      }, timeout);
    };

    call.open(request.method, url);
    for (const [name, value] of Object.entries(request.headers)) call.setRequestHeader(name, value);
    call.upload.onprogress = (event) => {
      clearTimeout(silence);
      if (event.lengthComputable) request.onSendProgress?.(event.loaded / event.total);
    };
    call.upload.onload = waitForAnswer;
    call.onprogress = waitForAnswer;
    call.onloadend = () => clearTimeout(silence);
    call.onerror = () => fail(new TransportError('connectionError', request));
    call.onabort = () => fail(new TransportError(timedOut ? 'receiveTimeout' : 'cancelled', request));
    call.onload = () => {
      request.signal?.removeEventListener('abort', abort);
      resolve({ request, status: call.status, statusText: call.statusText, body: decode(call.responseText) });
    };
    if (request.signal?.aborted) {
      fail(new TransportError('cancelled', request));
      return;
    }
    request.signal?.addEventListener('abort', abort);
    waitForAnswer();
    call.send(form);
  });
}

function decode(text: string): unknown {
  if (text === '') return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

function withQuery(url: string, query: Record<string, unknown> = {}): string {
  const pairs = Object.entries(query).filter(([, value]) => value !== undefined && value !== null);
  if (pairs.length === 0) return url;
  return `${url}?${new URLSearchParams(pairs.map(([key, value]) => [key, String(value)]))}`;
}

/** A form of plain values and files, in the given order. Lists repeat their key; absent values are left out. */
export function formOf(fields: Record<string, unknown>): FormData {
  const form = new FormData();
  for (const [key, value] of Object.entries(fields)) {
    for (const item of Array.isArray(value) ? value : [value]) {
      if (item === undefined || item === null) continue;
      if (item instanceof File) form.append(key, item, item.name);
      else if (item instanceof Blob) form.append(key, item);
      else form.append(key, String(item));
    }
  }
  return form;
}
