/*
 * Draws the current card and banner from the shared snack bar state and takes each away when its
 * time is up. Both run their own timer and report back to the cubit by id, which then clears the
 * place and so removes the element. The card goes at once, whereas the banner first plays a way
 * out and can also be tapped or flicked away.
 */
import { CircleAlert, CircleCheck, Info, TriangleAlert, X } from 'lucide-react';
import { useEffect, useState } from 'react';
import { useCubitState } from '../cubit/use-cubit';
import { type SnackBar, type SnackBarType, snackBars } from './snack-bars';

const ICONS = { success: CircleCheck, error: CircleAlert, warning: TriangleAlert, info: Info };

// White text on the card's own amber and green cannot be read in the sun, so these are a shade darker.
const CARD: Record<SnackBarType, string> = {
  success: 'bg-[#2e7d32]',
  error: 'bg-[#b00020]',
  warning: 'bg-[#a85c00]',
  info: 'bg-[#1565c0]',
};
/**
 * The banner shares the card's colours for success and warning and has its own for error and info.
 */
const BANNER: Record<SnackBarType, string> = { ...CARD, error: 'bg-[#d32f2f]', info: 'bg-[#0277bd]' };

/** Draws the snack bars above every page. */
export function SnackBarHost() {
  const { card, banner } = useCubitState(snackBars);
  // The wrappers let touches through to the page below. The banner switches them on again for
  // itself; the card does not, so what lies under it can still be pressed. The id as key makes a
  // new bar a new element, which restarts its entrance and its timer.
  return (
    <>
      <div className="pointer-events-none absolute inset-x-20 bottom-[calc(env(safe-area-inset-bottom)+92*var(--unit))] z-50">
        {card && <Card key={card.id} bar={card} />}
      </div>
      <div className="pointer-events-none absolute inset-x-16 top-[calc(env(safe-area-inset-top)+10*var(--unit))] z-50">
        {banner && <Banner key={banner.id} bar={banner} />}
      </div>
    </>
  );
}

function Card({ bar }: { bar: SnackBar }) {
  const Icon = ICONS[bar.type];
  // The cleanup stops the timer of a card that is replaced before its time.
  useEffect(() => {
    const timer = setTimeout(() => snackBars.dismiss('card', bar.id), bar.time);
    return () => clearTimeout(timer);
  }, [bar]);
  return (
    <div
      role={bar.type === 'error' ? 'alert' : 'status'}
      className={`flex animate-[slide-in_250ms_ease-out,fade-in_250ms] items-center gap-12 rounded-16 p-16 text-white shadow-float [--from-y:50%] ${CARD[bar.type]}`}
    >
      <Icon className="size-24 shrink-0" aria-hidden />
      {/* The backend's own words may be in the other language. */}
      <p className="min-w-0 flex-1 text-14 font-medium break-words">
        <bdi>{bar.message}</bdi>
      </p>
    </div>
  );
}

/**
 * Milliseconds for the way out. It must match the duration-250 of the banner's transition: a
 * shorter time would cut the movement off.
 */
const LEAVE = 250;
/** An upward flick of more than this many pixels within one move sends the banner away. */
const FLICK = 4;

/**
 * Lives in two phases: shown for its time, then leaving. Only the end of the second removes it
 * from the state, so the movement can be seen.
 */
function Banner({ bar }: { bar: SnackBar }) {
  const Icon = ICONS[bar.type];
  const [leaving, setLeaving] = useState(false);
  const dismiss = () => setLeaving(true);

  useEffect(() => {
    // Setting the leaving flag runs this effect again: the cleanup drops the first timer and the
    // short one starts. A banner of 3000 ms is therefore dismissed after 3250 ms, and one that is
    // tapped early after 250 ms from the tap.
    const timer = leaving
      ? setTimeout(() => snackBars.dismiss('banner', bar.id), LEAVE)
      : setTimeout(() => setLeaving(true), bar.time);
    return () => clearTimeout(timer);
  }, [bar, leaving]);

  return (
    <div
      role={bar.type === 'error' ? 'alert' : 'status'}
      className={`pointer-events-auto touch-none animate-[slide-in_300ms_ease-out,fade-in_300ms] transition-[translate,opacity] duration-250 ease-in [--from-y:-100%] ${leaving ? '-translate-y-full opacity-0' : ''}`}
      onPointerMove={(event) => {
        // Upward movement is negative, so -5 sends it away and -4 does not. A mouse that passes
        // over with no button down is ignored.
        if (event.buttons > 0 && event.movementY < -FLICK) dismiss();
      }}
    >
      <button
        type="button"
        onClick={() => {
          dismiss();
          // Runs at once, while the banner is still sliding out.
          bar.onTap?.();
        }}
        className={`flex w-full items-center gap-12 rounded-14 px-16 py-12 text-start text-white shadow-float ${BANNER[bar.type]}`}
      >
        <Icon className="size-22 shrink-0" aria-hidden />
        <span className="line-clamp-3 min-w-0 flex-1 text-13 leading-[1.4] font-semibold whitespace-pre-line">
          {bar.message}
        </span>
        {!bar.onTap && <X className="size-18 shrink-0 opacity-80" aria-hidden />}
      </button>
    </div>
  );
}
