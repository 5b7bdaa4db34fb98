import { settingsFeature } from '#settings';
import { Feature } from '../../core/navigation/feature';

/** Signing in, and what belongs to it. */
export const auth = new Feature('auth', () => import('./auth-module'));

/** One leads to the next, so they load together: none keeps a captain waiting whose network has become weak. */
const registrationPages = () => import('./registration-module');

/** Becoming a captain, and getting back into an account. */
export const registration = new Feature('registration', registrationPages, () => [auth]);

export const signInRoute = auth.page(
  '/signIn',
  async () => (await import('./presentation/sign-in-screen')).SignInScreen,
);

export const accountPendingDialog = auth.dialog('accountPending', async () => {
  await settingsFeature.load();
  return (await import('./presentation/account-pending-dialog')).AccountPendingDialog;
});

export const registerRoute = registration.page('/register', async () => (await registrationPages()).RegistrationScreen);

export interface VehiclePhotoArgs {
  file: File;
  number: number;
}

/** One photo of the car as a whole. Answers true when it is to be removed. */
export const vehiclePhotoDialog = registration.dialog<VehiclePhotoArgs, boolean>(
  'vehiclePhoto',
  async () => (await registrationPages()).VehiclePhotoDialog,
);

export interface VerificationArgs {
  email?: string;
  userId?: number;
}

export const verificationRoute = registration.page<VerificationArgs>(
  '/verification',
  async () => (await registrationPages()).VerificationScreen,
);

export const forgotPasswordRoute = registration.page(
  '/forgotPassword',
  async () => (await registrationPages()).ForgotPasswordScreen,
);

export const updatePasswordRoute = registration.page(
  '/updatePassword',
  async () => (await registrationPages()).UpdatePasswordScreen,
);
