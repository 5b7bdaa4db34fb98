/*
 * Shows two figures of the drive, its duration and its distance. The duration is worked out afresh
 * from the trip's clocks and the current time at each draw, so no counter is kept here that could
 * drift.
 */
import { Route, Timer } from 'lucide-react';
import type { ReactNode } from 'react';
import { useText } from '../../../../core/i18n/use-text';
import { useNow } from '../../../../core/widgets/use-now';
import type { Trip } from '../../domain/trip';
import { elapsedSeconds, formatElapsedTime } from '../../domain/trip-clocks';

/** How long and how far the client has been driven. */
export function TripStatistics({ trip }: { trip: Trip }) {
  const t = useText();
  const now = useNow();
  return (
    <dl className="grid grid-cols-2 divide-x-1 divide-outline rounded-14 bg-accent-soft py-10 text-center">
      <Figure icon={<Timer className="size-18 text-accent-text" aria-hidden />} label={t('trip_duration')}>
        {formatElapsedTime(elapsedSeconds(trip.clocks, now))}
      </Figure>
      <Figure icon={<Route className="size-18 text-success" aria-hidden />} label={t('label_distance_traveled')}>
        {trip.kilometres.toFixed(2)} {t('km')}
      </Figure>
    </dl>
  );
}

/**
 * The value stands above its label, hence dd before dt. Digits of equal width keep the running
 * time from shifting sideways as it changes.
 */
function Figure({ icon, label, children }: { icon: ReactNode; label: string; children: ReactNode }) {
  return (
    <div className="flex flex-col items-center">
      {icon}
      <dd className="text-18 leading-[1.4] font-extrabold tabular-nums">{children}</dd>
      <dt className="text-12 text-muted">{label}</dt>
    </div>
  );
}
