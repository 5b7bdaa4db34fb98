/*
 * Building blocks that the auth pages share: the logo, the card that holds the fields, and the
 * links to other pages. AuthForm creates the form object and offers it through FormContext, so
 * that the fields inside can take part in validation without being passed anything. Its onSubmit
 * runs after that validation has succeeded, which spares the pages a check of their own.
 */
import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import logo from '../../../../assets/images/logo.svg';
import { FormContext, useForm } from '../../../core/forms/use-form';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { CustomTextButton } from '../../../core/widgets/buttons';
import { forgotPasswordRoute } from '../auth';

/** The logo at the top of the auth pages; its height in design units. */
export function AuthLogo({ height = 110 }: { height?: number }) {
  // The height scales with the --unit variable: 110 becomes calc(110 * var(--unit)), not 110
  // pixels.
  return (
    <img
      src={logo}
      alt="VarnoVIP Captin"
      style={{ height: `calc(${height} * var(--unit))` }}
      className="mx-auto w-110 object-contain"
    />
  );
}

/** The card with a page's fields. It is submitted once they are all right. */
export function AuthForm({ onSubmit, children }: { onSubmit: () => void; children: ReactNode }) {
  const form = useForm();
  return (
    <FormContext value={form}>
      <form
        noValidate
        className="mt-28 flex w-full flex-col gap-18 rounded-24 border-1 border-outline bg-card p-20 shadow-card"
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load the page anew, losing
          // the app's state.
          event.preventDefault();
          // The browser's own checks are switched off by noValidate, so this call alone decides.
          if (form.validate()) onSubmit();
        }}
      >
        {children}
      </form>
    </FormContext>
  );
}

export function ForgotPasswordButton() {
  const t = useText();
  return (
    <CustomTextButton label={t('forgotPassword')} onPress={() => void navigator.push(forgotPasswordRoute, undefined)} />
  );
}

interface FooterProps {
  leadingText: string;
  buttonText: string;
  onPress: () => void;
}

/** The way to the neighbouring auth page, under the form. */
export function AuthFooterButton({ leadingText, buttonText, onPress }: FooterProps) {
  // The arrow is mirrored in right-to-left languages, so it keeps pointing forward.
  return (
    <p className="flex items-center justify-center gap-4 text-14 text-muted">
      {leadingText}{' '}
      <CustomTextButton
        label={
          <>
            {buttonText}
            <ChevronRight className="size-16 rtl:-scale-x-100" aria-hidden />
          </>
        }
        onPress={onPress}
      />
    </p>
  );
}
