/*
 * Emits the navigation state 3000 ms after `redirectToNextScreen` is called; the splash screen
 * listens for it and moves on.
 */
import { Cubit } from '../../../core/cubit/cubit';

export type SplashState = { kind: 'SplashInitial' } | { kind: 'SplashNavigateToSystemInitialization' };

const SPLASH_TIME = 3000;

export class SplashCubit extends Cubit<SplashState> {
  constructor() {
    super({ kind: 'SplashInitial' });
  }

  redirectToNextScreen(): void {
    this.after(SPLASH_TIME, () => this.emit({ kind: 'SplashNavigateToSystemInitialization' }));
  }
}
