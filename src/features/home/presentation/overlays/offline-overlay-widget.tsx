/*
 * Darkens the whole container and puts one large power button in the middle. It keeps no state:
 * the parent passes `isLoading` and does the work in `onPress`, and the overlay stays until the
 * parent stops rendering it.
 */
import { Power } from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { CustomLoadingIndicator } from '../../../../core/widgets/loading-indicator';

/** Covers all of home, so that nobody waits for requests that can't come. Its button goes online. */
export function OfflineOverlayWidget({ isLoading, onPress }: { isLoading: boolean; onPress: () => void }) {
  const t = useText();
  // While loading, the button is disabled, so a second tap can't call `onPress` again, and a
  // spinner takes the place of the power icon. The button holds no text, hence its own label for
  // screen readers.
  return (
    <section
      aria-label={t('you_are_offline')}
      className="absolute inset-0 z-20 flex animate-[fade-in_300ms] flex-col items-center justify-center bg-linear-to-b from-black/85 to-[#050505]/92 px-32 pb-80 text-center text-white"
    >
      <button
        type="button"
        aria-label={t('go_online')}
        aria-busy={isLoading}
        disabled={isLoading}
        onClick={onPress}
        className="grid size-150 place-items-center rounded-full bg-linear-to-b from-accent to-[#e08a00] shadow-[0_0_60px_rgb(255_188_7/35%)] transition-transform active:scale-95"
      >
        <span className="grid size-126 place-items-center rounded-full border-2 border-accent/60 bg-[#17130a] text-accent">
          {isLoading ? (
            <CustomLoadingIndicator size={52} strokeWidth={4} />
          ) : (
            <Power className="size-60" strokeWidth={2.4} aria-hidden />
          )}
        </span>
      </button>
      <h2 className="mt-32 text-26 font-extrabold">{t('you_are_offline')}</h2>
      <p className="mt-8 max-w-280 text-16 text-balance leading-[1.7] text-white/75">{t('offline_description')}</p>
    </section>
  );
}
