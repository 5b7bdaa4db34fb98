import { Hourglass } from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { WhatsAppIcon } from '../../../../core/widgets/whatsapp-icon';
import { writeToSupport } from '../support';

/** Closes home until the account is approved. */
export function AccountPendingOverlayWidget() {
  const t = useText();
  return (
    <section
      aria-label={t('account_pending_title')}
      className="absolute inset-0 z-30 grid place-items-center bg-white/88 px-24 pb-80 text-center backdrop-blur-sm dark:bg-black/85"
    >
      <div className="flex w-full flex-col items-center rounded-24 border-[1.5px] border-[#f59e0b]/50 bg-surface p-24 shadow-[0_0_32px_rgb(245_158_11/20%)]">
        <span className="grid size-80 place-items-center rounded-full bg-accent/15 text-accent-text">
          <Hourglass className="size-36" aria-hidden />
        </span>
        <h2 className="mt-16 text-20 font-bold">{t('account_pending_title')}</h2>
        <p className="mt-8 text-14 leading-[1.7] text-muted">{t('account_pending_message')}</p>
        <button
          type="button"
          onClick={writeToSupport}
          className="mt-24 flex h-54 w-full items-center justify-center gap-10 rounded-16 bg-accent text-15 font-bold text-on-accent active:scale-[0.98]"
        >
          <WhatsAppIcon />
          {t('contact_via_whatsapp')}
        </button>
      </div>
    </section>
  );
}
