/*
 * Shows the sign-in form and leads on from its result. The screen keeps the two typed texts and
 * the cubit, and the view below it draws them and reports changes. A submit sends the normalized
 * identifier to the cubit, whose states come back on two ways: as the loading flag of the button,
 * and through the listener to react, which opens a page, a dialog or a snack bar.
 */
import { ArrowRight, AtSign, UserRound } from 'lucide-react';
import { useState } from 'react';
import { mainNavigationRoute } from '#home';
import { useCubit, useCubitListener, useCubitState } from '../../../core/cubit/use-cubit';
import { latinDigits } from '../../../core/format/digits';
import { AppFormValidator } from '../../../core/forms/app-form-validator';
import { translate, translateMessage } from '../../../core/i18n/translate';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { CustomTextFormField } from '../../../core/widgets/custom-text-form-field';
import { JordanPhonePrefix } from '../../../core/widgets/jordan-phone-prefix';
import { PrimaryButton } from '../../../core/widgets/primary-button';
import { showModernSnackBar } from '../../../core/widgets/snack-bars';
import { accountPendingDialog, registerRoute, verificationRoute } from '../auth';
import { AuthFooterButton, AuthForm, AuthLogo, ForgotPasswordButton } from './auth-parts';
import { detectInputType, type IdentifierInputType, normalizeIdentifier } from './identifier';
import { SignInCubit, type SignInState } from './sign-in-cubit';
import { judgeFailure } from './sign-in-outcome';

/**
 * A tap beside the dialog does not close it. It serves both an inactive account that signs in and
 * a refusal judged as pending.
 */
const openPendingDialog = () => void navigator.push(accountPendingDialog, undefined, { closesOnTapOutside: false });

/** Leads on from the outcome of a sign-in. The identifier is the one that was typed. */
function react(state: SignInState, identifier: string): void {
  if (state.kind === 'SignInSuccess') {
    // The backend can accept the login of an account that is not active; such a captain gets the
    // dialog and not the main page.
    if (!state.response.data.is_active) {
      openPendingDialog();
      return;
    }
    void navigator.removeUntil(mainNavigationRoute, undefined);
    showModernSnackBar(translate('login_success'), 'success');
  }
  // Initial and loading states end here, and so does a success that has already moved on. What is
  // left has the type that judgeFailure takes.
  if (state.kind !== 'SignInFailure') return;
  // Words for a pending account win, then a known user id or a word about verification. 'Please
  // verify' leads to the verification page, an unmatched message to the snack bar.
  const outcome = judgeFailure(state, identifier);
  switch (outcome.kind) {
    case 'pending':
      openPendingDialog();
      break;
    case 'unverified':
      // The email can be undefined: for the user name 'driver_1' with the known id 880 and no
      // email in the failure, the page has to work with the id.
      void navigator.push(verificationRoute, { email: outcome.email, userId: outcome.userId });
      showModernSnackBar(
        translate(outcome.alreadySent ? 'verification_code_already_sent' : 'verify_your_account'),
        'warning',
      );
      break;
    case 'error':
      showModernSnackBar(translateMessage(outcome.message), 'error');
  }
}

/**
 * Digits are turned into Latin ones as they are typed, so the sign in front, the validator and the
 * request all work from the converted text.
 */
export function SignInScreen() {
  const cubit = useCubit(SignInCubit);
  const [identifier, setIdentifier] = useState('');
  const [password, setPassword] = useState('');
  // Normalizes in the same way as the submit, so the outcome is judged by the identifier that was
  // handed to the cubit.
  useCubitListener(cubit, (state) => react(state, normalizeIdentifier(identifier)));
  return (
    <SignInView
      identifier={identifier}
      password={password}
      isLoading={useCubitState(cubit).kind === 'SignInLoading'}
      onIdentifier={(text) => setIdentifier(latinDigits(text))}
      onPassword={setPassword}
      onSubmit={() => void cubit.signIn(normalizeIdentifier(identifier), password)}
    />
  );
}

interface ViewProps {
  identifier: string;
  password: string;
  isLoading: boolean;
  onIdentifier: (text: string) => void;
  onPassword: (text: string) => void;
  onSubmit: () => void;
}

/**
 * The button has no press handler of its own; its submit type takes the press through the onSubmit
 * of AuthForm.
 */
function SignInView(props: ViewProps) {
  const t = useText();
  return (
    <div className="flex min-h-full animate-[slide-in_1s_cubic-bezier(0.215,0.61,0.355,1),fade-in_1s_ease-out] flex-col justify-center px-24 py-32 [--from-y:5%]">
      <AuthLogo height={100} />
      <h1 className="mt-20 text-center text-26 leading-[1.3] font-extrabold">{t('welcome_back')}</h1>
      <p className="mt-4 text-center text-14 text-muted">{t('sign_in_continue')}</p>
      <AuthForm onSubmit={props.onSubmit}>
        <IdentifierField value={props.identifier} onChanged={props.onIdentifier} />
        <CustomTextFormField
          title={t('password')}
          hintText={t('enter_password')}
          value={props.password}
          onChanged={props.onPassword}
          validator={AppFormValidator.validatePassword}
          autoComplete="current-password"
          action="done"
          isPassword
        />
        <div className="-mt-6 flex justify-end">
          <ForgotPasswordButton />
        </div>
        <PrimaryButton
          type="submit"
          label={t('signIn')}
          icon={<ArrowRight className="size-20 rtl:-scale-x-100" aria-hidden />}
          isLoading={props.isLoading}
        />
      </AuthForm>
      <div className="mt-20">
        <AuthFooterButton
          leadingText={t('doNotHaveAnAccount')}
          buttonText={t('signUp')}
          onPress={() => void navigator.push(registerRoute, undefined)}
        />
      </div>
    </div>
  );
}

/**
 * The Record type demands a hint for each kind of input. The phone hint lacks the country prefix
 * because the field draws that in front.
 */
const HINTS: Record<IdentifierInputType, string> = {
  phone: '79xxxxxxx',
  email: 'captain@example.com',
  username: 'username',
};

/** One field for phone number, e-mail address and user name. Its sign in front shows what it takes the text for. */
function IdentifierField({ value, onChanged }: { value: string; onChanged: (text: string) => void }) {
  const t = useText();
  // Worked out from the text on each render and not stored, so hint, sign and helper text change
  // together.
  const kind = detectInputType(value);
  // A changed key makes React mount the sign afresh, which replays its scale-in animation when the
  // kind changes. The helper text waits for a phone number that is not blank.
  return (
    <CustomTextFormField
      title={t('email_phone_username')}
      hintText={HINTS[kind]}
      value={value}
      onChanged={onChanged}
      validator={AppFormValidator.validateEmailOrPhone}
      keyboard="email"
      autoComplete="username"
      action="next"
      forceLtr
      prefixIcon={
        <span key={kind} className="flex animate-[scale-in_250ms] items-center gap-10 text-muted">
          {kind === 'phone' && <JordanPhonePrefix />}
          {kind === 'email' && <AtSign className="size-20" aria-hidden />}
          {kind === 'username' && <UserRound className="size-20" aria-hidden />}
          <span className="h-18 w-1 bg-outline" />
        </span>
      }
      helperText={kind === 'phone' && value.trim() ? t('phone_must_start_with_962') : undefined}
      showHelperIcon
    />
  );
}
