import { CircleAlert, RefreshCw } from 'lucide-react';
import type { ReactNode } from 'react';
import { useText } from '../i18n/use-text';

/** A grey shape where content will be. */
export function SkeletonLoader({ className = 'h-96' }: { className?: string }) {
  // A class from the caller replaces the default height instead of adding to it, so it has to
  // bring a height along. The gradient is twice as wide as the shape, which leaves room for the
  // shimmer to move it.
  return (
    <div
      aria-hidden
      className={`w-full animate-[shimmer_1.6s_linear_infinite] rounded-12 bg-[linear-gradient(100deg,var(--field)_40%,var(--outline)_50%,var(--field)_60%)] bg-[length:200%_100%] ${className}`}
    />
  );
}

interface StateProps {
  title: string;
  message?: string;
  icon?: ReactNode;
  action?: ReactNode;
}

/** What a screen shows in place of its content. */
export function EmptyState({ title, message, icon, action }: StateProps) {
  // Fills the height of its parent to centre itself, so the parent needs a height. The icon,
  // message and action leave no gap when they are absent, since their margins go with them.
  return (
    <div className="flex h-full animate-[fade-in_400ms] flex-col items-center justify-center p-24 text-center">
      {icon && <div className="mb-16 grid size-88 place-items-center rounded-full bg-field text-muted">{icon}</div>}
      <h2 className="text-18 font-bold">{title}</h2>
      {message && <p className="mt-8 max-w-280 text-14 text-muted">{message}</p>}
      {action && <div className="mt-24">{action}</div>}
    </div>
  );
}

export function ErrorState({ title, message, onRetry }: { title: string; message?: string; onRetry: () => void }) {
  const t = useText();
  // Only the retry text is translated here; title and message arrive ready to show.
  return (
    <EmptyState
      title={title}
      message={message}
      icon={<CircleAlert className="size-44 text-error" aria-hidden />}
      action={
        <button
          type="button"
          onClick={onRetry}
          className="flex items-center gap-8 rounded-12 bg-accent px-24 py-12 text-14 font-semibold text-on-accent active:scale-[0.98]"
        >
          <RefreshCw className="size-18" aria-hidden />
          {t('retry')}
        </button>
      }
    />
  );
}
