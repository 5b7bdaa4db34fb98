/*
 * Shows the request the captain is being asked about and sends back the answer, by a press or by
 * running out of time. The cubit's state supplies the order, the moment it was shown and any
 * answer under way; the card passes these down to its sections. The header alone follows the
 * clock, and declines the request when the countdown is over. Both the buttons and the header go
 * through the cubit, which ignores a second answer to the same request.
 */
import { BellRing, Clock, Navigation, Star, UserRound } from 'lucide-react';
import { useEffect, useState } from 'react';
import { useCubit, useCubitState } from '../../../../core/cubit/use-cubit';
import { locator } from '../../../../core/di/locator';
import { PrivacyHelper } from '../../../../core/format/privacy';
import { useLanguage, useText } from '../../../../core/i18n/use-text';
import { PositionSource } from '../../../../core/location/position-source';
import { distanceBetween, type GeoPoint } from '../../../../core/map/geometry';
import type { OrderRequest } from '../../../../core/order/order-request';
import { CustomLoadingIndicator } from '../../../../core/widgets/loading-indicator';
import { useNow } from '../../../../core/widgets/use-now';
import { minutesSince, minutesToClient, type Offer, offerOf } from '../../domain/offer';
import { isValidLocation, pickupOf } from '../../domain/trip';
import { OfferPricing } from './offer-pricing';
import { OrderRequestCubit, type OrderRequestState } from './order-request-cubit';
import { TripTimeline } from './trip-timeline';

/**
 * Narrowed to the one state that has `shownAt` and `answer`, so the parts below need not check the
 * kind again.
 */
type Asked = Extract<OrderRequestState, { kind: 'OrderRequestReceived' }>;

/**
 * In seconds. The cubit stores only when the alert was shown; how long the captain has is settled
 * here.
 */
const COUNTDOWN = 15;

/** The incoming request, with the time that is left to answer it. `RideFlow` raises it and takes it away. */
export function OrderRequestWidget() {
  const state = useCubitState(useCubit(OrderRequestCubit));
  // While the sheet slides out, it keeps what it showed.
  const [last, setLast] = useState<Asked>();
  const shown = state.kind === 'OrderRequestReceived' ? state : last;
  // Setting state while rendering makes React render again at once. The comparison ends it there,
  // since `last` then equals `shown`.
  if (shown !== last) setLast(shown);
  // The key gives a new booking a fresh card, so a position looked up for the previous one is not
  // carried over. An answer to the same booking keeps the card. Before the first request there is
  // nothing to draw.
  return shown ? <RequestCard asked={shown} key={shown.order.id} /> : null;
}

function RequestCard({ asked }: { asked: Asked }) {
  const cubit = useCubit(OrderRequestCubit);
  const language = useLanguage();
  const { order, answer } = asked;
  const offer = offerOf(order, language);
  return (
    <article className="border-t-2 border-accent">
      <Header asked={asked} />
      <div className="flex flex-col gap-14 px-18 pt-14 pb-18">
        <ClientSection order={order} offer={offer} />
        <TripTimeline order={order} isOpenTrip={offer.isOpenTrip} />
        <OfferPricing order={order} offer={offer} />
        <AnswerButtons
          answer={answer}
          onAccept={() => void cubit.acceptOrderRequest()}
          onReject={() => void cubit.rejectOrderRequest()}
        />
      </div>
    </article>
  );
}

/** What goes with the time: only this is drawn anew each second. */
function Header({ asked: { order, answer, shownAt } }: { asked: Asked }) {
  const t = useText();
  const cubit = useCubit(OrderRequestCubit);
  const now = useNow();
  const minutes = minutesSince(order.requestTime, now);
  // Worked out from `shownAt` and not counted down tick by tick, so a missed tick costs nothing.
  // After 3.4 seconds it is 12, after 15 it is 0, and from 16 on it is negative.
  const left = COUNTDOWN - Math.floor((now - shownAt) / 1000);

  // One second after the ring has shown 0, also when the phone slept meanwhile.
  useEffect(() => {
    // Declining changes the cubit's state, so it belongs in an effect and not in the render.
    // `answer` holds it back once the captain has pressed something. On a card that is only
    // sliding out the call comes to nothing, because the cubit returns when no request is asked.
    if (left < 0 && !answer) void cubit.rejectOrderRequest();
  }, [cubit, left, answer]);

  // The ring gets 0 at the least, although `left` goes below that when the request is declined.
  return (
    <header className="flex items-center gap-12 bg-accent-soft px-18 py-12">
      <BellRing className="size-24 shrink-0 text-accent-text" aria-hidden />
      <div className="flex-1">
        <h2 className="text-17 leading-[1.3] font-extrabold">{t('requestDetails')}</h2>
        <p className="text-12 text-muted">{minutes < 1 ? t('justNow') : t('min_ago', { minutes })}</p>
      </div>
      <CountdownRing left={Math.max(0, left)} />
    </header>
  );
}

/**
 * The circumference of the circle below, about 125.7. The 20 must match its `r`, or the arc would
 * no longer fit the time left.
 */
const RING = 2 * Math.PI * 20;

/**
 * The first dash is the share of time left and the gap is a whole circumference, so no second dash
 * shows: with 10 of 15 seconds left, about 83.8 of 125.7 is drawn. The quarter turn back makes the
 * arc begin at the top, as SVG circles start on the right. The transition lasts one second, which
 * joins the steps into an even movement.
 */
