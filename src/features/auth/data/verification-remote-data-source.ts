/*
 * Confirms a captain's account by code, sends that code again and asks for a password reset link.
 * The first two share forAccount, which tries with what the caller knows and, after a refusal
 * without an id, finds the id through the login and tries once more. Every reply passes
 * readAccepted, which turns a refusal inside a normal answer into a ServerFailure.
 */
import { firstOf, type Json, objectOf, Reader } from '../../../core/format/json';
import { integerOf } from '../../../core/format/numbers';
import { named } from '../../../core/network/attempt';
import { NetworkFailure, ServerFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import type { AccountIdentity, AccountReplyEntity, VerificationRequestEntity } from '../domain/verification-entity';
import type { UnverifiedAccount } from './unverified-account';

/** The backend answers 200 also when it refuses; then the status says so. A reply without a status is a success. */
function readAccepted(reply: unknown): AccountReplyEntity {
  const reader = Reader.of(reply, 'reply');
  const message = reader.textOrNone('message');
  // Compared strictly, so a missing status, true or 1 passes, while both 0 and '0' refuse.
  if ([false, 0, '0', 'false', 'error'].some((no) => reader.source.status === no)) {
    throw new ServerFailure(message || 'server_failure');
  }
  return { message };
}

export class VerificationRemoteDataSource {
  constructor(
    private readonly network: NetworkService,
    private readonly unverified: UnverifiedAccount,
  ) {}

  verifyAccount({ verificationCode, ...account }: VerificationRequestEntity): Promise<AccountReplyEntity> {
    return named('Failed to verify account: ', async () => {
      const reply = await this.forAccount({ status: 'code', verification_code: verificationCode }, account);
      // Reached only after an accepted reply. After a wrong code the id is still needed for the
      // next try.
      this.unverified.forget();
      return reply;
    });
  }

  resendVerificationCode(account: AccountIdentity): Promise<AccountReplyEntity> {
    // Nothing is forgotten here, since the account still waits for its code.
    return named('Failed to resend code: ', () => this.forAccount({ status: 'email' }, account));
  }

  forgotPassword(email: string): Promise<AccountReplyEntity> {
    return named('Failed to send password reset link: ', async () =>
      readAccepted(await this.network.post('/password/email', { email })),
    );
  }

  /** Without an id the e-mail alone must do. The id is looked up only when the backend does not take it. */
  private async forAccount(request: Json, { id, email }: AccountIdentity): Promise<AccountReplyEntity> {
    const post = async (userId: number | undefined) => {
      // An id of 0 counts as none and is left out, as is an empty e-mail.
      const body = { ...request, ...(userId && { id: userId }), ...(email && { email }) };
      return readAccepted(await this.network.post('/verification-account', body));
    };
    try {
      // The await matters: without it a refusal would pass by this catch and the look-up would not
      // run.
      return await post(id);
    } catch (refusal) {
      // A second try makes sense only if an id was missing, there is an e-mail to find it by, and
      // the backend did answer.
      if (id || !email || refusal instanceof NetworkFailure) throw refusal;
      // An error in the look-up is dropped, so that the captain sees the first refusal and not a
      // message about a login he did not ask for.
      const userId = await this.findUserId(email.trim()).catch(() => undefined);
      if (!userId || userId < 1) throw refusal;
      // Outside the try, so a second refusal goes to the caller and there is no third attempt.
      return post(userId);
    }
  }

  /** The sign-in names the account of an unverified captain even when the password is wrong. */
  private async findUserId(email: string): Promise<number | undefined> {
    const reply = await this.network.post('/login', { email, password: '' }, { app_type: 'captain' });
    const body = objectOf(reply) ?? {};
    // Here data comes before the top level: { id: 3, data: { id: 57 } } gives 57.
    const userId = integerOf(firstOf(objectOf(body.data) ?? {}, ['id', 'user_id']) ?? body.id);
    if (userId) this.unverified.keep(userId, email);
    return userId;
  }
}
