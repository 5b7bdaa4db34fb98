import { objectOf, textIn } from '../format/json';
import { type TextKey, translate } from '../i18n/translate';
import { textOfError } from './attempt';
import { NetworkFailure } from './failures';
import type { HttpReply } from './http-client';
import { failed, type Result, success } from './result';
import { TransportError } from './transport-error';

/*
 * The second family of failures: a kind, and a message only where one is meant for the captain.
 * Its names overlap with the first family (`failures.ts`), which other features use; the two are never mixed.
 */
export type TypedFailure =
  | { kind: 'UnknownFailure'; message: string }
  | { kind: 'TimeoutFailure' }
  | { kind: 'ValidationFailure'; message: string }
  | { kind: 'AccountSuspendedFailure' }
  | { kind: 'AuthenticationFailure' }
  | { kind: 'NetworkFailure' }
  | { kind: 'ServerFailure'; message?: string };

const SUSPENDED = ['تعطيل حسابك', 'suspended', 'blocked'];

/** Runs a data source's call for a repository of this family. */
export async function attemptTyped<T>(run: () => Promise<T>): Promise<Result<T, TypedFailure>> {
  try {
    return success(await run());
  } catch (error) {
    return failed(handleException(error));
  }
}

/** Turns whatever a data source threw into a failure of this family. */
export function handleException(error: unknown): TypedFailure {
  // By far the most common one, so the captain reads it in his own language.
  if (error instanceof NetworkFailure) return { kind: 'NetworkFailure' };
  if (!(error instanceof TransportError)) return { kind: 'UnknownFailure', message: textOfError(error) };
  switch (error.kind) {
    case 'connectionTimeout':
    case 'sendTimeout':
    case 'receiveTimeout':
      return { kind: 'TimeoutFailure' };
    case 'badCertificate':
      return { kind: 'UnknownFailure', message: 'Certificate error' };
    case 'cancelled':
      return { kind: 'UnknownFailure', message: 'Request was cancelled' };
    case 'connectionError':
      return { kind: 'NetworkFailure' };
    case 'unknown':
      return { kind: 'UnknownFailure', message: error.message || 'Unknown error' };
    case 'badResponse':
      return handleReply(error.reply);
  }
}

function handleReply(reply: HttpReply | undefined): TypedFailure {
  const status = reply?.status ?? 0;
  const message = textIn(objectOf(reply?.body)?.message);
  if (status === 401) return { kind: 'AuthenticationFailure' };
  if (status < 400 || status >= 500) return { kind: 'ServerFailure' };
  if (status !== 400) return { kind: 'ValidationFailure', message: message ?? 'Client error' };
  if (SUSPENDED.some((word) => message?.includes(word))) return { kind: 'AccountSuspendedFailure' };
  return { kind: 'ValidationFailure', message: message || 'Client error' };
}

/** The texts of the failures that say the same through both mappers below. */
const COMMON = {
  TimeoutFailure: 'timeout_error',
  AccountSuspendedFailure: 'account_suspended',
  AuthenticationFailure: 'auth_failed',
} as const satisfies Record<string, TextKey>;

const INTERNAL = ['Unknown error', 'Request was cancelled', 'Certificate error'];

export function mapFailureToMessage(failure: TypedFailure): string {
  switch (failure.kind) {
    case 'UnknownFailure': {
      const { message } = failure;
      const internal = INTERNAL.includes(message) || message.includes('No host specified');
      return internal ? translate('unexpected_error') : message;
    }
    case 'ValidationFailure':
      return failure.message;
    case 'NetworkFailure':
      return translate('network_error');
    case 'ServerFailure':
      return translate('server_error');
    default:
      return translate(COMMON[failure.kind]);
  }
}

/** What some features show instead: it differs for a lost network, a server's error and an unknown one. */
export function failureMessage(failure: TypedFailure): string {
  switch (failure.kind) {
    case 'UnknownFailure':
    case 'ValidationFailure':
      return failure.message;
    case 'NetworkFailure':
      return translate('network_failure');
    case 'ServerFailure':
      return failure.message ?? translate('server_failure');
    default:
      return translate(COMMON[failure.kind]);
  }
}
