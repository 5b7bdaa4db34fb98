/*
 * Explains the fare at the end of a ride: distance, base fare, price, what was taken off, what is
 * to be collected, and the captain's own side of it. `paymentSummary` works out the derived
 * amounts from the total, the tariff and the estimate, while the remaining rows read the tariff
 * directly. Below the list stand the gap to the estimate, if there is one, and the payment method.
 * Nothing is changed here; the only way on is the button, which calls `onComplete`.
 */
import {
  Banknote,
  ChartPie,
  Check,
  CreditCard,
  Flag,
  Percent,
  Route,
  Star,
  Ticket,
  TrendingDown,
  TrendingUp,
  Wallet,
} from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { paymentSummary } from '../../domain/fare';
import type { Trip } from '../../domain/trip';
import { MoneyRow } from './money-row';

/** What the ride cost and why, right after its end. It stays until the captain goes on to collect. */
export function PaymentSummary({ trip, onComplete }: { trip: Trip; onComplete: () => void }) {
  const t = useText();
  // The final amount may be absent, and 0 then stands in, so that the calculation and `toFixed`
  // still get a number.
  const { tariff, order, kilometres, finalAmount: total = 0 } = trip;
  // `difference` can be undefined, and then its box is left out. The test below is against
  // undefined and not for truth, because 0 is also a number.
  const summary = paymentSummary(total, tariff, order.estimatedPrice);
  const dinars = (amount: number) => `${amount.toFixed(2)} JD`;
  // The leading space belongs to the text, since it is joined straight onto the label. Decimals
  // are cut off, so 12.9 gives " (12%)". The empty string also tells the discount row that there
  // is no percentage; with one, the row appears even if the discount amount is 0.
  const percentage = tariff.discountPercentage > 0 ? ` (${Math.trunc(tariff.discountPercentage)}%)` : '';
  // Distance, base fare, price and the amount to collect are drawn for every ride. The other rows
  // appear only when they hold something.
  return (
    <section className="flex flex-1 flex-col gap-16 p-20">
      <header className="flex flex-col items-center text-center">
        <span className="grid size-64 place-items-center rounded-full bg-accent text-on-accent">
          <Check className="size-34" strokeWidth={3} aria-hidden />
        </span>
        <h2 className="mt-12 text-21 font-extrabold">{t('dialog_trip_completed')}</h2>
        <p className="text-14 text-muted">{t('dialog_payment_summary')}</p>
      </header>
      <dl className="flex flex-col divide-y-1 divide-divider rounded-16 border-1 border-outline px-16">
        <MoneyRow icon={Route} label={t('label_distance_traveled')}>
          {kilometres.toFixed(2)} {t('km_unit')}
        </MoneyRow>
        <MoneyRow icon={Flag} label={t('label_base_fare')}>
          {dinars(tariff.baseFare)}
        </MoneyRow>
        <MoneyRow icon={Banknote} label={t('real_trip_price')}>
          {dinars(total)}
        </MoneyRow>
        {tariff.promoCode && (
          <MoneyRow icon={Ticket} label={t('promo_code_label')}>
            {tariff.promoCode}
          </MoneyRow>
        )}
        {(summary.discount > 0 || percentage) && (
          <MoneyRow icon={Percent} label={t('label_discount') + percentage} tone="less">
            - {dinars(summary.discount)}
          </MoneyRow>
        )}
        {tariff.deductionRegister > 0 && (
          <MoneyRow icon={Wallet} label={t('deduction_register')} tone="less">
            - {dinars(tariff.deductionRegister)}
          </MoneyRow>
        )}
        {tariff.deductionPoint > 0 && (
          <MoneyRow icon={Star} label={t('deduction_point')} tone="less">
            - {tariff.deductionPoint.toFixed(2)} Pts
          </MoneyRow>
        )}
        <MoneyRow icon={Banknote} label={t('amount_required_from_client_label')} tone="total">
          {dinars(summary.toCollect)}
        </MoneyRow>
        {tariff.deduction > 0 && (
          <MoneyRow icon={ChartPie} label={t('commission')}>
            -{dinars(tariff.deduction)}
          </MoneyRow>
        )}
        {summary.walletAddition > 0 && (
          <MoneyRow icon={Wallet} label={t('captain_amount_promotion')} tone="more">
            +{dinars(summary.walletAddition)}
          </MoneyRow>
        )}
      </dl>
      {summary.difference !== undefined && <Difference amount={summary.difference} />}
      <PaymentMethod method={order.paymentMethod} />
      <div className="mt-auto">
        <PrimaryButton label={t('action_complete_trip')} onPress={onComplete} />
      </div>
    </section>
  );
}

/** How far the fare lies from what was estimated when the client asked. */
function Difference({ amount }: { amount: number }) {
  const t = useText();
  // This one flag picks the icon, the colours, the plus sign and the label, so the four cannot
  // contradict each other. Only the plus is added by hand, because `toFixed` writes the minus
  // itself: 1.5 becomes "+1.50 JD" and -0.75 becomes "-0.75 JD".
  const isOver = amount > 0;
  const Icon = isOver ? TrendingUp : TrendingDown;
  // The class names are written out whole because Tailwind finds them by scanning the source text;
  // names put together from pieces would get no styles.
  const colour = isOver ? 'bg-[#f97316]/12 text-[#c2410c] dark:text-[#fdba74]' : 'bg-success/12 text-success';
  return (
    <p className={`flex items-center gap-8 rounded-12 px-14 py-10 text-13 font-semibold ${colour}`}>
      <Icon className="size-18" aria-hidden />
      <bdi dir="ltr">
        {isOver && '+'}
        {amount.toFixed(2)} JD
      </bdi>
      {t(isOver ? 'label_over_estimate' : 'label_under_estimate')}
    </p>
  );
}

function PaymentMethod({ method }: { method: string }) {
  const t = useText();
  // An empty method counts as cash, so the line does not end after the colon.
  const isCash = method === 'cash' || method === '';
  const Icon = isCash ? Banknote : CreditCard;
  return (
    <p
      className={`flex items-center gap-10 rounded-12 px-14 py-12 text-14 font-semibold ${isCash ? 'bg-accent-soft text-accent-text' : 'bg-[#2563eb]/12 text-[#1d4ed8] dark:text-[#93c5fd]'}`}
    >
      <Icon className="size-20" aria-hidden />
      {t('label_payment_method')}: {isCash ? t('in_cash') : method}
    </p>
  );
}
