/*
 * Registers the splash cubit as a factory, not as a singleton.
 */
import type { Locator } from '../../core/di/locator';
import { SplashCubit } from './presentation/splash-cubit';

export function register(sl: Locator): void {
  sl.factory(SplashCubit, () => new SplashCubit());
}
