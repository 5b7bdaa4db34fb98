/*
 * Shows the onboarding pages in a horizontal snap scroller and goes on to sign-in when the captain
 * skips or finishes. The cubit holds the current index, and control runs both ways: the next
 * button changes the index and the listener scrolls the pager to it, while a swipe ends in a
 * scroll event that reports its page to the cubit. The dots, the ring, the button's icon and the
 * visibility of the badges all follow from that one state.
 */
import { ArrowRight, Check } from 'lucide-react';
import { useRef } from 'react';
import { signInRoute } from '#auth';
import { useCubit, useCubitListener, useCubitState } from '../../../core/cubit/use-cubit';
import { locator } from '../../../core/di/locator';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { Logger } from '../../../core/platform/logger';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { FloatingBadgeWidget } from './floating-badge';
import { OnBoardingCubit, type OnBoardingState } from './on-boarding-cubit';
import { type OnboardingModel, onBoardingItems } from './on-boarding-items';

/** Remembered before the page is left, so that a captain who closes the app now is not asked again. */
async function finish(): Promise<void> {
  // A failed write is logged and swallowed, so that the navigation below still runs. Both callers
  // discard the promise, and a rejection would leave the captain on this page.
  await locator
    .get(AppPreferences)
    .setOnboardingCompleted()
    .catch((error) => locator.get(Logger).error('Onboarding could not be remembered: ', error));
  await navigator.replace(signInRoute, undefined);
}

export function OnBoardingScreen() {
  const t = useText();
  const pager = useRef<HTMLDivElement>(null);
  const cubit = useCubit(OnBoardingCubit);
  const state = useCubitState(cubit);
  useCubitListener(cubit, ({ currentIndex }) => {
    // The pager's children are the pages in item order, so the index finds the element. With block
    // 'nearest' a page that is already fully visible vertically causes no vertical scrolling.
    pager.current?.children[currentIndex]?.scrollIntoView({ behavior: 'smooth', inline: 'start', block: 'nearest' });
  });

  return (
    <div className="relative h-full overflow-hidden bg-[#0f172a] text-white">
      <div
        ref={pager}
        className="flex h-full snap-x snap-mandatory overflow-x-auto overflow-y-hidden [scrollbar-width:none]"
        onScrollEnd={({ currentTarget }) => {
          // In right-to-left layouts scrollLeft runs below zero, hence the absolute value.
          // Rounding absorbs fractions of a pixel: -779.5 at a width of 390 gives page 2.
          cubit.changePageIndex(Math.round(Math.abs(currentTarget.scrollLeft) / currentTarget.clientWidth));
        }}
      >
        {onBoardingItems.map((item, index) => (
          <Page key={item.title} item={item} isShown={index === state.currentIndex} />
        ))}
      </div>
      <div className="absolute inset-x-24 bottom-[calc(28*var(--unit)+env(safe-area-inset-bottom))] flex items-center justify-between">
        <div className="flex flex-col items-start gap-14">
          <IndicatorSection current={state.currentIndex} />
          <button
            type="button"
            onClick={() => void finish()}
            className="relative text-16 font-semibold text-accent after:absolute after:-inset-12"
          >
            {t('skip')}
          </button>
        </div>
        <NextButton state={state} onPress={() => (state.isLastPage ? void finish() : cubit.changePageIndex())} />
      </div>
    </div>
  );
}

/**
 * Only the shown page mounts its badges, so their entrance plays again on each visit. The others
 * are inert, which keeps focus and taps away from what is off screen.
 */
function Page({ item, isShown }: { item: OnboardingModel; isShown: boolean }) {
  const t = useText();
  return (
    <section inert={!isShown} className="relative h-full w-full shrink-0 snap-start snap-always">
      <img src={item.image} alt="" className="absolute inset-0 size-full object-cover object-[50%_25%]" />
      <div className="absolute inset-0 bg-linear-to-b from-black/90 via-black/20 to-black/90" />
      <div className="relative px-24 pt-[calc(56*var(--unit)+env(safe-area-inset-top))]">
        <h1 className="text-34 leading-[1.25] font-black">{t(item.title)}</h1>
        <p className="mt-12 text-18 leading-[1.5] text-[#d1d5db]">{t(item.subtitle)}</p>
      </div>
      {isShown && item.badges.map((badge) => <FloatingBadgeWidget key={badge.label} model={badge} />)}
    </section>
  );
}

/**
 * Expects an index into onBoardingItems, counted from 0; the matching dot is drawn wide.
 */
function IndicatorSection({ current }: { current: number }) {
  return (
    <div className="flex gap-6" aria-hidden>
      {onBoardingItems.map((item, index) => (
        <span
          key={item.title}
          className={`h-6 rounded-full transition-all duration-300 ${index === current ? 'w-40 bg-accent' : 'w-12 bg-[#6b7280]'}`}
        />
      ))}
    </div>
  );
}

/**
 * Circumference of the ring, about 194.8. It must change together with the r of the circles below.
 */
const RING = 2 * Math.PI * 31;

/**
 * The dash covers the reached share of the ring, and the gap after it is a full circumference, so
 * no second dash appears. On the second of four pages progress is 0.5 and the dash about 97.4
 * long. The svg is turned by 90 degrees to start at the top.
 */
function NextButton({ state, onPress }: { state: OnBoardingState; onPress: () => void }) {
  const t = useText();
  // The arrow is mirrored in right-to-left layouts, the check is not.
  const Icon = state.isLastPage ? Check : ArrowRight;
  return (
    <button
      type="button"
      aria-label={t(state.isLastPage ? 'start_now' : 'next')}
      onClick={onPress}
      className="relative grid size-64 place-items-center active:scale-95"
    >
      <svg viewBox="0 0 64 64" className="absolute inset-0 -rotate-90" aria-hidden>
        <circle cx="32" cy="32" r="31" fill="none" stroke="#333" strokeWidth="2" />
        <circle
          cx="32"
          cy="32"
          r="31"
          fill="none"
          stroke="#ffbc07"
          strokeWidth="2"
          strokeDasharray={`${RING * state.progress} ${RING}`}
          className="transition-all duration-300"
        />
      </svg>
      <span className="grid size-50 place-items-center rounded-full bg-accent text-[#0d0d0d]">
        <Icon
          key={String(state.isLastPage)}
          className={`size-24 ${state.isLastPage ? '' : 'rtl:-scale-x-100'}`}
          aria-hidden
        />
      </span>
    </button>
  );
}
