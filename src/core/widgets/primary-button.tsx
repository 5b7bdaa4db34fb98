/*
 * Draws a full-width button whose look and behaviour follow from two questions: whether it can do
 * anything, and whether it is busy. While busy it takes no presses and shows a spinner over its
 * faded label.
 */
import type { ReactNode } from 'react';
import { CustomLoadingIndicator } from './loading-indicator';

interface Props {
  label: ReactNode;
  /** Without it the button is disabled. */
  onPress?: () => void;
  isLoading?: boolean;
  type?: 'button' | 'submit';
  /**
   * Stands after the label in reading direction.
   */
  icon?: ReactNode;
  className?: string;
}

/** The one action that a screen is about. */
export function PrimaryButton({ label, onPress, isLoading = false, type = 'button', icon, className = '' }: Props) {
  // A submit button counts as enabled without a handler, because pressing it submits its form.
  const enabled = Boolean(onPress) || type === 'submit';
  // Being busy goes first: a loading button without a handler gets the opacity of 80, not the 45
  // of a disabled one.
  const look = isLoading
    ? 'opacity-80'
    : enabled
      ? 'shadow-[0_6px_16px_rgb(255_188_7/35%)] active:scale-[0.98]'
      : 'opacity-45';
  // The label stays in the layout and only fades, so it can fade back in; the spinner lies over it
  // with absolute positioning.
  return (
    <button
      type={type}
      disabled={!enabled || isLoading}
      aria-busy={isLoading}
      onClick={onPress}
      className={`relative flex h-54 w-full shrink-0 items-center justify-center rounded-16 bg-accent px-20 text-16 font-bold text-on-accent transition-all duration-300 ${look} ${className}`}
    >
      <span className={`flex items-center gap-8 transition-all duration-300 ${isLoading ? 'scale-90 opacity-0' : ''}`}>
        {label}
        {icon}
      </span>
      {isLoading && (
        <span className="absolute inset-0 grid animate-[scale-in_300ms] place-items-center">
          <CustomLoadingIndicator strokeWidth={3} />
        </span>
      )}
    </button>
  );
}
