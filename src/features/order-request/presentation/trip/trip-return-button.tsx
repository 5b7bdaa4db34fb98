import { CarFront } from 'lucide-react';
import { useCubit, useCubitState } from '../../../../core/cubit/use-cubit';
import { locator } from '../../../../core/di/locator';
import { useText } from '../../../../core/i18n/use-text';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { RideFlow } from '../ride-flow';
import { OrderNavigationCubit } from './order-navigation-cubit';

/**
 * Floats beside the map while a trip is under way and the captain has left its page; in both languages on the side where
 * home has fewer buttons.
 */
export function TripReturnButton() {
  const t = useText();
  const { covered } = useEntry();
  const isUnderWay = useCubitState(useCubit(OrderNavigationCubit), ({ kind }) => kind === 'TripRunning');
  if (!isUnderWay || covered) return null;
  return (
    <button
      type="button"
      aria-label={t('return_to_trip')}
      onClick={() => locator.get(RideFlow).openTrip()}
      className="absolute top-[44%] z-10 size-64 ltr:end-14 rtl:start-14"
    >
      {/* The place to tap stays still. */}
      <span className="grid size-full animate-[breathe_900ms_ease-in-out_infinite_alternate] place-items-center rounded-full bg-accent text-on-accent shadow-[0_0_24px_rgb(255_167_38/60%),0_4px_10px_rgb(0_0_0/30%)]">
        <CarFront className="size-32" aria-hidden />
      </span>
    </button>
  );
}
