import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { PremiumAppBar } from '../../../../core/widgets/premium-app-bar';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { forgotPasswordRoute } from '../../auth';
import { LogoHalo } from '../logo-halo';

/** The backend changes a password only through the link that it sends by e-mail, so this page leads there. */
export function UpdatePasswordScreen() {
  const t = useText();
  return (
    <div className="flex min-h-full flex-col">
      <PremiumAppBar title={t('updatePassword')} />
      <main className="flex flex-1 flex-col items-center px-20 pt-40 pb-32 text-center">
        <LogoHalo height={110} />
        <h2 className="mt-28 text-20 font-extrabold">{t('security')}</h2>
        <p className="mt-6 mb-28 text-14 leading-[1.7] text-muted">{t('update_password_description')}</p>
        <PrimaryButton
          label={t('send_reset_link')}
          onPress={() => void navigator.replace(forgotPasswordRoute, undefined)}
        />
      </main>
    </div>
  );
}
