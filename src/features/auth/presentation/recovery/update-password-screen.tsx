import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { forgotPasswordRoute } from '../../auth';
import { LogoPage } from '../logo-page';

/** The backend changes a password only through the link that it sends by e-mail, so this page leads there. */
export function UpdatePasswordScreen() {
  const t = useText();
  return (
    <LogoPage title={t('updatePassword')} logoHeight={110}>
      <h2 className="mt-28 text-center text-20 font-extrabold">{t('security')}</h2>
      <p className="mt-6 mb-28 text-center text-14 leading-[1.7] text-muted">{t('update_password_description')}</p>
      <PrimaryButton
        label={t('send_reset_link')}
        onPress={() => void navigator.replace(forgotPasswordRoute, undefined)}
      />
    </LogoPage>
  );
}
