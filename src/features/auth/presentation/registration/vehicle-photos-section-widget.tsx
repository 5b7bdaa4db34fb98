/*
 * Lists the vehicle photos in a scrolling row, with a button to add more, and a preview and a
 * remove button for each. The photos belong to the caller: the section only reports files to add
 * or an index to remove, and is drawn anew from the changed list. It also enters the number of
 * photos as a form field, so that an empty list counts as a mistake when the page is checked.
 */
import { Car, CircleCheck, ImagePlus, X } from 'lucide-react';
import { useRef } from 'react';
import { useFormField } from '../../../../core/forms/use-form';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { FieldNote } from '../../../../core/widgets/custom-text-form-field';
import { FileImage } from '../../../../core/widgets/file-image';
import { pickPhotos } from '../../../../core/widgets/photo-sheet';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { vehiclePhotoDialog } from '../../auth';

interface Props {
  photos: readonly File[];
  onAdded: (files: readonly File[]) => void;
  /**
   * Takes the position in photos, counted from 0, not the number shown, which is one higher.
   */
  onRemoved: (index: number) => void;
}

/** As many photos of the car as the captain likes, and one at least. */
export function VehiclePhotosSectionWidget({ photos, onAdded, onRemoved }: Props) {
  const t = useText();
  const box = useRef<HTMLElement>(null);
  // The value of the field is the count, so one photo is enough and none gives the mistake. box
  // points to the section element that stands for the field.
  const mistake = useFormField(photos.length, box, (count) => (count > 0 ? undefined : t('photo_missing')));

  const add = async () => {
    const title = t('add_vehicle_photo_title');
    const files = await pickPhotos({ title, hint: t('add_vehicle_photo_hint'), multiple: true });
    // Nothing picked leaves the list as it is and shows no message.
    if (files.length === 0) return;
    onAdded(files);
    showModernSnackBar(t(files.length === 1 ? 'vehicle_photo_added' : 'vehicle_photos_added'), 'success');
  };
  const preview = async (file: File, index: number) => {
    // The push resolves when the dialog closes: true from its remove button takes the photo out,
    // while the close button leaves it. The photo at index 0 is shown there as number 1.
    if (await navigator.push(vehiclePhotoDialog, { file, number: index + 1 })) onRemoved(index);
  };

  // A mistake comes first, so its colour shows whatever the count; otherwise a single photo is
  // enough for the accent colour.
  const border = mistake ? 'border-error' : photos.length > 0 ? 'border-accent' : 'border-outline';
  return (
    <section ref={box} className={`rounded-16 border-1 p-14 ${border}`}>
      <header className="flex items-center gap-8">
        <Car className="size-20 text-accent-text" aria-hidden />
        <h2 className="flex-1 text-15 font-bold">{t('vehicle_photos')}</h2>
        <PhotoCount count={photos.length} />
      </header>
      <p className="mt-6 text-12 leading-[1.7] text-muted">{t('vehicle_photos_hint')}</p>
      <ul className="-mx-14 mt-10 flex gap-10 overflow-x-auto px-14 pb-4">
        <li className="shrink-0">
          <button
            type="button"
            onClick={() => void add()}
            className="flex size-104 flex-col items-center justify-center gap-2 rounded-14 border-1 border-accent bg-accent/10 text-12 font-bold text-accent-text active:scale-[0.98]"
          >
            <ImagePlus className="mb-2 size-26" aria-hidden />
            {t('add_photo')}
            <span className="font-normal">{t('new_photo')}</span>
          </button>
        </li>
        {photos.map((file, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same picture may be there twice
          <li key={index} className="relative shrink-0">
            <button type="button" onClick={() => void preview(file, index)} className="block">
              <FileImage file={file} alt="" className="size-104 rounded-14 border-1 border-accent object-cover" />
              <span className="absolute start-6 bottom-6 rounded-6 bg-black/65 px-6 py-2 text-11 font-semibold text-white">
                {t('photo_number', { number: index + 1 })}
              </span>
            </button>
            <button
              type="button"
              aria-label={t('remove_photo_number', { number: index + 1 })}
              onClick={() => onRemoved(index)}
              className="absolute end-4 top-4 grid size-26 place-items-center rounded-full bg-[#b00020] text-white after:absolute after:-inset-8"
            >
              <X className="size-16" strokeWidth={3} aria-hidden />
            </button>
          </li>
        ))}
      </ul>
      <FieldNote mistake={mistake} />
    </section>
  );
}

/**
 * Shows the requirement at 0 and the number of photos from 1 on, the same threshold that the check
 * of the field uses.
 */
function PhotoCount({ count }: { count: number }) {
  const t = useText();
  if (count === 0) {
    return (
      <span className="rounded-full bg-accent/15 px-10 py-4 text-12 font-semibold text-accent-text">
        {t('photos_required')}
      </span>
    );
  }
  return (
    <span className="flex items-center gap-4 text-12 font-semibold text-success">
      <CircleCheck className="size-16" aria-hidden />
      {t('photos_added', { count })}
    </span>
  );
}
