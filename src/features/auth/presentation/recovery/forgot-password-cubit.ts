/*
 * Runs one password recovery request at a time and publishes its course as states, from loading to
 * success or an error with the failure's message.
 */
import { Cubit } from '../../../../core/cubit/cubit';
import type { ForgotPasswordUseCase } from '../../domain/verification-use-cases';

export type ForgotPasswordState =
  | { kind: 'ForgotPasswordInitial' }
  | { kind: 'ForgotPasswordLoading' }
  | { kind: 'ForgotPasswordSuccess' }
  | { kind: 'ForgotPasswordError'; message: string };

export class ForgotPasswordCubit extends Cubit<ForgotPasswordState> {
  constructor(private readonly forgotPassword: ForgotPasswordUseCase) {
    super({ kind: 'ForgotPasswordInitial' });
  }

  async sendPasswordResetEmail(email: string): Promise<void> {
    // A second tap during the request is dropped, so no second e-mail is asked for. After a
    // success or an error a new call is accepted.
    if (this.state.kind === 'ForgotPasswordLoading') return;
    this.emit({ kind: 'ForgotPasswordLoading' });
    const result = await this.forgotPassword.call(email);
    this.emit(
      result.ok ? { kind: 'ForgotPasswordSuccess' } : { kind: 'ForgotPasswordError', message: result.failure.message },
    );
  }
}
