/*
 * Draws one button per title and derives its look and use from its position relative to current.
 * It keeps no state: a press only reports the index, and the caller decides on the step.
 */
import { Check } from 'lucide-react';

interface Props {
  titles: readonly string[];
  current: number;
  /** Only finished steps can be opened again. */
  onStep: (index: number) => void;
}

/** The steps of a long form, with the one that is being filled in. */
export function StepIndicator({ titles, current, onStep }: Props) {
  return (
    <ol className="grid auto-cols-fr grid-flow-col gap-6 rounded-16 border-1 border-outline bg-card p-5">
      {titles.map((title, index) => {
        // With current at 1, index 0 is done and shows a check, index 1 is highlighted with the
        // number 2, and index 2 is muted with a 3.
        const isDone = index < current;
        const isCurrent = index === current;
        const look = isCurrent
          ? { segment: 'bg-accent text-black font-bold', dot: 'bg-black text-accent' }
          : isDone
            ? { segment: 'bg-accent/15 text-accent-text dark:text-white', dot: 'bg-accent text-black' }
            : { segment: 'text-muted', dot: 'bg-outline text-muted' };
        // The current step is disabled like those to come, so the way forward leads only through
        // the page's own button.
        return (
          <li key={title}>
            <button
              type="button"
              disabled={!isDone}
              aria-current={isCurrent ? 'step' : undefined}
              onClick={() => onStep(index)}
              className={`flex h-44 w-full items-center justify-center gap-6 rounded-12 px-8 text-13 transition-colors duration-220 ${look.segment}`}
            >
              <span
                className={`grid size-22 shrink-0 place-items-center rounded-full text-12 font-bold transition-colors duration-220 ${look.dot}`}
              >
                {isDone ? <Check className="size-14" strokeWidth={3} aria-hidden /> : index + 1}
              </span>
              <span className="truncate">{title}</span>
            </button>
          </li>
        );
      })}
    </ol>
  );
}
