import type { ReactNode } from 'react';
import { CustomLoadingIndicator } from '../../../core/widgets/loading-indicator';

const TONES = {
  plain: 'bg-surface text-ink',
  on: 'bg-accent text-on-accent',
  danger: 'bg-[#dc2626] text-white',
  whatsapp: 'bg-surface text-[#128c4b] dark:text-whatsapp',
  accent: 'bg-surface text-accent-text',
} as const;

/** Lifts a tool off the map; a dark one has no shadow on dark streets, so it gets an edge. */
export const RAISED = 'shadow-card dark:ring-1 dark:ring-white/12';

interface Props {
  label: string;
  icon: ReactNode;
  onPress: () => void;
  tone?: keyof typeof TONES;
  isLoading?: boolean;
  /** For a switch: whether it is on. */
  isPressed?: boolean;
  className?: string;
}

/** One tool on the map. Opaque: a blurred backdrop over a moving map costs a phone half of its frames. */
export function MapButton({ label, icon, onPress, tone = 'plain', isLoading = false, isPressed, className }: Props) {
  return (
    <button
      type="button"
      aria-label={label}
      title={label}
      aria-pressed={isPressed}
      aria-busy={isLoading}
      disabled={isLoading}
      onClick={onPress}
      className={`grid size-48 place-items-center transition-colors active:brightness-90 ${className ?? `rounded-16 ${RAISED}`} ${TONES[tone]}`}
    >
      {isLoading ? <CustomLoadingIndicator size={20} strokeWidth={2.2} /> : icon}
    </button>
  );
}
