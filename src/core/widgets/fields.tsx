/*
 * Offers a search box and a bar that sticks to the bottom of its scrolling page.
 */
import { Search } from 'lucide-react';
import type { ReactNode } from 'react';

/**
 * The input keeps its own text, so a caller can't set or clear it through props; onChange runs at
 * each edit without delay.
 */
export function SearchField({ hint, onChange }: { hint: string; onChange: (text: string) => void }) {
  return (
    <label className="flex items-center gap-10 rounded-12 border-1 border-outline bg-field px-16 focus-within:border-accent">
      <Search className="size-20 shrink-0 text-hint" aria-hidden />
      <input
        type="search"
        aria-label={hint}
        placeholder={hint}
        onChange={(event) => onChange(event.target.value)}
        className="w-full bg-transparent py-12 text-14 outline-none placeholder:text-hint"
      />
    </label>
  );
}

/** The one action of a details page, always in reach of the thumb. */
export function StickyActionBar({ children }: { children: ReactNode }) {
  // The bottom padding adds the device's safe area.
  return (
    <div className="sticky bottom-0 bg-page p-16 pb-[calc(16*var(--unit)+env(safe-area-inset-bottom))] shadow-[0_-2px_10px_rgb(0_0_0/5%)]">
      {children}
    </div>
  );
}
