/*
 * Registers the onboarding cubit, built anew at each get and told how many items there are.
 */
import type { Locator } from '../../core/di/locator';
import { OnBoardingCubit } from './presentation/on-boarding-cubit';
import { onBoardingItems } from './presentation/on-boarding-items';

export function register(sl: Locator): void {
  sl.factory(OnBoardingCubit, () => new OnBoardingCubit(onBoardingItems.length));
}
