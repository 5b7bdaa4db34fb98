/*
 * Shows four check lines that turn active one after another and then opens onboarding, the main
 * page or sign-in. The lines are ticked by a timer, while `startChecks` separately asks the
 * version service and works out the route. The component only passes in two callbacks: one to
 * report progress, one to tell whether the screen is gone. All waiting and navigation happens in
 * `startChecks`.
 */
import { Check, ShieldCheck } from 'lucide-react';
import { useEffect, useState } from 'react';
import { signInRoute } from '#auth';
import { mainNavigationRoute } from '#home';
import { onBoardingRoute } from '#onboarding';
import branding from '../../../../assets/images/varno_premium_branding.svg';
import { locator } from '../../../core/di/locator';
import type { TextKey } from '../../../core/i18n/translate';
import { useText } from '../../../core/i18n/use-text';
import { AppVersionService } from '../../../core/network/app-version-service';
import { AccessToken } from '../../../core/session/access-token';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { moveOn, systemInitializationRoute } from '../splash';

/**
 * The labels also serve as React keys and must stay distinct. Their number sets the shortest stay:
 * 4 lines of 400 ms make 1600 ms before anything else is awaited.
 */
const CHECKS: readonly TextKey[] = ['SATELLITE_SYNC', 'DATABASE_CONNECTION', 'GPS_TRIANGULATION', 'SECURITY_PROTOCOL'];
const TIME_PER_CHECK = 400;
/**
 * Counted from the last tick, not from the start. With a version check that does not answer, the
 * waits add up to 1600 + 3000 + 300 = 4900 ms.
 */
const LONGEST_WAIT = 3000;
const PAUSE = 300;

const wait = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/**
 * Onboarding is decided first, so the token is not read until onboarding is completed. After that
 * a stored token leads to the main page and a missing one to sign-in.
 */
async function firstRoute() {
  if (!locator.get(AppPreferences).isOnboardingCompleted()) return onBoardingRoute;
  return (await locator.get(AccessToken).read()) ? mainNavigationRoute : signInRoute;
}

/** Lets the check lines pass while the backend is asked, then opens the first real page. */
async function startChecks(onCheck: (done: number) => void, isGone: () => boolean): Promise<void> {
  // Started without awaiting, so that finding the route overlaps with the ticking lines. The same
  // promise is awaited at the end.
  const next = firstRoute();
  // Its code is fetched meanwhile; a failure shows when the page is opened.
  void next.then((route) => route.load()).catch(() => undefined);
  // Asked before the loop, which gives the answer the 1600 ms of ticking to arrive in.
  const check = locator.get(AppVersionService).checkAll();
  for (let done = 1; done <= CHECKS.length; done++) {
    await wait(TIME_PER_CHECK);
    onCheck(done);
  }
  // A failed version check counts as finished here and does not keep the user on this screen; a
  // slow one is cut off by the second promise.
  await Promise.race([check.catch(() => undefined), wait(LONGEST_WAIT)]);
  await wait(PAUSE);
  // The screen may have been left during the waits, and then it must not navigate any more.
  if (!isGone()) await moveOn(systemInitializationRoute, await next);
}

export function SystemInitializationScreen() {
  const t = useText();
  // The number of finished lines. A line is active when its index is below it, so 2 marks the
  // lines with index 0 and 1.
  const [done, setDone] = useState(0);

  useEffect(() => {
    let gone = false;
    void startChecks(
      (count) => !gone && setDone(count),
      () => gone,
    );
    // The running waits cannot be cancelled. The flag, which both callbacks read, makes what comes
    // after them harmless: no state update and no navigation.
    return () => {
      gone = true;
    };
  }, []);

  // The bar below the list is an endless CSS animation and does not depend on `done`.
  return (
    <div className="relative grid h-full place-items-center overflow-hidden bg-black text-white">
      <img src={branding} alt="" className="absolute inset-0 size-full object-cover opacity-30" />
      <section className="relative w-[85%] rounded-24 border-1 border-white/12 bg-white/6 p-24 backdrop-blur-md">
        <header className="mb-24 flex items-center gap-14">
          <span className="grid size-48 shrink-0 place-items-center rounded-14 bg-accent/15">
            <ShieldCheck className="size-26 text-accent" aria-hidden />
          </span>
          <div>
            <h1 className="text-15 font-extrabold uppercase">{t('initializing_system')}</h1>
            <p className="text-12 text-white/60">{t('SECURE_ENCRYPTED_LINK')}</p>
          </div>
        </header>
        <ul className="flex flex-col gap-16">
          {CHECKS.map((label, index) => (
            <CheckLine key={label} label={t(label)} isDone={index < done} />
          ))}
        </ul>
        <div className="mt-24 h-3 overflow-hidden rounded-full bg-white/10">
          <div className="h-full w-full origin-left animate-[pulse-bar_1500ms_ease-in-out_infinite_alternate] rounded-full bg-accent shadow-[0_0_12px_#ffbc07] rtl:origin-right" />
        </div>
      </section>
      <footer className="absolute bottom-[calc(28*var(--unit)+env(safe-area-inset-bottom))] text-11 text-white/40">
        {t('v3.0.4 CORE_ACTIVE')}
      </footer>
    </div>
  );
}

/**
 * The tick is mounted only once the line is done, so its scale-in animation plays at that moment.
 */
function CheckLine({ label, isDone }: { label: string; isDone: boolean }) {
  return (
    <li className="flex items-center gap-12 text-13">
      <span
        className={`grid size-22 shrink-0 place-items-center rounded-full border-2 transition-colors duration-300 ${
          isDone ? 'border-transparent bg-[#22c55e]/18 text-[#22c55e]' : 'border-white/24'
        }`}
      >
        {isDone && <Check className="size-14 animate-[scale-in_300ms]" strokeWidth={3} aria-hidden />}
      </span>
      <span className={`flex-1 transition-colors duration-300 ${isDone ? 'font-semibold' : 'text-white/24'}`}>
        {label}
      </span>
      {isDone && <span className="text-11 font-bold text-[#22c55e]">ACTIVE</span>}
    </li>
  );
}
