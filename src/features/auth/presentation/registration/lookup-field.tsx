import { RefreshCw } from 'lucide-react';
import type { TextKey } from '../../../../core/i18n/translate';
import { useText } from '../../../../core/i18n/use-text';
import { CustomDropdownField, type DropdownItem } from '../../../../core/widgets/custom-dropdown-field';
import { showSearchableSelectionSheet } from '../../../../core/widgets/selection-sheet';
import type { Lookup } from './registration-state';

interface Props<T> {
  label: string;
  hint: string;
  lookup: Lookup<T>;
  itemOf: (record: T) => DropdownItem<number>;
  value?: number;
  onChanged: (id: number) => void;
  onRetry?: () => void;
  /** What to say when nothing is chosen. */
  required?: TextKey;
}

/** A choice from a list of the backend. It can be searched, and asked for again when it did not come. */
export function LookupField<T>({
  label,
  hint,
  lookup,
  itemOf,
  value,
  onChanged,
  onRetry,
  required = 'required',
}: Props<T>) {
  const t = useText();
  const items = lookup.items.map(itemOf);
  const isLoading = lookup.status === 'loading';
  const isFailed = lookup.status === 'failed';
  const search = async () => {
    const chosen = await showSearchableSelectionSheet(label, items);
    if (chosen) onChanged(chosen.value);
  };
  return (
    <div className={isLoading ? 'animate-[pulse_700ms_ease-in-out_infinite_alternate]' : ''}>
      <CustomDropdownField
        label={label}
        hint={isLoading ? t('loading') : hint}
        items={items}
        value={value}
        onChanged={onChanged}
        // A list that is known to be empty asks for nothing; one that is still to come does.
        isEnabled={isLoading || isFailed || items.length > 0}
        validator={(id) => (id === undefined ? t(required) : undefined)}
        onSearch={() => void search()}
      />
      {isFailed && (
        <button
          type="button"
          onClick={onRetry}
          className="mt-4 flex min-h-40 w-full items-center gap-6 text-12 font-semibold text-accent-text"
        >
          <RefreshCw className="size-14" aria-hidden />
          {t('load_again')}
        </button>
      )}
    </div>
  );
}
