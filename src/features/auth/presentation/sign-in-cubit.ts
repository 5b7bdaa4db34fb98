/*
 * Takes one sign-in from the typed login to a stored session and reports the progress as states.
 * The use case asks the backend, the session store keeps the reply, and success is emitted once
 * both have worked; a failure of either ends in SignInFailure.
 */
import { Cubit } from '../../../core/cubit/cubit';
import { UnverifiedUserFailure } from '../../../core/network/failures';
import type { SessionStore } from '../data/session-store';
import type { SignInUseCase } from '../domain/auth-use-cases';
import type { SignInResponseEntity } from '../domain/user-entity';

export type SignInState =
  | { kind: 'SignInInitial' }
  | { kind: 'SignInLoading' }
  | { kind: 'SignInSuccess'; response: SignInResponseEntity }
  | { kind: 'SignInFailure'; message: string; userId?: number; email?: string; phone?: string };

export class SignInCubit extends Cubit<SignInState> {
  constructor(
    private readonly signInUseCase: SignInUseCase,
    private readonly store: SessionStore,
  ) {
    super({ kind: 'SignInInitial' });
  }

  async signIn(identifier: string, password: string): Promise<void> {
    // Loading is emitted before the first await, so a second tap meets it here and sends nothing.
    if (this.state.kind === 'SignInLoading') return;
    this.emit({ kind: 'SignInLoading' });
    // User names are shown with an "@" and sent without it.
    const email = identifier.trim().replace(/^@/, '');
    const result = await this.signInUseCase.call({ email, password });
    if (!result.ok) {
      this.fail(result.failure);
      return;
    }
    try {
      await this.store.save(result.value.data);
      this.emit({ kind: 'SignInSuccess', response: result.value });
    } catch (error) {
      this.emit({ kind: 'SignInFailure', message: `Failed to save user data: ${error}` });
    }
  }

  private fail(failure: Error): void {
    // An unverified account adds its own details to the state; for other failures an empty object
    // is spread.
    const user = failure instanceof UnverifiedUserFailure ? failure.user : {};
    this.emit({ kind: 'SignInFailure', message: failure.message, ...user });
  }
}
