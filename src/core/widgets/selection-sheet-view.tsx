/*
 * Filters a list of labels by what is typed and closes the sheet with the position of the one that
 * was tapped. It knows only labels; the position is all that the opener needs to find the item
 * behind it.
 */
import { useState } from 'react';
import { useText } from '../i18n/use-text';
import { navigator } from '../navigation/navigator';
import { useEntry } from '../navigation/navigator-view';
import { SearchField } from './fields';
import type { SelectionSheetArgs } from './selection-sheet';
import { SheetHandle } from './sheet-handle';

export function SelectionSheetView({ args: { title, labels } }: { args: SelectionSheetArgs }) {
  const t = useText();
  const { entry } = useEntry();
  const [query, setQuery] = useState('');
  // Spaces around the words and upper case do not matter. An empty query is contained in every
  // label, so the whole list shows at first.
  const wanted = query.trim().toLowerCase();
  // The position is noted before filtering, since the answer must refer to the full list. With
  // Amman, Irbid and Zarqa, typing "ir" leaves only Irbid, and a tap answers 1, not 0. It also
  // serves as the key, so equal labels stay apart.
  const found = labels
    .map((label, index) => ({ label, index }))
    .filter(({ label }) => label.toLowerCase().includes(wanted));
  return (
    <section aria-label={title} className="flex h-[72dvh] flex-col px-20 pt-10">
      <SheetHandle />
      <h2 className="mt-14 mb-12 text-17 font-bold">{title}</h2>
      <SearchField hint={t('search_in_list')} onChange={setQuery} />
      {found.length === 0 ? (
        <p className="grid flex-1 place-items-center text-14 text-muted">{t('no_search_results')}</p>
      ) : (
        <ul className="mt-12 flex min-h-0 flex-1 flex-col gap-8 overflow-y-auto overscroll-contain pb-20">
          {found.map(({ label, index }) => (
            <li key={index}>
              <button
                type="button"
                onClick={() => navigator.close(entry.id, index)}
                className="min-h-48 w-full rounded-12 bg-field px-16 py-12 text-start text-15 font-medium active:bg-accent-soft"
              >
                {label}
              </button>
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}
