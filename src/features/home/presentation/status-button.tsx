/*
 * Draws the wide button that shows whether the captain is online and asks the parent to change it.
 * All it knows comes from `status`, so the look changes only when the parent passes a new one.
 */
import { Power } from 'lucide-react';
import { useText } from '../../../core/i18n/use-text';
import { CustomLoadingIndicator } from '../../../core/widgets/loading-indicator';
import type { DriverStatus } from './use-driver-status';

/** The captain's main switch: a full colour, since a green word on glass can't be told from a grey one in the sun. */
export function StatusButton({ status, onPress }: { status: DriverStatus; onPress: () => void }) {
  const t = useText();
  const { isOnline, isKnown, isLoading } = status;
  // A status not yet known counts as busy: the button is disabled, so nobody can switch from a
  // state that is only assumed.
  const isBusy = isLoading || !isKnown;
  // Colour and word follow `isOnline` even while busy; only the icon gives way to the spinner.
  return (
    <button
      type="button"
      aria-pressed={isOnline}
      aria-busy={isBusy}
      disabled={isBusy}
      onClick={onPress}
      className={`flex h-56 min-w-0 flex-1 items-center justify-center gap-10 rounded-full px-12 text-18 font-extrabold shadow-float transition-colors duration-300 active:scale-[0.97] ${
        isOnline ? 'bg-[#15803d] text-white' : 'bg-surface text-muted'
      }`}
    >
      {isBusy ? (
        <CustomLoadingIndicator size={22} strokeWidth={2.2} className={`mx-0 ${isOnline ? '' : 'text-accent-text'}`} />
      ) : (
        <Power className="size-22 shrink-0" strokeWidth={2.8} aria-hidden />
      )}
      <span className="truncate">{t(isOnline ? 'online' : 'offline')}</span>
    </button>
  );
}
