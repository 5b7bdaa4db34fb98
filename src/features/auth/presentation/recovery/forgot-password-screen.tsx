import { useEffect, useState } from 'react';
import { useCubit, useCubitListener, useCubitState } from '../../../../core/cubit/use-cubit';
import { AppFormValidator } from '../../../../core/forms/app-form-validator';
import { FormContext, useForm } from '../../../../core/forms/use-form';
import { translate, translateMessage } from '../../../../core/i18n/translate';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { CustomTextFormField } from '../../../../core/widgets/custom-text-form-field';
import { PremiumAppBar } from '../../../../core/widgets/premium-app-bar';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { LogoHalo } from '../logo-halo';
import { ForgotPasswordCubit } from './forgot-password-cubit';

/** Milliseconds in which the captain sees that the page is done before it gives way to the sign-in page below. */
const LEAVE_AFTER = 600;

export function ForgotPasswordScreen() {
  const t = useText();
  const { entry } = useEntry();
  const form = useForm();
  const cubit = useCubit(ForgotPasswordCubit);
  const { kind } = useCubitState(cubit);
  const [email, setEmail] = useState('');

  useCubitListener(cubit, (state) => {
    if (state.kind === 'ForgotPasswordSuccess') showModernSnackBar(translate('email_sent_success'), 'success');
    if (state.kind === 'ForgotPasswordError') showModernSnackBar(translateMessage(state.message), 'error');
  });
  const isDone = kind === 'ForgotPasswordSuccess' || kind === 'ForgotPasswordError';
  useEffect(() => {
    if (!isDone) return;
    const timer = setTimeout(() => navigator.close(entry.id), LEAVE_AFTER);
    return () => clearTimeout(timer);
  }, [isDone, entry]);

  return (
    <div className="flex min-h-full flex-col">
      <PremiumAppBar title={t('forgot_password')} />
      <main className="flex flex-1 flex-col items-center px-20 pt-40 pb-32">
        <LogoHalo height={80} />
        <FormContext value={form}>
          <form
            noValidate
            className="mt-28 flex w-full flex-col gap-18 rounded-24 border-1 border-outline bg-card p-20 shadow-card"
            onSubmit={(event) => {
              event.preventDefault();
              if (form.validate()) void cubit.sendPasswordResetEmail(email.trim());
            }}
          >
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
          </form>
        </FormContext>
      </main>
    </div>
  );
}
