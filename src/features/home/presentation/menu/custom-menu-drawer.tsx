/*
 * Shows the home menu as a modal drawer: the captain's profile on top, then three work figures,
 * the sections of MENU and a footer with the app version. The HomeCubit arrives as the route's
 * argument and feeds the figures, while the profile comes from a ProfileCubit that the drawer asks
 * to load. The backdrop, the Escape key and each menu row end in the same `close`. Once the
 * navigator reports the entry as leaving, the panel slides back out and the whole layer fades.
 */
import { ChevronRight } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { ProfileCubit } from '#profile';
import logo from '../../../../../assets/images/logo.svg';
import { useCubit } from '../../../../core/cubit/use-cubit';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { route } from '../../../../core/navigation/route';
import type { HomeCubit } from '../home-cubit';
import { MENU, type MenuItem } from './menu-items';
import { ProfileHeader } from './profile-header';
import { QuickStats } from './quick-stats';

/** Everything that is not on the map. It slides in from the side where reading begins. */
function CustomMenuDrawer({ args: home }: { args: HomeCubit }) {
  const t = useText();
  // `leaving` also turns off pointer events, so a tap during the 300 ms fade reaches what lies
  // below instead of closing or opening something twice.
  const { entry, leaving } = useEntry();
  const panel = useRef<HTMLDivElement>(null);
  // The promise is dropped: the drawer renders at once, and ProfileHeader shows its substitutes
  // until the profile is there.
  const profile = useCubit(ProfileCubit, (cubit) => void cubit.loadProfile());
  // Key events bubble from the focused element, so Escape reaches the dialog's handler only with
  // the focus inside it. The panel starts outside the screen for its slide, and without
  // `preventScroll` the browser could scroll to it and spoil the animation.
  useEffect(() => panel.current?.focus({ preventScroll: true }), []);
  // Closes by the drawer's own id, whatever else is open.
  const close = () => navigator.close(entry.id);

  return (
    <div
      role="dialog"
      aria-modal
      aria-label={t('menu')}
      className={`absolute inset-0 transition-opacity duration-300 ${leaving ? 'pointer-events-none opacity-0' : ''}`}
      onKeyDown={({ key }) => key === 'Escape' && close()}
    >
      <button
        type="button"
        tabIndex={-1}
        aria-label={t('close')}
        onClick={close}
        className="absolute inset-0 animate-[fade-in_250ms] bg-black/50"
      />
      <div
        ref={panel}
        tabIndex={-1}
        className={`absolute inset-y-0 start-0 flex w-300 animate-[slide-in_250ms_ease-out] flex-col bg-surface pt-[env(safe-area-inset-top)] shadow-float outline-none transition-[translate] duration-300 [--from-x:-100%] [--from-y:0] rtl:[--from-x:100%] ${
          leaving ? '-translate-x-full rtl:translate-x-full' : ''
        }`}
      >
        <ProfileHeader cubit={profile} />
        <nav className="min-h-0 flex-1 overflow-y-auto overscroll-contain px-16 pb-[calc(16*var(--unit)+env(safe-area-inset-bottom))]">
          <QuickStats home={home} />
          {MENU.map(({ title, items }) => (
            <section key={title} className="mt-16">
              <h3 className="px-4 text-11 font-black tracking-[1.5px] text-muted uppercase">{t(title)}</h3>
              {items.map((item) => (
                <DrawerMenuItem key={item.title} item={item} onPress={close} />
              ))}
            </section>
          ))}
          <footer className="mt-28 flex flex-col items-center text-muted">
            <img src={logo} alt="" className="h-44 opacity-80" />
            <p className="mt-8 text-11 font-bold tracking-[2px]">VARNO VIP CAPTAIN</p>
            <p className="text-11 opacity-80">Version {__APP_VERSION__}</p>
          </footer>
        </nav>
      </div>
    </div>
  );
}

/**
 * The type argument makes the caller pass a HomeCubit, which the component gets as `args`.
 */
export const menuDrawer = route<HomeCubit>('menu', async () => CustomMenuDrawer, 'bare');

function DrawerMenuItem({ item, onPress }: { item: MenuItem; onPress: () => void }) {
  const t = useText();
  const { icon: Icon, title, open, isDestructive = false } = item;
  return (
    <button
      type="button"
      onClick={() => {
        // The drawer is told to close before the item acts, so a page or dialog that the item
        // pushes comes after that and isn't what gets closed.
        onPress();
        open();
      }}
      className={`flex min-h-52 w-full items-center gap-12 rounded-14 px-4 text-start text-15 font-semibold active:bg-field ${
        isDestructive ? 'mt-12 text-error' : ''
      }`}
    >
      <span
        className={`grid size-36 shrink-0 place-items-center rounded-10 ${
          isDestructive ? 'bg-error/10' : 'bg-accent/12 text-accent-text'
        }`}
      >
        <Icon className="size-20" aria-hidden />
      </span>
      <span className="min-w-0 flex-1 truncate">{t(title)}</span>
      <ChevronRight className="size-18 opacity-40 rtl:-scale-x-100" aria-hidden />
    </button>
  );
}
