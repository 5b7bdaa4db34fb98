/*
 * Draws the bottom sheet for a ride on the road: a toggle, a panel that opens with contact actions
 * and, while driving, statistics, and below it the next step. The parent holds the open state and
 * hands in the trip. Presses go to the navigation cubit, whose new trip comes back as a prop and
 * redraws the sheet. The promises of the steps are dropped here, because `trip.task` and
 * `trip.stage` already show what is going on.
 */
import type { LucideIcon } from 'lucide-react';
import { ChevronDown, ChevronUp, CircleX, Map as MapIcon, MapPin, MessageCircle, Phone, Timer } from 'lucide-react';
import { useCubit } from '../../../../core/cubit/use-cubit';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { callPhone } from '../../../../core/platform/links';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { useNow } from '../../../../core/widgets/use-now';
import { CLIENT_ZONE, type Trip } from '../../domain/trip';
import { formatElapsedTime, hasWaitedLongEnough, waitingSecondsLeft } from '../../domain/trip-clocks';
import { cancelTripDialog, chatRoute } from '../../order-request';
import { openInMaps } from './open-in-maps';
import { OrderNavigationCubit } from './order-navigation-cubit';
import { TripRouteCubit } from './trip-route-cubit';
import { TripStatistics } from './trip-statistics';

interface Props {
  trip: Trip;
  /**
   * Held by the parent; the sheet only asks for a change through `onToggle`.
   */
  isOpen: boolean;
  onToggle: () => void;
}

/** The next step is always in reach; opened, the sheet also calls, writes and leads out to the maps app. */
export function TripControls({ trip, isOpen, onToggle }: Props) {
  const t = useText();
  const Chevron = isOpen ? ChevronDown : ChevronUp;
  return (
    <section className="absolute inset-x-0 bottom-0 rounded-t-28 bg-surface px-18 pb-[calc(16*var(--unit)+env(safe-area-inset-bottom))] shadow-float">
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={onToggle}
        className="flex h-48 w-full items-center justify-center gap-8 text-14 font-bold text-muted"
      >
        {t(isOpen ? 'close' : 'trip_controls')}
        <Chevron className="size-18" aria-hidden />
      </button>
      {isOpen && (
        <div className="mb-16 flex animate-[slide-in_250ms_ease-out,fade-in_250ms] flex-col gap-14 [--from-y:20%]">
          <Actions trip={trip} />
          {trip.stage === 'driving' && <TripStatistics trip={trip} />}
        </div>
      )}
      <NextStep trip={trip} />
    </section>
  );
}

function Actions({ trip }: { trip: Trip }) {
  const t = useText();
  // Its state is read when the maps button is pressed, so the link gets the car and target of that
  // moment. With no car position yet, the press does nothing; with no target, the map shows the
  // car's place.
  const route = useCubit(TripRouteCubit);
  const call = () => {
    // `callPhone` reports failure by its result, so it has to be checked here for the captain to
    // hear of it.
    if (!callPhone(trip.order.clientPhone)) showModernSnackBar(t('error_make_call'), 'error');
  };
  return (
    <div className="grid grid-cols-3 gap-10">
      <Action icon={Phone} label={t('call_action')} colour="text-accent-text bg-accent-soft" onPress={call} />
      <Action
        icon={MessageCircle}
        label={t('chat_action')}
        colour="text-[#1d6fd1] bg-[#4a90e2]/14 dark:text-[#8fc1ff]"
        onPress={() => void navigator.push(chatRoute, trip.order)}
      />
      <Action
        icon={MapIcon}
        label={t('maps')}
        colour="text-success bg-[#34a853]/14"
        onPress={() => openInMaps(route.state.car?.position, route.state.target)}
      />
    </div>
  );
}

interface ActionProps {
  icon: LucideIcon;
  label: string;
  /**
   * Class names for text and background together, appended to the button's own.
   */
  colour: string;
  onPress: () => void;
}

/**
 * The icon is renamed because JSX takes a lower-case tag for an HTML element.
 */
function Action({ icon: Icon, label, colour, onPress }: ActionProps) {
  return (
    <button
      type="button"
      onClick={onPress}
      className={`flex h-68 flex-col items-center justify-center gap-2 rounded-16 text-13 font-bold active:scale-[0.97] ${colour}`}
    >
      <Icon className="size-24" aria-hidden />
      {label}
    </button>
  );
}

