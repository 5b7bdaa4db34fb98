import { Hourglass, MessageCircle } from 'lucide-react';
import { SettingsCubit } from '#settings';
import { useCubit } from '../../../core/cubit/use-cubit';
import { locator } from '../../../core/di/locator';
import { useText } from '../../../core/i18n/use-text';
import { SupportContact } from '../../../core/platform/support-contact';
import { MessageCard } from '../../../core/widgets/message-card';

/** Tells a captain that his account waits for its review, and whom he can ask. Only the back button closes it. */
export function AccountPendingDialog() {
  const t = useText();
  // The support number comes with the remote settings, for which nobody has asked before signing in.
  useCubit(SettingsCubit);
  return (
    <MessageCard icon={<Hourglass />} title={t('account_pending_title')} message={t('account_pending_message')}>
      <button
        type="button"
        onClick={() => locator.get(SupportContact).openChat()}
        className="flex h-52 w-full items-center justify-center gap-10 rounded-14 bg-whatsapp text-15 font-bold text-black active:scale-[0.98]"
      >
        <MessageCircle className="size-20" aria-hidden />
        {t('contact_via_whatsapp')}
      </button>
    </MessageCard>
  );
}
