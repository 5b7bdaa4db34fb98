/*
 * Draws a bar that sticks to the top while the page scrolls under its blurred, partly clear
 * background. The back button goes to the navigator directly, so a page passes no handler of its
 * own and can only leave the button out.
 */
import { ChevronLeft } from 'lucide-react';
import type { ReactNode } from 'react';
import { useText } from '../i18n/use-text';
import { navigator } from '../navigation/navigator';

interface Props {
  title?: string;
  actions?: ReactNode;
  showBackButton?: boolean;
}

/** The bar at the top of a page: its title in the middle, the way back at the start. */
export function PremiumAppBar({ title, actions, showBackButton = true }: Props) {
  const t = useText();
  // The two outer columns share the free width equally, which keeps the title in the middle. An
  // empty span stands in for a missing button or title; without it the next item would slide into
  // the wrong column.
  return (
    <header className="sticky top-0 z-10 bg-page/90 pt-[env(safe-area-inset-top)] backdrop-blur-md">
      <div className="grid h-56 grid-cols-[1fr_auto_1fr] items-center gap-8 px-16">
        {showBackButton ? (
          <button
            type="button"
            aria-label={t('back')}
            onClick={() => navigator.back()}
            className="relative grid size-40 place-items-center rounded-12 border-1 border-outline bg-card after:absolute after:-inset-4 active:bg-field"
          >
            <ChevronLeft className="size-20 rtl:-scale-x-100" aria-hidden />
          </button>
        ) : (
          <span />
        )}
        {title ? <h1 className="truncate text-18 font-bold">{title}</h1> : <span />}
        <div className="flex items-center justify-end gap-8">{actions}</div>
      </div>
    </header>
  );
}
