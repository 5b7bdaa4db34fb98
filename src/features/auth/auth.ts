import { settingsFeature } from '#settings';
import { Feature } from '../../core/navigation/feature';
import { comingSoon } from '../../core/widgets/coming-soon-page';

/** Signing in, and what belongs to it. */
export const auth = new Feature('auth', () => import('./auth-module'));

export const signInRoute = auth.page(
  '/signIn',
  async () => (await import('./presentation/sign-in-screen')).SignInScreen,
);

export const registerRoute = comingSoon('/register');
export const forgotPasswordRoute = comingSoon('/forgotPassword');
export const verificationRoute = comingSoon<{ email?: string; userId?: number }>('/verification');

export const accountPendingDialog = auth.dialog('accountPending', async () => {
  await settingsFeature.load();
  return (await import('./presentation/account-pending-dialog')).AccountPendingDialog;
});
