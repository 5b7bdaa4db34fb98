/*
 * Sends the sign-in request and sorts the reply into a signed-in account or one that must be
 * verified first. The second case is thrown as a failure, after the account's id and email have
 * been kept for the verification page. Errors on the way pass through a wrapper that is given a
 * common prefix.
 */
import { firstOf, type Json, objectOf, textOf } from '../../../core/format/json';
import { integerOf } from '../../../core/format/numbers';
import { named } from '../../../core/network/attempt';
import { UnverifiedUserFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import type { SignInRequestEntity, SignInResponseEntity } from '../domain/user-entity';
import type { UnverifiedAccount } from './unverified-account';
import { readSignInResponse } from './user-model';

/**
 * Matched against a message in lower case, so a new word here must be in lower case too.
 */
const VERIFICATION_WORDS = ['verification', 'verify', 'تحقق', 'تفعيل'];
const CODE_SENT = 'A verification code has been sent to your email.';

export class AuthRemoteDataSource {
  constructor(
    private readonly network: NetworkService,
    private readonly unverifiedAccount: UnverifiedAccount,
  ) {}

  signIn({ email, password }: SignInRequestEntity): Promise<SignInResponseEntity> {
    return named('Failed to sign in: ', async () => {
      const reply = await this.network.post('/login', { email, password }, { app_type: 'captain' });
      const body = objectOf(reply);
      // Has to come before the reply is read as a sign-in, because both kinds arrive as a
      // successful response.
      if (body && isUnverified(body)) throw this.unverified(body, email);
      return readSignInResponse(reply);
    });
  }

  /** The verification page finds the account by the id that is kept here. */
  private unverified(body: Json, identifier: string): UnverifiedUserFailure {
    const data = objectOf(body.data) ?? {};
    // The id inside data goes before the one at the top of the reply.
    const userId = integerOf(firstOf(data, ['id', 'user_id']) ?? body.id);
    const email = textOf(data.email);
    // What is kept falls back to the email that was typed, while the failure below carries only
    // the one from the backend, which may be absent.
    this.unverifiedAccount.keep(userId, email ?? identifier);
    // The standard text also replaces an empty message, not only a missing one.
    return new UnverifiedUserFailure(textOf(body.message) || CODE_SENT, 200, {
      userId,
      email,
      phone: textOf(data.phone),
    });
  }
}

/** The backend answers 200 also for an account that must be verified first; only these signs tell it. */
function isUnverified(body: Json): boolean {
  // Without a data object the token is missing too, so such a reply counts as unverified.
  const data = objectOf(body.data) ?? {};
  const message = (textOf(body.message) ?? '').toLowerCase();
  // One sign is enough. A reply with a token and a verification date still counts as unverified
  // when its message says "Please verify your email".
  return (
    body.status === false ||
    !textOf(data.access_token) ||
    firstOf(data, ['email_verified_at', 'verified_at']) === undefined ||
    VERIFICATION_WORDS.some((word) => message.includes(word))
  );
}
