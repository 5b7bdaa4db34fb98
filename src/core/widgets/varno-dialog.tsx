/*
 * Frames any content as a dialog with a fixed header and a scrolling body. The close button ends
 * the dialog's own navigator entry without a value, so whoever waits for an answer gets none from
 * it.
 */
import { X } from 'lucide-react';
import type { ReactNode } from 'react';
import { useText } from '../i18n/use-text';
import { navigator } from '../navigation/navigator';
import { useEntry } from '../navigation/navigator-view';

/** The app's general dialog: a title, a close button and any content, which scrolls inside the card. */
export function VarnoDialog({ title, children }: { title: string; children: ReactNode }) {
  const t = useText();
  const { entry } = useEntry();
  // The height limit leaves 96 units of the screen free. The body may shrink below its content
  // through min-h-0; without it, long content would push past the limit instead of scrolling under
  // the header.
  return (
    <section aria-label={title} className="flex max-h-[calc(100dvh-96*var(--unit))] flex-col">
      <header className="flex items-center justify-between gap-12 px-18 pt-16 pb-12">
        <h2 className="text-17 font-extrabold">{title}</h2>
        <button
          type="button"
          aria-label={t('close')}
          onClick={() => navigator.close(entry.id)}
          className="relative grid size-32 place-items-center rounded-full bg-field after:absolute after:-inset-8"
        >
          <X className="size-18" aria-hidden />
        </button>
      </header>
      <div className="min-h-0 overflow-y-auto px-18 pb-16">{children}</div>
    </section>
  );
}
