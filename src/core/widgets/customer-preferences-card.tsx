/*
 * Shows a customer's wishes as coloured chips, with an optional note below them. It expects items
 * that are already resolved and only translates their labels for display. Either part can be
 * absent; the card itself disappears when both are.
 */
import { Heart, StickyNote } from 'lucide-react';
import type { CSSProperties } from 'react';
import { translateMessage } from '../i18n/translate';
import type { CustomerPreferenceItem } from './customer-preference-helper';

interface Props {
  /**
   * Labels must differ from each other, since they serve as React keys. The keys of the items may
   * repeat; parsePreferences removes repeated labels only.
   */
  preferences: readonly CustomerPreferenceItem[];
  notes?: string;
  title: string;
  subtitle: string;
}

/** What the customer asks of his captain. Without wishes and notes there is no card. */
export function CustomerPreferencesCard({ preferences, notes = '', title, subtitle }: Props) {
  // A note of nothing but spaces counts as none. Line breaks inside the note survive and are
  // shown.
  const note = notes.trim();
  if (preferences.length === 0 && note === '') return null;
  return (
    <section className="w-full rounded-16 border-1 border-accent/35 bg-card p-14 shadow-card">
      <header className="flex items-center gap-8">
        <span className="grid size-32 shrink-0 place-items-center rounded-full bg-accent/15">
          <Heart className="size-18 text-accent-text" aria-hidden />
        </span>
        <div className="min-w-0">
          <h3 className="text-14 leading-[1.4] font-bold">{title}</h3>
          <p className="text-11 text-muted">{subtitle}</p>
        </div>
      </header>
      {preferences.length > 0 && (
        <ul className="mt-12 flex flex-wrap gap-8">
          {preferences.map((item) => (
            <PreferenceChip key={item.label} item={item} />
          ))}
        </ul>
      )}
      {note && (
        <p className="mt-12 flex items-start gap-8 rounded-10 border-1 border-outline bg-field p-10 text-12 leading-[1.6]">
          <StickyNote className="mt-2 size-16 shrink-0 text-accent-text" aria-hidden />
          <span dir="auto" className="min-w-0 flex-1 break-words whitespace-pre-line">
            {note}
          </span>
        </p>
      )}
    </section>
  );
}

function PreferenceChip({ item: { icon: Icon, label, color } }: { item: CustomerPreferenceItem }) {
  // The colours are CSS variables, so the paler shades are mixed in CSS, where the variable has
  // its value. The icon takes the full colour from the list item, while the label overrides it
  // with the ink colour to stay readable.
  const tint: CSSProperties = { color, borderColor: `color-mix(in srgb, ${color} 45%, transparent)` };
  return (
    <li
      style={{ ...tint, background: `color-mix(in srgb, ${color} 12%, transparent)` }}
      className="flex max-w-full items-center gap-6 rounded-12 border-1 px-10 py-6"
    >
      <Icon className="size-15 shrink-0" aria-hidden />
      <span dir="auto" className="min-w-0 text-12 font-semibold break-words text-ink">
        {translateMessage(label)}
      </span>
    </li>
  );
}
