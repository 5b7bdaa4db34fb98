import { AppRegex } from '../../../core/forms/app-form-validator';
import type { SignInState } from './sign-in-cubit';

type SignInFailure = Extract<SignInState, { kind: 'SignInFailure' }>;

export type FailureOutcome =
  | { kind: 'pending' }
  | { kind: 'unverified'; email?: string; userId?: number; alreadySent: boolean }
  | { kind: 'error'; message: string };

const PENDING = ['تعطيل', 'deactivated', 'suspended', 'inactive', 'إيقاف', 'مراجعة حسابك'];
const UNVERIFIED = ['not verified', 'verification', 'verify', 'رمز تحقق', 'تفعيل'];
const ALREADY_SENT = 'verification code was already sent';

const contains = (message: string, words: readonly string[]) => words.some((word) => message.includes(word));

/** Where a refused sign-in leads. The backend tells the state of an account only in its words. */
export function judgeFailure(failure: SignInFailure, identifier: string): FailureOutcome {
  const message = failure.message.toLowerCase();
  if (contains(message, PENDING)) return { kind: 'pending' };
  const alreadySent = message.includes(ALREADY_SENT);
  if (failure.userId !== undefined || contains(message, UNVERIFIED)) {
    return {
      kind: 'unverified',
      email: failure.email ?? address(identifier, failure.userId),
      userId: failure.userId,
      alreadySent,
    };
  }
  return { kind: 'error', message: alreadySent ? 'verification_code_already_sent' : failure.message };
}

/** A user name is no address to send a code to; the account's id finds it instead, where it is known. */
function address(identifier: string, userId: number | undefined): string | undefined {
  const isAddress = AppRegex.email.test(identifier) || AppRegex.phone.test(identifier);
  return isAddress || userId === undefined ? identifier : undefined;
}
