import type { Failure } from '../../../core/network/failures';
import type { Result } from '../../../core/network/result';
import type { AccountIdentity, AccountReplyEntity, VerificationRequestEntity } from './verification-entity';

type Reply = Promise<Result<AccountReplyEntity, Failure>>;

/** Proving that an account is his, and getting back into it. */
export abstract class VerificationRepository {
  abstract verifyAccount(request: VerificationRequestEntity): Reply;
  abstract resendVerificationCode(account: AccountIdentity): Reply;
  abstract forgotPassword(email: string): Reply;
}
