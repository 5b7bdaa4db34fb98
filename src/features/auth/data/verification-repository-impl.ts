/*
 * Gives the three verification calls to the rest of the app as Results by running them inside
 * attempt. The arrows around the remote calls are needed, because those are methods and would lose
 * their this if passed bare.
 */
import { attempt } from '../../../core/network/attempt';
import type { AccountIdentity, VerificationRequestEntity } from '../domain/verification-entity';
import type { VerificationRepository } from '../domain/verification-repository';
import type { VerificationRemoteDataSource } from './verification-remote-data-source';

export class VerificationRepositoryImpl implements VerificationRepository {
  constructor(private readonly remote: VerificationRemoteDataSource) {}

  verifyAccount = (request: VerificationRequestEntity) => attempt(() => this.remote.verifyAccount(request));
  resendVerificationCode = (account: AccountIdentity) => attempt(() => this.remote.resendVerificationCode(account));
  forgotPassword = (email: string) => attempt(() => this.remote.forgotPassword(email));
}
