/*
 * Shows one vehicle photo large, with a button to close it and one to remove it. It deletes
 * nothing itself: the remove button closes the dialog with true, and the caller that pushed it
 * takes the photo out of its list.
 */
import { Trash2, X } from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { FileImage } from '../../../../core/widgets/file-image';
import type { VehiclePhotoArgs } from '../../auth';

export function VehiclePhotoDialog({ args: { file, number } }: { args: VehiclePhotoArgs }) {
  const t = useText();
  // Closing goes by the id of this entry, so the dialog names itself as the one to end. Only the
  // remove button passes a value; without one the caller keeps the photo.
  const { entry } = useEntry();
  const title = t('vehicle_photo_number', { number });
  return (
    <section aria-label={title} className="bg-black text-white">
      <header className="flex items-center gap-8 p-6">
        <button
          type="button"
          aria-label={t('close')}
          onClick={() => navigator.close(entry.id)}
          className="grid size-48 place-items-center rounded-full active:bg-white/15"
        >
          <X className="size-24" aria-hidden />
        </button>
        <h2 className="flex-1 truncate text-center text-15 font-bold">{title}</h2>
        <button
          type="button"
          aria-label={t('remove_photo_number', { number })}
          onClick={() => navigator.close(entry.id, true)}
          className="grid size-48 place-items-center rounded-full text-[#ff6b6b] active:bg-white/15"
        >
          <Trash2 className="size-24" aria-hidden />
        </button>
      </header>
      <FileImage file={file} alt={title} className="h-380 w-full object-contain" />
    </section>
  );
}
