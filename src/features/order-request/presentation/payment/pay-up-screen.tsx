/*
 * Lays out what the captain needs while collecting the fare: the amount, the two places, the
 * itemised bill and the confirm button. `receiptOf` turns the trip and its bill into one receipt,
 * and the headline amount, the places and the bill rows are read from that object, so they come
 * from the same calculation. The confirm press leaves through `onPay`, and its progress returns as
 * `trip.task`. A failed payment update takes another way: it arrives as a state of `LayoutCubit`
 * and becomes a snack bar.
 */
import { Banknote, CircleCheck, CreditCard, Flag, type LucideIcon, MapPin } from 'lucide-react';
import { useCubit, useCubitListener } from '../../../../core/cubit/use-cubit';
import { translateMessage } from '../../../../core/i18n/translate';
import { useText } from '../../../../core/i18n/use-text';
import { CustomerPreferenceHelper } from '../../../../core/widgets/customer-preference-helper';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { type Receipt, receiptOf } from '../../domain/receipt';
import { isOpenTrip, type Trip } from '../../domain/trip';
import { LayoutCubit } from '../trip/layout-cubit';
import { MoneyRow, Signed } from './money-row';

interface Props {
  /**
   * Its `task` drives the button, which shows as loading for as long as it is 'paying'.
   */
  trip: Trip;
  onPay: () => void;
}

/** The receipt, with the amount to collect. The ride is closed by the backend's word that it is paid. */
export function PayUpScreen({ trip, onPay }: Props) {
  const t = useText();
  const layout = useCubit(LayoutCubit);
  // The error is treated as an event and not drawn, so the receipt stays on screen under the
  // message and the button remains where it was. Other states of this cubit have no effect here.
  useCubitListener(layout, (state) => {
    if (state.kind === 'PaymentUpdateError') showModernSnackBar(state.message, 'error');
  });
  const receipt = receiptOf(trip, trip.bill);
  return (
    <section className="flex flex-1 flex-col gap-16 p-20">
      <header className="flex flex-col items-center text-center">
        <CircleCheck className="size-48 text-success" aria-hidden />
        <h2 className="mt-8 text-18 font-bold">{t('trip_financial_receipt')}</h2>
      </header>
      <div className="rounded-20 bg-accent-soft px-20 py-16 text-center">
        <p className="text-14 font-semibold text-accent-text">{t('amount_required_from_client_label')}</p>
        <p className="text-40 leading-[1.3] font-black" data-testid="to-collect">
          <bdi dir="ltr">{receipt.toCollect.toFixed(2)}</bdi>{' '}
          <span className="text-18 font-bold">{t('currency_jod')}</span>
        </p>
      </div>
      <div className="flex flex-col gap-12 rounded-16 border-1 border-outline p-16">
        <Place icon={MapPin} label={t('pickup_location')} address={receipt.pickup || t('unknown')} />
        <Place
          icon={Flag}
          label={t('destination_location')}
          address={isOpenTrip(trip.order) ? t('open_trip') : receipt.destination || t('unknown')}
        />
      </div>
      <Bill receipt={receipt} />
      <div className="mt-auto">
        <PrimaryButton label={t('confirm_payment_action')} isLoading={trip.task === 'paying'} onPress={onPay} />
      </div>
    </section>
  );
}

/**
 * Expects an address that is ready to show. The caller has already put the text for an unknown
 * place where the address is empty, and the open-trip text where there is no fixed destination.
 * The `bdi` keeps an address in one script from reordering when the interface runs in the other
 * direction.
 */
function Place({ icon: Icon, label, address }: { icon: LucideIcon; label: string; address: string }) {
  return (
    <div className="flex gap-12">
      <Icon className="mt-3 size-18 shrink-0 text-accent-text" aria-hidden />
      <div>
        <p className="text-12 text-muted">{label}</p>
        <p className="text-15 leading-[1.4] font-semibold">
          <bdi>{address}</bdi>
        </p>
      </div>
    </div>
  );
}

/**
 * Only the price and the payment method are certain to appear; the other rows need a value. With a
 * discount of 0.5 and nothing else, the bill reads price, "- 0.50", payment method.
 */
function Bill({ receipt }: { receipt: Receipt }) {
  const t = useText();
  // Two decimals unless the caller asks for more, as the net profit does: 3.1 becomes "3.10", or
  // "3.100" with three.
  const dinars = (amount: number, decimals = 2) => `${amount.toFixed(decimals)} ${t('currency_jod')}`;
  // The order here is the order on the bill. `as const` keeps each entry a pair of text and
  // number; without it both would be typed as either, and `amount > 0` would not compile. The
  // label is also the row's key, so the labels must differ from one another.
  const deductions = [
    [t('discount_value_label'), receipt.discount],
    [t('wallet_deduction_label'), receipt.walletDeduction],
    [t('deduction_register'), receipt.registerDeduction],
    [t('deduction_point'), receipt.pointDeduction],
  ] as const;
  // An empty method counts as cash, and case is ignored. Another method is shown just as it came.
  const isCash = receipt.paymentMethod === '' || receipt.paymentMethod.toLowerCase() === 'cash';
  const preferences = CustomerPreferenceHelper.parsePreferences(receipt.preferences);
  return (
    <dl className="flex flex-col divide-y-1 divide-divider rounded-16 border-1 border-outline px-16">
      <MoneyRow label={t('real_trip_price_label')}>{dinars(receipt.price)}</MoneyRow>
      {receipt.discountPercentage > 0 && (
        <MoneyRow label={t('discount_percentage_label')}>{receipt.discountPercentage.toFixed(0)}%</MoneyRow>
      )}
      {deductions.map(
        ([label, amount]) =>
          amount > 0 && (
            <MoneyRow key={label} label={label} tone="less">
              <Signed sign="-" amount={amount} unit={t('currency_jod')} />
            </MoneyRow>
          ),
      )}
      {receipt.walletAdditions > 0 && (
        <>
          <MoneyRow label={t('captain_amount_promotion')} tone="more">
            <Signed sign="+" amount={receipt.walletAdditions} unit={t('currency_jod')} />
          </MoneyRow>
          <MoneyRow label={t('net_profit')} tone="more">
            {dinars(receipt.netProfit, 3)}
          </MoneyRow>
        </>
      )}
      <MoneyRow icon={isCash ? Banknote : CreditCard} label={t('payment_method_label')}>
        {isCash ? t('in_cash') : receipt.paymentMethod}
      </MoneyRow>
      {receipt.promoCode && <MoneyRow label={t('promo_code_label')}>{receipt.promoCode}</MoneyRow>}
      {preferences.length > 0 && (
        <MoneyRow label={t('choose_favorite')}>
          {preferences.map(({ label }) => translateMessage(label)).join('، ')}
        </MoneyRow>
      )}
    </dl>
  );
}
