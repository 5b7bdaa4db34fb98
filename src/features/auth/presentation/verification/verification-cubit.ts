/*
 * Checks the code that a captain enters and asks for a new one, reporting both as states of one
 * cubit. Both calls first complete the account with the id that the phone remembers, so a page
 * opened with an email alone can still name the account by its id.
 */
import { Cubit } from '../../../../core/cubit/cubit';
import type { UnverifiedAccount } from '../../data/unverified-account';
import type { AccountIdentity } from '../../domain/verification-entity';
import type { ResendOtpUseCase, VerificationUseCase } from '../../domain/verification-use-cases';

export type VerificationState =
  | { kind: 'VerificationInitial' }
  | { kind: 'VerificationLoading' }
  | { kind: 'VerificationSuccess' }
  | { kind: 'VerificationCodeResent'; message: string }
  | { kind: 'VerificationError'; message: string };

export class VerificationCubit extends Cubit<VerificationState> {
  constructor(
    private readonly verification: VerificationUseCase,
    private readonly resend: ResendOtpUseCase,
    private readonly unverified: UnverifiedAccount,
  ) {
    super({ kind: 'VerificationInitial' });
  }

  /** The account that the page was opened for, with the id that the phone remembers for it. */
  private complete({ id, email }: AccountIdentity): AccountIdentity {
    // Zero and negative ids count as missing: 0 is replaced by the id found for the email, 42 is
    // kept.
    return { id: id && id > 0 ? id : this.unverified.idFor(email), email };
  }

  async verifyAccount(account: AccountIdentity, verificationCode: string): Promise<void> {
    if (this.state.kind === 'VerificationLoading') return;
    this.emit({ kind: 'VerificationLoading' });
    const result = await this.verification.call({ ...this.complete(account), verificationCode });
    this.emit(
      result.ok ? { kind: 'VerificationSuccess' } : { kind: 'VerificationError', message: result.failure.message },
    );
  }

  async resendCode(account: AccountIdentity): Promise<void> {
    this.emit({ kind: 'VerificationLoading' });
    const { id, email } = this.complete(account);
    // With neither id nor email there is nobody to send to, so the loading state ends in an error
    // without a request.
    if (id === undefined && !email) {
      this.emit({ kind: 'VerificationError', message: 'email_not_available' });
      return;
    }
    const result = await this.resend.call({ id, email });
    // The || also replaces an empty message by the key, which ?? would not do.
    this.emit(
      result.ok
        ? { kind: 'VerificationCodeResent', message: result.value.message || 'code_resent_success' }
        : { kind: 'VerificationError', message: result.failure.message },
    );
  }
}
