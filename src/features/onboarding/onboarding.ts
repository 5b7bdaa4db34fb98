/*
 * Declares the onboarding page, whose module and screen are imported only on demand.
 */
import { Feature } from '../../core/navigation/feature';

const onboarding = new Feature('onboarding', () => import('./onboarding-module'));

export const onBoardingRoute = onboarding.page(
  '/onBoarding',
  async () => (await import('./presentation/on-boarding-screen')).OnBoardingScreen,
);
