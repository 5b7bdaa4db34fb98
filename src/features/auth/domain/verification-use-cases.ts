/*
 * Checks what a captain enters to verify his account, to get a new code or to recover his
 * password, and passes it to the VerificationRepository if no rule is broken. A broken rule comes
 * back as a Failure without a request. Verifying and resending accept an id, an address or both,
 * while recovery takes an e-mail address alone.
 */
import { AppRegex } from '../../../core/forms/app-form-validator';
import type { Failure } from '../../../core/network/failures';
import type { Result, UseCase } from '../../../core/network/result';
import { firstBroken } from './first-broken';
import type { AccountIdentity, AccountReplyEntity, VerificationRequestEntity } from './verification-entity';
import type { VerificationRepository } from './verification-repository';

type Reply = Promise<Result<AccountReplyEntity, Failure>>;

/**
 * Three spellings of a mobile number without a plus sign: 0791234567, 791234567 and 962791234567.
 * The first two demand 7, 8 or 9 after the leading 7; the last accepts any digit there.
 */
const LOCAL_MOBILE = /^(07[789][0-9]{7}|7[789][0-9]{7}|9627[0-9]{8})$/;

/** Accounts are also found by the phone number, which then stands in the e-mail's place. */
const isAddress = (text: string): boolean =>
  [AppRegex.email, AppRegex.phone, LOCAL_MOBILE].some((pattern) => pattern.test(text));

export class VerificationUseCase implements UseCase<AccountReplyEntity, VerificationRequestEntity, Failure> {
  constructor(private readonly repository: VerificationRepository) {}

  async call(request: VerificationRequestEntity): Reply {
    const { id, email, verificationCode } = request;
    // A missing e-mail and an empty one differ here: undefined is fine beside an id, '' is refused
    // even then. An id of 0 counts as given and fails as invalid. The code '12345' falls at the
    // length rule, '12a456' at the digits rule.
    const broken = firstBroken(
      [id === undefined && email === undefined, 'Either ID or email is required'],
      [id !== undefined && id < 1, 'Invalid ID'],
      [email === '', 'Email is required'],
      [email !== undefined && !isAddress(email), 'Please enter a valid email'],
      [verificationCode === '', 'Verification code is required'],
      [verificationCode.length !== 6, 'Verification code must be 6 digits'],
      [!/^[0-9]+$/.test(verificationCode), 'Verification code must contain only numbers'],
    );
    return broken ?? this.repository.verifyAccount(request);
  }
}

export class ResendOtpUseCase implements UseCase<AccountReplyEntity, AccountIdentity, Failure> {
  constructor(private readonly repository: VerificationRepository) {}

  async call(account: AccountIdentity): Reply {
    // Missing and blank e-mails both become '', so one comparison covers them.
    const email = account.email?.trim() ?? '';
    // Unlike in verification, an id of 0 or less counts as no id, and an empty e-mail is tolerated
    // next to a valid one.
    const broken = firstBroken(
      [email === '' && !(account.id && account.id > 0), 'Either ID or email is required'],
      [email !== '' && !isAddress(email), 'Please enter a valid email'],
    );
    return broken ?? this.repository.resendVerificationCode(account);
  }
}

export class ForgotPasswordUseCase implements UseCase<AccountReplyEntity, string, Failure> {
  constructor(private readonly repository: VerificationRepository) {}

  async call(email: string): Reply {
    // A phone number is refused here, since isAddress is not consulted.
    const broken = firstBroken(
      [email === '', 'Email is required'],
      [!AppRegex.email.test(email), 'Please enter a valid email'],
    );
    return broken ?? this.repository.forgotPassword(email);
  }
}
