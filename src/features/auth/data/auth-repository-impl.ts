/*
 * Signing in goes through attempt, which runs the remote call and hands its outcome back as the
 * Result that AuthRepository promises.
 */
import { attempt } from '../../../core/network/attempt';
import type { AuthRepository } from '../domain/auth-repository';
import type { SignInRequestEntity } from '../domain/user-entity';
import type { AuthRemoteDataSource } from './auth-remote-data-source';

export class AuthRepositoryImpl implements AuthRepository {
  constructor(private readonly remote: AuthRemoteDataSource) {}

  signIn = (request: SignInRequestEntity) => attempt(() => this.remote.signIn(request));
}
