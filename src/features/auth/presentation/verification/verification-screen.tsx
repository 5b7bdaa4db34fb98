/*
 * Takes the verification code for the account named in the route arguments and hands it to the
 * cubit. The typed code lives in the screen, while the cubit's state drives the loading sign of
 * the button and, through react, the messages and the way back to sign-in.
 */
import { useState } from 'react';
import { useCubit, useCubitListener, useCubitState } from '../../../../core/cubit/use-cubit';
import { translate, translateMessage } from '../../../../core/i18n/translate';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { CustomOtpField } from '../../../../core/widgets/custom-otp-field';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { signInRoute, type VerificationArgs } from '../../auth';
import { AuthFooterButton } from '../auth-parts';
import { LogoPage } from '../logo-page';
import { VerificationCubit, type VerificationState } from './verification-cubit';

/**
 * Sets both the length of the field and the length that the button demands. The two must agree, or
 * a full code could not be sent.
 */
const CODE_LENGTH = 6;

function react(state: VerificationState): void {
  switch (state.kind) {
    case 'VerificationSuccess':
      // Success carries no session, so the captain signs in next with the verified account.
      void navigator.removeUntil(signInRoute, undefined);
      showModernSnackBar(translate('verification_success'), 'success');
      break;
    case 'VerificationCodeResent':
      showModernSnackBar(translateMessage(state.message), 'success');
      break;
    case 'VerificationError':
      showModernSnackBar(translateMessage(state.message), 'error');
      break;
    // Listed without an action so that the switch names all the states; loading is shown by the
    // button.
    case 'VerificationInitial':
    case 'VerificationLoading':
  }
}

/** The captain proves with the code that the backend sent him that the account is his. */
export function VerificationScreen({ args }: { args: VerificationArgs }) {
  const t = useText();
  const cubit = useCubit(VerificationCubit);
  const [code, setCode] = useState('');
  useCubitListener(cubit, react);
  // Either member may be missing; the cubit fills in the id where it can.
  const account = { id: args.userId, email: args.email };
  // With five characters typed, a press on the button does nothing. The email line is left out
  // when the page was opened without an email, and bdi keeps the address left to right on an
  // Arabic page.
  return (
    <LogoPage logoHeight={70}>
      <section className="mt-28 w-full rounded-24 border-1 border-outline bg-card p-20 text-center shadow-card">
        <h1 className="text-20 font-extrabold">{t('verify_your_account')}</h1>
        <p className="mt-6 text-14 text-muted">{t('enter_pin_sent')}</p>
        {args.email && (
          <p className="mt-2 truncate text-14 font-semibold">
            <bdi dir="ltr">{args.email}</bdi>
          </p>
        )}
        <div className="my-24">
          <CustomOtpField length={CODE_LENGTH} value={code} onChanged={setCode} />
        </div>
        <PrimaryButton
          label={t('verify')}
          isLoading={useCubitState(cubit).kind === 'VerificationLoading'}
          onPress={() => code.length === CODE_LENGTH && void cubit.verifyAccount(account, code)}
        />
        <div className="mt-18">
          <AuthFooterButton
            leadingText={t('didnt_receive_code')}
            buttonText={t('try_again')}
            onPress={() => void cubit.resendCode(account)}
          />
        </div>
      </section>
    </LogoPage>
  );
}
