/*
 * Shows two chips side by side: the wallet balance and today's profit. The balance comes from the
 * wallet cubit once it has loaded, and from the stored preferences until then; the profit comes
 * from the home cubit's booking details. Both amounts share one currency label and one formatter,
 * so they read alike. A press on the first chip opens the wallet, a press on the second reloads
 * the details and opens the statistics.
 */
import { ChartNoAxesCombined, WalletCards } from 'lucide-react';
import type { ReactNode } from 'react';
import type { WalletHomeCubit } from '#wallet';
import { useCubitState } from '../../../core/cubit/use-cubit';
import { locator } from '../../../core/di/locator';
import { displayCurrencyLabel, formatBalance } from '../../../core/format/money';
import { useLanguage, useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { storedBalance, storedCurrency } from '../domain/debt';
import { walletRoute } from '../later-routes';
import type { HomeCubit } from './home-cubit';
import { RAISED } from './map-button';
import { statisticsDialog } from './statistics-dialog';

/** The captain's money at a glance: what he has, and what today has brought. */
export function InfoPanel({ home, wallet }: { home: HomeCubit; wallet: WalletHomeCubit }) {
  const t = useText();
  const language = useLanguage();
  const profit = useCubitState(home, () => home.captainBookingDetails?.dailyProfit);
  const state = useCubitState(wallet);
  const preferences = locator.get(AppPreferences);
  // In each state other than loaded, an error included, the last stored balance and its currency
  // stand in, so the wallet chip never waits for the network.
  const { balance, currency } =
    state.kind === 'WalletHomeLoaded'
      ? state.wallet
      : { balance: storedBalance(preferences), currency: storedCurrency(preferences) };
  const label = displayCurrencyLabel(currency, language);
  // Only undefined becomes a dash, as before the booking details arrive; a profit of 0 is a real
  // amount and is formatted.
  const money = (amount: number | undefined) => (amount === undefined ? '—' : formatBalance(amount, language));
  return (
    <div className={`flex h-56 min-w-0 flex-1 items-stretch rounded-18 bg-surface ${RAISED}`}>
      <InfoChip
        title={t('my_wallet')}
        icon={<WalletCards className="size-14 text-accent-text" aria-hidden />}
        label={label}
        amount={money(balance)}
        isDebt={balance < 0}
        onPress={() => void navigator.push(walletRoute, undefined)}
      />
      <span className="my-12 w-1 bg-outline" />
      <InfoChip
        title={t('profit_today')}
        icon={<ChartNoAxesCombined className="size-14 text-[#0284c7] dark:text-[#38bdf8]" aria-hidden />}
        label={label}
        amount={money(profit)}
        onPress={() => {
          // The reload is started and not awaited, so the dialog opens at once; it gets the same
          // home cubit that receives the new figures.
          void home.getCaptainBookingDetails();
          void navigator.push(statisticsDialog, home);
        }}
      />
    </div>
  );
}

interface InfoChipProps {
  title: string;
  icon: ReactNode;
  label: string;
  amount: string;
  /**
   * Set by the wallet chip alone: a balance of -3 colours label and amount as an error, while 0
   * does not.
   */
  isDebt?: boolean;
  onPress: () => void;
}

const InfoChip = ({ title, icon, label, amount, isDebt = false, onPress }: InfoChipProps) => (
  <button
    type="button"
    onClick={onPress}
    className="flex min-w-0 flex-1 flex-col items-center justify-center rounded-18 px-6 active:bg-field"
  >
    <span className="flex max-w-full items-center gap-4 text-11 leading-[1.4] font-semibold text-muted">
      {icon}
      <span className="truncate">{title}</span>
    </span>
    <span className={`max-w-full truncate leading-[1.3] font-extrabold ${isDebt ? 'text-error' : ''}`}>
      <span className="text-11 font-bold">{label}</span>{' '}
      <bdi dir="ltr" className="text-18 tabular-nums">
        {amount}
      </bdi>
    </span>
  </button>
);
