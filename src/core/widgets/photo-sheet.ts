import { navigator } from '../navigation/navigator';
import { device } from '../platform/device';
import { snackBars } from './snack-bars';

export interface PhotoSheetArgs {
  title: string;
  hint?: string;
  /** Several pictures may be chosen from the gallery at once. */
  multiple?: boolean;
}

const photoSheet = device.sheet<PhotoSheetArgs, readonly File[]>(
  'photo',
  async () => (await import('./photo-sheet-view')).PhotoSheetView,
);

/** Lets the captain take a photo or choose one from the gallery. Gives none when he closes the sheet. */
export async function pickPhotos(args: PhotoSheetArgs): Promise<readonly File[]> {
  // After the photo before, its card would lie over the two buttons.
  const { card } = snackBars.state;
  if (card) snackBars.dismiss('card', card.id);
  return (await navigator.push(photoSheet, args)) ?? [];
}