/** The one thing that the ride's stage allows. */
function NextStep({ trip }: { trip: Trip }) {
  const t = useText();
  const cubit = useCubit(OrderNavigationCubit);
  // Each button spins for its own task only. A second tap sends nothing, because the cubit turns a
  // step away while a task is running or the stage does not fit.
  switch (trip.stage) {
    case 'toClient':
      return trip.isInClientZone ? (
        <PrimaryButton
          label={t('i_arrived')}
          isLoading={trip.task === 'arriving'}
          onPress={() => void cubit.driverArrived()}
        />
      ) : (
        <WayToClient metres={trip.distanceToClient} />
      );
    // The ride can be started at once; the waiting time governs only the cancel button.
    case 'waiting':
      return (
        <div className="flex flex-col gap-10">
          <Waiting trip={trip} />
          <PrimaryButton
            label={t('start_trip')}
            isLoading={trip.task === 'starting'}
            onPress={() => void cubit.startTrip()}
          />
        </div>
      );
    case 'driving':
      return (
        <PrimaryButton
          label={t('end_trip')}
          isLoading={trip.task === 'ending'}
          onPress={() => void cubit.endTrip()}
          className="bg-[#dc2626]! text-white! shadow-none!"
        />
      );
    // Summary, payment and rating have screens of their own.
    default:
      return null;
  }
}

/** Why the captain can't report his arrival yet. */
function WayToClient({ metres }: { metres?: number }) {
  // Until a distance is known, only the rule about the zone is shown. Below 1000 m it is given in
  // whole metres, above that in kilometres with one decimal: 850 gives 850 and 1234 gives 1.2.
  const t = useText();
  return (
    <div className="flex min-h-54 items-center gap-12 rounded-16 bg-field px-16 py-10">
      <MapPin className="size-22 shrink-0 text-accent-text" aria-hidden />
      <p className="text-13 leading-[1.45] text-muted">
        {metres !== undefined && (
          <b className="block text-15 text-ink">
            {t('distance_away', {
              distance:
                metres < 1000 ? `${metres.toFixed(0)} ${t('m_unit')}` : `${(metres / 1000).toFixed(1)} ${t('km')}`,
            })}
          </b>
        )}
        {t('need_less_than_distance_to_start', { distance: CLIENT_ZONE, unit: t('m_unit') })}
      </p>
    </div>
  );
}

/** The client's time to come; when it is over, the captain may cancel. */
function Waiting({ trip }: { trip: Trip }) {
  const t = useText();
  const now = useNow();
  const cubit = useCubit(OrderNavigationCubit);
  // Decided afresh on each drawing from the trip's clocks, so the countdown gives way to the
  // button without any stored flag.
  if (hasWaitedLongEnough(trip.clocks, now)) {
    const cancel = async () => {
      // Nothing is sent unless the dialog returns a yes. The trip may have moved on while it was
      // open, so `cancelTrip` looks at the current trip again.
      if (await navigator.push(cancelTripDialog, undefined)) await cubit.cancelTrip();
    };
    // Disabled during any task, so a cancellation can't overlap with a start that is on its way;
    // the label changes only for the cancellation itself.
    return (
      <button
        type="button"
        disabled={trip.task !== undefined}
        onClick={() => void cancel()}
        className="flex h-48 items-center justify-center gap-8 rounded-14 border-1 border-error text-15 font-bold text-error disabled:opacity-50"
      >
        <CircleX className="size-20" aria-hidden />
        {t(trip.task === 'cancelling' ? 'status_cancelling_trip' : 'cancel_navigation')}
      </button>
    );
  }
  // `bdi` keeps the digits in order inside right-to-left text, and equal digit widths stop the
  // line from jittering as it counts.
  return (
    <p className="flex items-center justify-center gap-8 text-14 font-semibold text-accent-text">
      <Timer className="size-18" aria-hidden />
      {t('cancel_trip_after')}{' '}
      <bdi className="tabular-nums">{formatElapsedTime(waitingSecondsLeft(trip.clocks, now))}</bdi>
    </p>
  );
}
