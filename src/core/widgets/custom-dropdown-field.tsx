/*
 * Wraps the native select in a labelled form field for values of any type. A select can only carry
 * strings, so the options carry their index in the list, and the change handler turns that index
 * back into the item's value. The chosen value lives with the caller; the field reports a change
 * and shows what comes back in the props.
 */
import { ChevronDown, Search } from 'lucide-react';
import { useId, useRef } from 'react';
import { useFormField } from '../forms/use-form';
import { useText } from '../i18n/use-text';
import { FieldNote, requiredMessage } from './custom-text-form-field';

export interface DropdownItem<T> {
  value: T;
  label: string;
}

interface Props<T> {
  label: string;
  items: readonly DropdownItem<T>[];
  /**
   * Undefined means that nothing is chosen yet.
   */
  value?: T;
  onChanged?: (value: T) => void;
  validator?: (value: T | undefined) => string | undefined;
  hint?: string;
  isEnabled?: boolean;
  /** Shows a search button beside the label. */
  onSearch?: () => void;
}

/** A choice from a short list, opened with the phone's own picker. */
export function CustomDropdownField<T>(props: Props<T>) {
  const { label, items, value, isEnabled = true } = props;
  const t = useText();
  const id = useId();
  const box = useRef<HTMLDivElement>(null);
  // Only undefined counts as missing, so 0, false or an empty text is a valid choice by default.
  const validator =
    props.validator ?? ((chosen: T | undefined) => (chosen === undefined ? requiredMessage(label) : undefined));
  // A disabled field hands over no validator. An empty list alone doesn't do that: the select is
  // then locked, yet the validator is still passed.
  const mistake = useFormField(value, box, isEnabled ? validator : undefined);
  const usable = isEnabled && items.length > 0;
  // Compared by identity, so an object as value must be the very one in the list. Without a match
  // this is -1, the value of the hidden option that shows the hint; with duplicates the first item
  // counts.
  const chosen = items.findIndex((item) => item.value === value);

  return (
    <div ref={box} className="flex flex-col gap-6">
      <div className="flex items-center justify-between">
        <label htmlFor={id} className="text-13 font-medium text-muted">
          {label}
        </label>
        {props.onSearch && (
          <button
            type="button"
            disabled={!usable}
            aria-label={t('search')}
            onClick={props.onSearch}
            className="relative after:absolute after:-inset-12 disabled:opacity-40"
          >
            <Search className="size-18 text-accent-text" aria-hidden />
          </button>
        )}
      </div>
      <div
        className={`relative rounded-14 border-1 bg-field ${mistake ? 'border-error' : 'border-outline focus-within:border-accent'} ${usable ? '' : 'opacity-50'}`}
      >
        <select
          id={id}
          disabled={!usable}
          value={chosen}
          aria-invalid={mistake !== undefined}
          aria-describedby={`${id}-note`}
          onChange={(event) => {
            // The event carries the index as text: '2' becomes items[2]. An index outside the list
            // finds no item and is ignored.
            const item = items[Number(event.target.value)];
            if (item) props.onChanged?.(item.value);
          }}
          className={`w-full appearance-none bg-transparent py-14 ps-16 pe-44 text-15 font-medium outline-none ${chosen < 0 ? 'text-hint' : ''}`}
        >
          <option value={-1} disabled hidden>
            {props.hint ?? label}
          </option>
          {items.map((item, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the index is the option's value
            <option key={index} value={index} className="bg-surface text-ink">
              {item.label}
            </option>
          ))}
        </select>
        <ChevronDown
          className="pointer-events-none absolute end-16 top-1/2 size-20 -translate-y-1/2 text-muted"
          aria-hidden
        />
      </div>
      <FieldNote id={`${id}-note`} mistake={mistake} />
    </div>
  );
}
