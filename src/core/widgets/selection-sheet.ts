/*
 * Opens the search sheet with only the labels of the items and turns the position it answers with
 * back into an item. The view is imported when the route loads it, so it stays out of the code
 * that merely opens the sheet.
 */
import { translate } from '../i18n/translate';
import { navigator } from '../navigation/navigator';
import { route } from '../navigation/route';
import type { DropdownItem } from './custom-dropdown-field';
import { showModernSnackBar } from './snack-bars';

export interface SelectionSheetArgs {
  title: string;
  labels: readonly string[];
}

const selectionSheet = route<SelectionSheetArgs, number>(
  'selection',
  async () => (await import('./selection-sheet-view')).SelectionSheetView,
  'sheet',
);

/** Lets the captain search a long list. Gives the chosen item, or nothing when he closes the sheet. */
export async function showSearchableSelectionSheet<T>(
  title: string,
  items: readonly DropdownItem<T>[],
): Promise<DropdownItem<T> | undefined> {
  // An empty list opens no sheet; the caller gets the same undefined as after closing one.
  if (items.length === 0) {
    showModernSnackBar(translate('no_data_available'), 'error');
    return undefined;
  }
  const chosen = await navigator.push(selectionSheet, { title, labels: items.map(({ label }) => label) });
  // Compared with undefined and not by truth, because 0 is the first item.
  return chosen === undefined ? undefined : items[chosen];
}
