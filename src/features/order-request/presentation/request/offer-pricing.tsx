/*
 * Shows the money side of an incoming request: fare and distance large, then payment method, tax,
 * commission and total deductions small. The figures come ready from `offer`, and only the payment
 * method is read from `order`; nothing is calculated here beyond rounding for display. `Figure`
 * and `Detail` are the two sizes of labelled value that the section is built from.
 */
import { Banknote, ChartPie, type LucideIcon, ReceiptText, Route, Sigma, Ticket, Wallet } from 'lucide-react';
import type { ReactNode } from 'react';
import { useText } from '../../../../core/i18n/use-text';
import type { OrderRequest } from '../../../../core/order/order-request';
import type { Offer } from '../../domain/offer';

/** What the ride brings, and what the platform keeps of it. */
export function OfferPricing({ order, offer }: { order: OrderRequest; offer: Offer }) {
  const t = useText();
  // Case is ignored and an empty method counts as cash. Another method is shown as it came,
  // without translation.
  const isCash = order.paymentMethod.toLowerCase() === 'cash' || order.paymentMethod === '';
  // The old fare is tested against undefined, so it is struck through whenever one exists. Tax,
  // commission and deductions are shares and not amounts: a commission of 12.5 reads "12.5%". An
  // open trip shows its name in place of a distance.
  return (
    <section className="flex flex-col gap-10 rounded-16 bg-field p-14">
      {offer.promoCode && (
        <p className="flex items-center gap-6 self-start rounded-full bg-[#2563eb]/15 px-10 py-2 text-12 font-semibold text-[#2563eb] dark:text-[#93c5fd]">
          <Ticket className="size-14" aria-hidden />
          {t('promo_code_label')}: <bdi>{offer.promoCode}</bdi>
        </p>
      )}
      <div className="grid grid-cols-2 divide-x-1 divide-outline">
        <Figure icon={Banknote} label={t('estimated_fare')}>
          {offer.oldFare !== undefined && (
            // Isolated, or the two prices run into one number in Arabic.
            <s className="me-6 text-13 font-normal text-muted">
              <bdi>{offer.oldFare.toFixed(2)}</bdi>
            </s>
          )}
          <span className="text-22 leading-[1.2] font-extrabold">{offer.fare.toFixed(2)}</span> {t('currency_jod')}
        </Figure>
        <Figure icon={Route} label={t('distance')}>
          {offer.isOpenTrip ? (
            t('open_trip')
          ) : (
            <span className="text-18 font-bold">{t('distance_km', { distance: offer.distance.toFixed(1) })}</span>
          )}
        </Figure>
      </div>
      <ul className="grid grid-cols-2 gap-x-12 gap-y-4 text-12 text-muted">
        <Detail icon={Wallet} label={t('payment_short')} value={isCash ? t('in_cash') : order.paymentMethod} />
        <Detail icon={ReceiptText} label={t('tax_short')} value={`${offer.tax.toFixed(2)}%`} />
        <Detail icon={ChartPie} label={t('commission_short')} value={`${offer.commission.toFixed(1)}%`} />
        <Detail icon={Sigma} label={t('total_short')} value={`${offer.deductions.toFixed(2)}%`} />
      </ul>
    </section>
  );
}

/**
 * Takes children and not a text, because the fare mixes a struck price, a large number and a unit.
 * The outer padding is dropped at the start and end sides, which swap over in a right-to-left
 * layout, so the pair stays flush with the section.
 */
function Figure({ icon: Icon, label, children }: { icon: LucideIcon; label: string; children: ReactNode }) {
  return (
    <div className="px-12 first:ps-0 last:pe-0">
      <p className="flex items-center gap-6 text-12 text-muted">
        <Icon className="size-16 text-accent-text" aria-hidden />
        {label}
      </p>
      <p className="text-14 font-semibold">{children}</p>
    </div>
  );
}

/**
 * `min-w-0` lets the grid cell become narrower than its text; without it a long payment method
 * would widen the column and `truncate` would never cut it.
 */
function Detail({ icon: Icon, label, value }: { icon: LucideIcon; label: string; value: string }) {
  return (
    <li className="flex min-w-0 items-center gap-5">
      <Icon className="size-14 shrink-0" aria-hidden />
      <span className="truncate">
        {label} <bdi className="font-semibold text-ink">{value}</bdi>
      </span>
    </li>
  );
}
