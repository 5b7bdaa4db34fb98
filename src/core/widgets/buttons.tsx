/*
 * Draws the app's tappable buttons: two full-width ones that share their layout and disabling
 * rule, and a small text one. The full-width ones are dead while loading or without a handler, so
 * a second tap can't start the same work twice.
 */
import type { ReactNode } from 'react';
import { CustomLoadingIndicator } from './loading-indicator';

interface ButtonProps {
  label: ReactNode;
  onPress?: () => void;
  isLoading?: boolean;
  icon?: ReactNode;
}

/**
 * Holds layout and states but no colours, so a caller must add background and text classes.
 */
const WIDE =
  'flex min-h-50 w-full items-center justify-center gap-8 rounded-12 px-16 py-14 text-15 leading-[1.4] font-semibold transition-transform active:scale-[0.98] disabled:opacity-60';

/** A full-width amber button for forms and lists. */
export function AppButton({ label, onPress, isLoading = false, icon }: ButtonProps) {
  // The spinner takes only the icon's place here; the label stays readable while loading.
  return (
    <button
      type="button"
      disabled={isLoading || !onPress}
      onClick={onPress}
      className={`${WIDE} bg-accent text-on-accent`}
    >
      {isLoading ? <CustomLoadingIndicator size={20} strokeWidth={2} className="mx-0" /> : icon}
      {label}
    </button>
  );
}

type Tone = 'accent' | 'outline' | 'danger' | 'quiet';

/**
 * The Record type makes the compiler refuse a new Tone that has no classes here.
 */
const TONES: Record<Tone, string> = {
  accent: 'bg-accent text-on-accent',
  outline: 'border-1 border-outline text-ink',
  danger: 'bg-error text-white dark:text-black',
  quiet: 'bg-field text-ink',
};

/** A full-width button in the tone that its meaning asks for. */
export function CustomButton({
  label,
  onPress,
  isLoading = false,
  icon,
  tone = 'accent',
}: ButtonProps & { tone?: Tone }) {
  // While loading, the spinner replaces icon and label together, so aria-busy tells assistive
  // technology that work is going on.
  return (
    <button
      type="button"
      disabled={isLoading || !onPress}
      aria-busy={isLoading}
      onClick={onPress}
      className={`${WIDE} ${TONES[tone]}`}
    >
      {isLoading ? (
        <CustomLoadingIndicator size={20} strokeWidth={2} />
      ) : (
        <>
          {icon}
          {label}
        </>
      )}
    </button>
  );
}

/** A text that can be tapped. Its area is larger than what is seen. */
export function CustomTextButton({ label, onPress }: Pick<ButtonProps, 'label' | 'onPress'>) {
  return (
    <button
      type="button"
      onClick={onPress}
      className="relative inline-flex items-center gap-4 rounded-8 px-5 py-3 text-14 font-semibold text-accent-text after:absolute after:-inset-8 active:opacity-60"
    >
      {label}
    </button>
  );
}
