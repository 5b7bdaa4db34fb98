/*
 * Tells the captain what his wallet balance is and offers two ways out: writing to sales, or the
 * page with the charging centers. Balance and currency come from the parent, which also decides
 * when the overlay shows.
 */
import { Headset, WalletCards, Zap } from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { cardChargingRoute } from '../../later-routes';
import { writeToSales } from '../support';

/** A debt keeps the captain from new requests. It covers the map, but none of the controls: it stands between them. */
export function PendingWalletOverlay({ balance, currency }: { balance: number; currency: string }) {
  const t = useText();
  // Shape shared by both buttons; each adds its own colours.
  const button = 'flex min-h-54 w-full items-center justify-center gap-10 rounded-16 px-12 text-15 font-bold';
  // Without a z-index, unlike the other overlays, it lets positioned siblings that follow it paint
  // on top. The amount is wrapped in a left-to-right isolate (U+2066 to U+2069), so currency, sign
  // and digits keep their order in a right-to-left sentence: '$' and -12.5 give '$-12.50'.
  return (
    <section className="absolute inset-0 flex flex-col items-center justify-center gap-12 bg-white/88 px-74 pt-74 pb-156 text-center backdrop-blur-sm dark:bg-black/85">
      <div className="w-full rounded-20 border-[1.5px] border-error/50 bg-surface p-16 shadow-[0_0_28px_rgb(239_68_68/18%)]">
        <span className="mx-auto grid size-56 place-items-center rounded-full bg-error/12 text-error">
          <WalletCards className="size-28" aria-hidden />
        </span>
        <p className="mt-12 text-15 leading-[1.6] font-bold">
          {t('pending_wallet_warning', { amount: `\u2066${currency}${balance.toFixed(2)}\u2069` })}
        </p>
      </div>
      <button type="button" onClick={writeToSales} className={`${button} bg-accent text-on-accent`}>
        <Headset className="size-20 shrink-0" aria-hidden />
        {t('contact_sales')}
      </button>
      <button
        type="button"
        onClick={() => void navigator.push(cardChargingRoute, undefined)}
        className={`${button} bg-error/12 text-error`}
      >
        <Zap className="size-20 shrink-0" aria-hidden />
        {t('charging_centers')}
      </button>
    </section>
  );
}
