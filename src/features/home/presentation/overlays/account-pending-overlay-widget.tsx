/*
 * Lays a blurred, nearly opaque layer over its container, with a card that explains the pending
 * approval and one button that writes to support. It takes no props and offers no way to dismiss
 * it: whoever renders it decides when it goes.
 */
import { Hourglass } from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { MessageCard } from '../../../../core/widgets/message-card';
import { WhatsAppIcon } from '../../../../core/widgets/whatsapp-icon';
import { writeToSupport } from '../support';

/** Closes home until the account is approved. */
export function AccountPendingOverlayWidget() {
  const t = useText();
  // At z-30 it stands above OfflineOverlayWidget, which uses z-20, when both share a stacking
  // context.
  return (
    <div className="absolute inset-0 z-30 grid place-items-center bg-white/88 px-24 pb-80 backdrop-blur-sm dark:bg-black/85">
      <div className="w-full rounded-24 border-[1.5px] border-[#f59e0b]/50 bg-surface shadow-[0_0_32px_rgb(245_158_11/20%)]">
        <MessageCard icon={<Hourglass />} title={t('account_pending_title')} message={t('account_pending_message')}>
          <button
            type="button"
            onClick={writeToSupport}
            className="flex h-54 w-full items-center justify-center gap-10 rounded-16 bg-accent text-15 font-bold text-on-accent active:scale-[0.98]"
          >
            <WhatsAppIcon />
            {t('contact_via_whatsapp')}
          </button>
        </MessageCard>
      </div>
    </div>
  );
}
