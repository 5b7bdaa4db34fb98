/*
 * Puts together the page of a running trip: map, info card and controls. It starts the route's
 * cubit and hands its distance and time to the card, while the layout cubit's results become snack
 * bars. Whether the sheet is open is kept here because the map makes room for it and the controls
 * toggle it.
 */
import { useState } from 'react';
import { useCubit, useCubitListener, useCubitState } from '../../../../core/cubit/use-cubit';
import type { TextKey } from '../../../../core/i18n/translate';
import { useText } from '../../../../core/i18n/use-text';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { stepOf } from '../../domain/ride-status';
import type { Trip } from '../../domain/trip';
import { LayoutCubit } from './layout-cubit';
import { TripControls } from './trip-controls';
import { TripInfoCard } from './trip-info-card';
import { TripMap } from './trip-map';
import { TripRouteCubit } from './trip-route-cubit';

/** Said before the backend's own words. */
const FAILURES: Record<string, TextKey | undefined> = { finished: 'error_end_trip', cancelled: 'error_cancel_trip' };

/** The map with the way ahead, what the captain must know, and the one thing to do next. */
export function TripOnTheRoad({ trip }: { trip: Trip }) {
  const t = useText();
  // The route is started here; TripMap asks for the same cubit without starting it.
  const route = useCubit(TripRouteCubit, (cubit) => cubit.start());
  const distance = useCubitState(route, (state) => state.distance);
  const time = useCubitState(route, (state) => state.time);
  const [isSheetOpen, setSheetOpen] = useState(false);
  useCubitListener(useCubit(LayoutCubit), (state) => {
    if (state.kind === 'RideUpdateError') {
      // A status without a step looks up the empty key and finds nothing, like a step that is not
      // listed; then the message is shown alone. A listed step puts its own translated words
      // first.
      const failure = FAILURES[stepOf(state.status) ?? ''];
      showModernSnackBar(failure ? `${t(failure)}: Exception: ${state.message}` : state.message, 'error');
    }
    if (state.kind !== 'RideUpdateSuccess') return;
    if (state.status === 'driver_arrived') showModernSnackBar(t('arrived_success'), 'success');
    // From here on only the start of the drive counts: it closes the sheet before announcing
    // itself. An arrival has been announced above and leaves the sheet as it is.
    if (state.status !== 'start_trip') return;
    setSheetOpen(false);
    showModernSnackBar(t('status_trip_started'), 'success');
  });
  return (
    <div className="relative h-full overflow-hidden bg-page" aria-busy={trip.task !== undefined}>
      <TripMap order={trip.order} isDriving={trip.stage === 'driving'} isSheetOpen={isSheetOpen} />
      <div className="pointer-events-none absolute inset-x-12 top-[calc(12*var(--unit)+env(safe-area-inset-top))] *:pointer-events-auto">
        <TripInfoCard key={String(trip.stage === 'driving')} trip={trip} distance={distance} time={time} />
      </div>
      <TripControls trip={trip} isOpen={isSheetOpen} onToggle={() => setSheetOpen(!isSheetOpen)} />
    </div>
  );
}
