/*
 * Draws the trip's summary as one button that folds a section of details in and out. The trip's
 * stage and whether its order is open together choose the title, the address and the icon, and the
 * same address serves the header and the details. Distance and time arrive as finished text, so
 * nothing is measured or formatted here. Only the folded state is kept in the component.
 */
import { ChevronDown, Clock, Flag, MapPin, Navigation, Route, Ruler } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { PrivacyHelper } from '../../../../core/format/privacy';
import { useText } from '../../../../core/i18n/use-text';
import { isOpenTrip, type Trip } from '../../domain/trip';
import { TripStatistics } from './trip-statistics';

interface Props {
  trip: Trip;
  distance: string;
  time: string;
}

/** Where to, how far and how long. The rest is open until the client is in the car; then the road ahead counts more. */
export function TripInfoCard({ trip, distance, time }: Props) {
  const t = useText();
  // The stage is read only on mount, so a later change of stage would not fold the card by itself.
  // TripOnTheRoad gives the card a key that changes when driving begins, which mounts it anew and
  // closed.
  const [isExpanded, setExpanded] = useState(trip.stage !== 'driving');
  const { order, stage } = trip;
  const isDriving = stage === 'driving';
  // An open trip that is being driven has no way left to measure, so the row with distance and
  // time is hidden in that one case.
  const isOpen = isOpenTrip(order);
  // A text key, translated where it is drawn. An open trip still says 'navigation_to_client'
  // before the drive, with a small 'open_trip' mark beside it.
  const title = isDriving ? (isOpen ? 'open_trip' : 'driving_to_destination') : 'navigation_to_client';
  const address = isDriving ? (isOpen ? t('open_trip_desc') : order.destinationAddress) : order.pickupAddress;
  // The capital letter matters: JSX would take a lower-case name for an HTML tag instead of this
  // variable.
  const Place = isDriving ? (isOpen ? Route : Flag) : MapPin;
  return (
    <section className="rounded-20 bg-surface shadow-float">
      <button
        type="button"
        aria-expanded={isExpanded}
        onClick={() => setExpanded(!isExpanded)}
        className="flex w-full items-center gap-12 p-12 text-start"
      >
        <span className="grid size-46 shrink-0 place-items-center rounded-14 bg-accent text-on-accent">
          <Navigation className="size-24" aria-hidden />
        </span>
        <span className="min-w-0 flex-1">
          <span className="block text-12 font-semibold text-muted">
            {t(title)}
            {isOpen && !isDriving && <span className="ms-8 text-accent-text">{t('open_trip')}</span>}
          </span>
          <span dir="auto" className="block truncate text-16 leading-[1.35] font-bold [text-align:match-parent]">
            {address}
          </span>
          {!(isDriving && isOpen) && (
            <span className="flex gap-14 text-13 font-semibold text-muted">
              <span className="flex items-center gap-4">
                <Ruler className="size-14" aria-hidden />
                {distance}
              </span>
              <span className="flex items-center gap-4">
                <Clock className="size-14" aria-hidden />
                {time}
              </span>
            </span>
          )}
        </span>
        <ChevronDown
          className={`size-22 text-muted transition-transform ${isExpanded ? 'rotate-180' : ''}`}
          aria-hidden
        />
      </button>
      {isExpanded && (
        <div className="flex animate-[fade-in_200ms] flex-col gap-12 border-t-1 border-divider p-14">
          <div className="grid grid-cols-2 gap-12">
            <Item label={t('client_label')}>{order.clientName}</Item>
            <Item label={t('phone_label')}>
              <bdi dir="ltr">{PrivacyHelper.maskPhoneNumber(order.clientPhone)}</bdi>
            </Item>
          </div>
          <Item label={t(isDriving ? 'destination_address' : 'pickup_address')}>
            <Place className="me-4 inline size-15 text-accent-text" aria-hidden />
            {address}
          </Item>
          {isDriving && <TripStatistics trip={trip} />}
        </div>
      )}
    </section>
  );
}

/**
 * A label above its value. The value may take two lines before it is cut, so a long address shows
 * more here than in the one-line header; min-w-0 lets the grid column shrink below its content.
 */
function Item({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className="min-w-0">
      <p className="text-12 text-muted">{label}</p>
      <p className="line-clamp-2 text-14 leading-[1.4] font-semibold">{children}</p>
    </div>
  );
}
