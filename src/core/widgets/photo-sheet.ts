import { navigator } from '../navigation/navigator';
import { device } from '../platform/device';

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
export const pickPhotos = async (args: PhotoSheetArgs): Promise<readonly File[]> =>
  (await navigator.push(photoSheet, args)) ?? [];