function CountdownRing({ left }: { left: number }) {
  // Accent colour from 15 to 11, red from 10 down.
  const colour = left > 10 ? 'text-accent' : 'text-[#ef4444]';
  return (
    <div role="timer" className={`relative grid size-48 place-items-center ${colour}`}>
      <svg viewBox="0 0 44 44" className="absolute inset-0 -rotate-90" aria-hidden>
        <circle cx="22" cy="22" r="20" fill="none" stroke="currentColor" strokeWidth="4" opacity="0.2" />
        <circle
          cx="22"
          cy="22"
          r="20"
          fill="none"
          stroke="currentColor"
          strokeWidth="4"
          strokeLinecap="round"
          strokeDasharray={`${(RING * left) / COUNTDOWN} ${RING}`}
          className="transition-[stroke-dasharray] duration-1000 ease-linear"
        />
      </svg>
      <span className="text-17 font-extrabold text-ink tabular-nums">{left}</span>
    </div>
  );
}

function ClientSection({ order, offer }: { order: OrderRequest; offer: Offer }) {
  // The filter drops an empty category, which would otherwise leave a blank chip. With no chips at
  // all the list is left out.
  const chips = [offer.category, ...offer.favourites].filter(Boolean);
  return (
    <section className="flex flex-col gap-10">
      <div className="flex items-center gap-12">
        <span className="grid size-46 shrink-0 place-items-center rounded-full border-2 border-accent bg-field">
          <UserRound className="size-24 text-muted" aria-hidden />
        </span>
        <div className="min-w-0 flex-1">
          <p className="truncate text-16 font-bold">{order.clientName}</p>
          <p className="flex items-center gap-8 text-13 text-muted">
            <bdi dir="ltr">{PrivacyHelper.maskPhoneNumber(order.clientPhone)}</bdi>
            <span className="flex items-center gap-3 font-semibold text-ink">
              <Star className="size-14 fill-accent text-accent" aria-hidden />
              {offer.clientRating}
            </span>
          </p>
        </div>
        <DistanceToClient order={order} />
      </div>
      {chips.length > 0 && (
        <ul className="flex flex-wrap gap-6">
          {chips.map((chip) => (
            <li key={chip} className="rounded-full bg-accent-soft px-10 py-2 text-12 font-semibold text-accent-text">
              {chip}
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}

const POSITION_TIME = 5000;

/** How far the captain would have to drive first; it stays open when the phone does not know where it is. */
function DistanceToClient({ order }: { order: OrderRequest }) {
  const t = useText();
  // Starts from the last known position, so a distance can stand there at the first draw while a
  // fresh one is looked up.
  const [position, setPosition] = useState<GeoPoint | undefined>(() => locator.get(PositionSource).lastKnown);
  useEffect(() => {
    // A position that arrives after the card has gone is ignored. If the lookup fails, the last
    // known position stays in use.
    let isShown = true;
    locator
      .get(PositionSource)
      .current(POSITION_TIME)
      .then((current) => isShown && setPosition(current))
      .catch(() => undefined);
    return () => {
      isShown = false;
    };
  }, []);
  const pickup = pickupOf(order);
  // The distance comes in metres: 4230 becomes 4.23 and is shown as 4.2, while the minutes are
  // estimated from the unrounded value. Without a position or a valid pickup it stays undefined,
  // which shows "…" and no minutes.
  const kilometres = position && isValidLocation(pickup) ? distanceBetween(position, pickup) / 1000 : undefined;
  return (
    <div className="flex flex-col items-end gap-2 text-13">
      <span className="flex items-center gap-4 font-bold">
        <Navigation className="size-14 text-accent-text" aria-hidden />
        {t('distance_km', { distance: kilometres?.toFixed(1) ?? '…' })}
      </span>
      {kilometres !== undefined && (
        <span className="flex items-center gap-4 text-muted">
          <Clock className="size-14" aria-hidden />
          {t('estimated_time_mins', { minutes: minutesToClient(kilometres) })}
        </span>
      )}
    </div>
  );
}

interface AnswerProps {
  /**
   * Undefined while the request is still open. Any value disables both buttons, so an answer
   * cannot be changed once it is on its way.
   */
  answer: Asked['answer'];
  onAccept: () => void;
  onReject: () => void;
}

function AnswerButtons({ answer, onAccept, onReject }: AnswerProps) {
  const t = useText();
  // Dims the button that was not chosen, while the chosen one keeps its full strength and shows
  // the loading indicator. Before an answer both react to a press.
  const look = (own: Asked['answer']) => (answer && answer !== own ? 'opacity-45' : 'active:scale-[0.98]');
  const base = 'flex h-60 items-center justify-center rounded-16 text-17 font-extrabold transition-all duration-200';
  return (
    <div className="grid grid-cols-[1fr_2fr] gap-12">
      <button
        type="button"
        disabled={answer !== undefined}
        onClick={onReject}
        className={`${base} border-1 border-[#4b5563] bg-[#27272a] text-white ${look('rejecting')}`}
      >
        {answer === 'rejecting' ? <CustomLoadingIndicator /> : t('reject')}
      </button>
      <button
        type="button"
        disabled={answer !== undefined}
        onClick={onAccept}
        className={`${base} bg-accent text-on-accent ${answer ? '' : 'shadow-[0_0_24px_rgb(255_188_7/55%)]'} ${look('accepting')}`}
      >
        {answer === 'accepting' ? <CustomLoadingIndicator /> : t('accept')}
      </button>
    </div>
  );
}
