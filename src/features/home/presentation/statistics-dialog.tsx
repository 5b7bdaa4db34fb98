/*
 * Lists profit for the day, week and month, then trips and distance, in a dialog. The figures are
 * the booking details held by the HomeCubit and follow it while the dialog is open; the dialog
 * requests nothing. Without details, a single sentence replaces the list.
 */
import { useCubitState } from '../../../core/cubit/use-cubit';
import { locator } from '../../../core/di/locator';
import { displayCurrencyLabel, formatBalance } from '../../../core/format/money';
import { useLanguage, useText } from '../../../core/i18n/use-text';
import { route } from '../../../core/navigation/route';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { VarnoDialog } from '../../../core/widgets/varno-dialog';
import { storedCurrency } from '../domain/debt';
import type { HomeCubit } from './home-cubit';

/** What the captain has earned lately. */
function StatisticsDialog({ args: home }: { args: HomeCubit }) {
  const t = useText();
  const language = useLanguage();
  const details = useCubitState(home, () => home.captainBookingDetails);
  // The currency comes from the stored preferences, not from the booking details, and is labelled
  // for the current language.
  const currency = displayCurrencyLabel(storedCurrency(locator.get(AppPreferences)), language);
  // The default covers undefined, which is what `details?.dailyProfit` gives without details.
  const money = (amount = 0) => `${formatBalance(amount, language)} ${currency}`;
  // Built even when details are missing, hence the zeros, but those are never shown: the list is
  // rendered only with details. Distance is rounded to whole kilometres, so 12.6 reads 13. The
  // translated names serve as React keys.
  const rows = [
    [t('profit_today'), money(details?.dailyProfit)],
    [t('profit_week'), money(details?.weeklyProfit)],
    [t('profit_month'), money(details?.monthlyProfit)],
    [t('trips'), String(details?.totalTrips ?? 0)],
    [t('distance'), t('distance_km', { distance: (details?.totalDistanceKm ?? 0).toFixed(0) })],
  ];
  return (
    <VarnoDialog title={t('statistics')}>
      {details ? (
        <dl className="divide-y-1 divide-outline">
          {rows.map(([name, value]) => (
            <div key={name} className="flex min-h-48 items-center justify-between gap-12">
              <dt className="text-14 text-muted">{name}</dt>
              <dd className="text-18 font-extrabold tabular-nums">{value}</dd>
            </div>
          ))}
        </dl>
      ) : (
        <p className="py-24 text-center text-14 text-muted">{t('statistics_unknown')}</p>
      )}
    </VarnoDialog>
  );
}

export const statisticsDialog = route<HomeCubit>('statistics', async () => StatisticsDialog, 'dialog');
