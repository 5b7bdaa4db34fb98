/*
 * Shows trips, daily profit and distance side by side from the booking details that the HomeCubit
 * holds, and takes no room until they exist.
 */
import { Gauge, Route, WalletCards } from 'lucide-react';
import { useCubitState } from '../../../../core/cubit/use-cubit';
import { useText } from '../../../../core/i18n/use-text';
import type { HomeCubit } from '../home-cubit';

/** The captain's work in three figures, once they are known. */
export function QuickStats({ home }: { home: HomeCubit }) {
  const t = useText();
  // The selector reads the cubit's own field, not the emitted state.
  const details = useCubitState(home, () => home.captainBookingDetails);
  if (!details) return null;
  // Profit keeps one decimal and distance none: 12.34 becomes '12.3', 87.6 becomes '88'. The
  // profit label is cut at its first space to fit a narrow column. Labels are also the React keys,
  // so they must differ.
  const figures = [
    { icon: Route, value: String(details.totalTrips), label: t('trips') },
    { icon: WalletCards, value: details.dailyProfit.toFixed(1), label: t('daily_net_profit').split(' ')[0] },
    { icon: Gauge, value: details.totalDistanceKm.toFixed(0), label: t('km') },
  ];
  return (
    <dl className="mt-16 grid grid-cols-3 rounded-16 bg-field py-12 text-center">
      {figures.map(({ icon: Icon, value, label }) => (
        <div key={label} className="flex min-w-0 flex-col items-center">
          <Icon className="size-20 text-accent-text" aria-hidden />
          <dd className="mt-4 text-16 font-extrabold tabular-nums">{value}</dd>
          <dt className="order-last truncate text-11 text-muted">{label}</dt>
        </div>
      ))}
    </dl>
  );
}
