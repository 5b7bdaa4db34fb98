/*
 * Pins down how one transport error is worded by three separate translations: the thrown failures
 * of `NetworkClient`, the typed failures with their message keys, and the message and code of
 * `ErrorHandler`. Each table row runs through all three, so a change in one family shows up beside
 * the others. The tests after the table fix the wording of the second mapper and the text form of
 * failures.
 */
import { describe, expect, test } from 'vitest';
import { ErrorHandler } from './api-result';
import { NetworkFailure, ServerFailure } from './failures';
import type { HttpClient, HttpReply, HttpRequest } from './http-client';
import { NetworkClient } from './network-client';
import { TransportError, type TransportErrorKind } from './transport-error';
import { failureMessage, handleException, mapFailureToMessage } from './typed-failures';

const request: HttpRequest = { method: 'GET', path: '/x', headers: {} };
const reply = (status: number, body?: unknown): HttpReply => ({ request, status, statusText: 'Status text', body });
/**
 * The transport error's own message is left empty, so the expected texts must come from its kind
 * or its reply.
 */
const error = (kind: TransportErrorKind, answer?: HttpReply) => new TransportError(kind, request, '', answer);

// Columns: the thrown error, the failure's text form, the mapped key or message, then the message
// and code of `ErrorHandler`. The rows with an HTML body and with `{}` offer no message, so
// "Status text" takes its place in the first and fourth columns.
describe('one transport error, as each family of failures sees it', () => {
  test.each([
    [error('receiveTimeout'), 'NetworkFailure: Connection timeout', 'timeout_error', 'Connection timeout', -1],
    [error('connectionError'), 'NetworkFailure: No internet connection', 'network_error', 'No internet connection', -6],
    [error('cancelled'), 'NetworkFailure: Request was cancelled', 'unexpected_error', 'Request was cancelled', -2],
    [error('badResponse', reply(401, { message: 'No' })), 'AuthFailure: No (Status: 401)', 'auth_failed', 'No', 401],
    [error('badResponse', reply(422, { message: 'Wrong' })), 'ValidationFailure: Wrong', 'Wrong', 'Wrong', 422],
    [
      error('badResponse', reply(500, '<html>')),
      'ServerFailure: Status text (Status: 500)',
      'server_error',
      'Status text',
      500,
    ],
    [
      error('badResponse', reply(400, { message: 'account suspended' })),
      'ServerFailure: account suspended (Status: 400)',
      'account_suspended',
      'account suspended',
      400,
    ],
    [
      error('badResponse', reply(400, {})),
      'ServerFailure: Status text (Status: 400)',
      'Client error',
      'Status text',
      400,
    ],
  ])('%o', async (thrown, first, second, api, code) => {
    // Only `request` is needed, and it always rejects, so the test goes straight into the error
    // branch of `NetworkClient`.
    const client = { request: () => Promise.reject(thrown) } as unknown as HttpClient;
    // `catch(String)` turns the failure into its `toString()` form, which covers type, message and
    // status in one comparison.
    await expect(new NetworkClient(client).get('/x').catch(String)).resolves.toBe(first);
    expect(mapFailureToMessage(handleException(thrown))).toBe(second);
    expect(ErrorHandler.handle(thrown).error).toEqual({ message: api, code });
  });
});

test('the second mapper of the typed family keeps its own words', () => {
  expect(failureMessage({ kind: 'NetworkFailure' })).toBe('network_failure');
  expect(failureMessage({ kind: 'ServerFailure' })).toBe('server_failure');
  expect(failureMessage({ kind: 'UnknownFailure', message: 'No host specified' })).toBe('No host specified');
  // The same failure as in the line above: one mapper passes its message on, the other hides it
  // behind a general key.
  expect(mapFailureToMessage({ kind: 'UnknownFailure', message: 'No host specified' })).toBe('unexpected_error');
});

test("a failure's text form names its type also in a production build", () => {
  expect(String(new ServerFailure('Not found', 404))).toBe('ServerFailure: Not found (Status: 404)');
  // Without a status the bracketed part is left out altogether.
  expect(String(new NetworkFailure('No internet connection'))).toBe('NetworkFailure: No internet connection');
});
