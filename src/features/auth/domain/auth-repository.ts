/*
 * Declares signing in as a promise of a Result, so that a Failure arrives as a value.
 */
import type { Failure } from '../../../core/network/failures';
import type { Result } from '../../../core/network/result';
import type { SignInRequestEntity, SignInResponseEntity } from './user-entity';

export abstract class AuthRepository {
  abstract signIn(request: SignInRequestEntity): Promise<Result<SignInResponseEntity, Failure>>;
}
