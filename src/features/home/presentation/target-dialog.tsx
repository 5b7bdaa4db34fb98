/*
 * Shows the distance within which the captain takes requests, and lets him step it down or up. The
 * cubit comes in as the route's argument, so the dialog works on its opener's instance and builds
 * none of its own. A press calls the cubit, and the new state comes back through useCubitState to
 * draw the number again; nothing is kept in the components. Errors take a path of their own, from
 * a listener to a snack bar.
 */
import { Minus, Plus } from 'lucide-react';
import type { ReactNode } from 'react';
import { useCubitListener, useCubitState } from '../../../core/cubit/use-cubit';
import { useText } from '../../../core/i18n/use-text';
import { route } from '../../../core/navigation/route';
import { CustomLoadingIndicator } from '../../../core/widgets/loading-indicator';
import { showModernSnackBar } from '../../../core/widgets/snack-bars';
import { VarnoDialog } from '../../../core/widgets/varno-dialog';
import type { DistanceCubit } from './distance-cubit';

/** How far from his car the captain takes requests. */
function TargetDialog({ args: cubit }: { args: DistanceCubit }) {
  const t = useText();
  return (
    <VarnoDialog title={t('target')}>
      <p className="text-center text-13 text-muted">{t('target_subtitle')}</p>
      <BuildDistanceBottomSheetContent cubit={cubit} />
    </VarnoDialog>
  );
}

/**
 * The loader hands back a component of this same module, so opening the dialog fetches no further
 * code for it.
 */
export const targetDialog = route<DistanceCubit>('target', async () => TargetDialog, 'dialog');

function BuildDistanceBottomSheetContent({ cubit }: { cubit: DistanceCubit }) {
  const t = useText();
  // isLoading puts a spinner in place of the number and both buttons, while isUpdating only adds a
  // small one below them, so the buttons can still be pressed during an update.
  const { distance, isLoading, isUpdating } = useCubitState(cubit);
  useCubitListener(cubit, ({ error }) => error && showModernSnackBar(error, 'error'));
  // The number has one decimal, so 5 reads 5.0, and it runs left to right in a right-to-left
  // language too.
  return (
    <div className="relative mt-16 grid h-112 place-items-center rounded-16 border-1 border-outline bg-field">
      {isLoading ? (
        <CustomLoadingIndicator size={32} className="text-accent" />
      ) : (
        <div className="flex w-full items-center justify-between px-20">
          <DistanceButton label={t('less')} color="text-error" onPress={() => cubit.decrementDistance()}>
            <Minus className="size-26" aria-hidden />
          </DistanceButton>
          <p className="text-center" aria-live="polite">
            <bdi dir="ltr" className="block text-32 leading-[1.1] font-extrabold tabular-nums">
              {distance.toFixed(1)}
            </bdi>
            <span className="text-14 font-semibold text-accent-text">{t('km')}</span>
          </p>
          <DistanceButton label={t('more')} color="text-success" onPress={() => cubit.incrementDistance()}>
            <Plus className="size-26" aria-hidden />
          </DistanceButton>
        </div>
      )}
      {isUpdating && (
        <CustomLoadingIndicator size={14} strokeWidth={2} className="absolute bottom-4 text-accent-text" />
      )}
    </div>
  );
}

interface DistanceButtonProps {
  label: string;
  color: string;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The icons are hidden from screen readers, so the label is the button's only name. The color
 * class sets the text color, from which border and background take their tint.
 */
const DistanceButton = ({ label, color, onPress, children }: DistanceButtonProps) => (
  <button
    type="button"
    aria-label={label}
    onClick={onPress}
    className={`grid size-60 place-items-center rounded-full border-1 border-current/20 bg-current/10 active:scale-95 ${color}`}
  >
    {children}
  </button>
);
