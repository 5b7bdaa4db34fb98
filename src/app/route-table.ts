import { forgotPasswordRoute, registerRoute, signInRoute, verificationRoute } from '#auth';
import { mainNavigationRoute } from '#home';
import { onBoardingRoute } from '#onboarding';
import { splashRoute, systemInitializationRoute } from '#splash';
import type { AnyRoute } from '../core/navigation/route';

/** Every page that can be opened by name. */
export const routeTable: readonly AnyRoute[] = [
  splashRoute,
  systemInitializationRoute,
  onBoardingRoute,
  signInRoute,
  registerRoute,
  forgotPasswordRoute,
  verificationRoute,
  mainNavigationRoute,
];
