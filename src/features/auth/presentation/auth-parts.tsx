import { ChevronRight } from 'lucide-react';
import logo from '../../../../assets/images/logo.svg';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { CustomTextButton } from '../../../core/widgets/buttons';
import { forgotPasswordRoute } from '../auth';

/** The logo at the top of the auth pages; its height in design units. */
export function AuthLogo({ height = 110 }: { height?: number }) {
  return (
    <img
      src={logo}
      alt="VarnoVIP Captin"
      style={{ height: `calc(${height} * var(--unit))` }}
      className="mx-auto w-110 object-contain"
    />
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
