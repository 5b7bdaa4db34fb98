/*
 * Asks for an e-mail address and requests the reset link for it. AuthForm validates the field, the
 * cubit sends the trimmed address, and the cubit's states drive both the button and the messages.
 * Either outcome is announced in a snack bar and then closes the page after a short delay.
 */
import { useEffect, useState } from 'react';
import { useCubit, useCubitListener, useCubitState } from '../../../../core/cubit/use-cubit';
import { AppFormValidator } from '../../../../core/forms/app-form-validator';
import { translate, translateMessage } from '../../../../core/i18n/translate';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { CustomTextFormField } from '../../../../core/widgets/custom-text-form-field';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { AuthForm } from '../auth-parts';
import { LogoPage } from '../logo-page';
import { ForgotPasswordCubit } from './forgot-password-cubit';

/** Milliseconds in which the captain sees that the page is done before it gives way to the sign-in page below. */
const LEAVE_AFTER = 600;

export function ForgotPasswordScreen() {
  const t = useText();
  const { entry } = useEntry();
  const cubit = useCubit(ForgotPasswordCubit);
  const { kind } = useCubitState(cubit);
  const [email, setEmail] = useState('');

  // Messages belong in the listener, which reacts to a state change; shown during rendering, they
  // would repeat with every keystroke. The error text passes through translateMessage because it
  // comes from the failure and is not a fixed key.
  useCubitListener(cubit, (state) => {
    if (state.kind === 'ForgotPasswordSuccess') showModernSnackBar(translate('email_sent_success'), 'success');
    if (state.kind === 'ForgotPasswordError') showModernSnackBar(translateMessage(state.message), 'error');
  });
  // An error ends the page just as a success does. The button also stays in its loading look
  // through this phase, so the form does not seem ready again while the page is leaving.
  const isDone = kind === 'ForgotPasswordSuccess' || kind === 'ForgotPasswordError';
  // The cleanup stops the timer if the page goes away sooner, for instance by the back button, so
  // it does not close an entry that has already gone.
  useEffect(() => {
    if (!isDone) return;
    // Names this page's own entry rather than whatever is on top when the 600 ms are over.
    const timer = setTimeout(() => navigator.close(entry.id), LEAVE_AFTER);
    return () => clearTimeout(timer);
  }, [isDone, entry]);

  return (
    <LogoPage title={t('forgot_password')} logoHeight={80}>
      <AuthForm onSubmit={() => void cubit.sendPasswordResetEmail(email.trim())}>
        <div>
          <h2 className="text-20 font-extrabold">{t('reset_password')}</h2>
          <p className="mt-6 text-14 leading-[1.7] text-muted">{t('reset_password_description')}</p>
        </div>
        <CustomTextFormField
          title={t('email')}
          hintText={t('enter_email_hint')}
          value={email}
          onChanged={setEmail}
          validator={AppFormValidator.validateEmail}
          keyboard="email"
          autoComplete="email"
          action="send"
          forceLtr
        />
        <PrimaryButton
          type="submit"
          label={t('send_reset_link')}
          isLoading={kind === 'ForgotPasswordLoading' || isDone}
        />
      </AuthForm>
    </LogoPage>
  );
}
