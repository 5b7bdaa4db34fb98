import { Hourglass, MessageCircle } from 'lucide-react';
import { SettingsCubit } from '#settings';
import { useCubit } from '../../../core/cubit/use-cubit';
import { locator } from '../../../core/di/locator';
import { useText } from '../../../core/i18n/use-text';
import { SupportContact } from '../../../core/platform/support-contact';

/** Tells a captain that his account waits for its review, and whom he can ask. Only the back button closes it. */
export function AccountPendingDialog() {
  const t = useText();
  // The support number comes with the remote settings, for which nobody has asked before signing in.
  useCubit(SettingsCubit);
  return (
    <div className="flex flex-col items-center p-24 text-center">
      <span className="grid size-80 place-items-center rounded-full bg-accent/15">
        <Hourglass className="size-36 text-accent-text" aria-hidden />
      </span>
      <h2 className="mt-18 text-20 font-bold">{t('account_pending_title')}</h2>
      <p className="mt-8 text-14 leading-[1.7] text-muted">{t('account_pending_message')}</p>
      <button
        type="button"
        onClick={() => locator.get(SupportContact).openChat()}
        className="mt-24 flex h-52 w-full items-center justify-center gap-10 rounded-14 bg-whatsapp text-15 font-bold text-black active:scale-[0.98]"
      >
        <MessageCircle className="size-20" aria-hidden />
        {t('contact_via_whatsapp')}
      </button>
    </div>
  );
}
