/*
 * Checks the sign-in form before anything is sent. The first broken rule comes back as a failure,
 * and only a request that breaks none reaches the repository.
 */
import { AppRegex } from '../../../core/forms/app-form-validator';
import type { Failure } from '../../../core/network/failures';
import type { Result, UseCase } from '../../../core/network/result';
import type { AuthRepository } from './auth-repository';
import { firstBroken } from './first-broken';
import type { SignInRequestEntity, SignInResponseEntity } from './user-entity';

export class SignInUseCase implements UseCase<SignInResponseEntity, SignInRequestEntity, Failure> {
  constructor(private readonly repository: AuthRepository) {}

  async call(request: SignInRequestEntity): Promise<Result<SignInResponseEntity, Failure>> {
    const identifier = request.email.trim();
    const known = [AppRegex.email, AppRegex.phone, AppRegex.username].some((pattern) => pattern.test(identifier));
    // The order decides the message: an empty password breaks both password rules, and the captain
    // should read that it is required, not that it is too short.
    const broken = firstBroken(
      [request.email === '', 'Email, phone number, or username is required'],
      [!known, 'Please enter a valid email, Jordan phone number (79xxxxxxx), or @username'],
      [request.password === '', 'Password is required'],
      [!AppRegex.password.test(request.password), 'Password must be at least 6 characters'],
    );
    return broken ?? this.repository.signIn(request);
  }
}
