import { forgotPasswordRoute, registerRoute, signInRoute, updatePasswordRoute, verificationRoute } from '#auth';
import { mainNavigationRoute } from '#home';
import { notificationsRoute } from '#notifications';
import { onBoardingRoute } from '#onboarding';
import { splashRoute, systemInitializationRoute } from '#splash';
import type { AnyRoute, Route } from '../core/navigation/route';

/** Every page that can be opened by name. */
export const routeTable: readonly AnyRoute[] = [
  splashRoute,
  systemInitializationRoute,
  onBoardingRoute,
  signInRoute,
  registerRoute,
  forgotPasswordRoute,
  updatePasswordRoute,
  verificationRoute,
  mainNavigationRoute,
  notificationsRoute,
];

/** For names that come from outside the app. The compiler can't know what such a page takes; its caller must. */
export const findRoute = (name: string): Route<unknown, unknown> | undefined =>
  routeTable.find((route) => route.name === name) as Route<unknown, unknown> | undefined;
