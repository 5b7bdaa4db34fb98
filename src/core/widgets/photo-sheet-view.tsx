/*
 * Shows a sheet with a camera and a gallery button and closes it with the pictures that were
 * picked. A press starts the picker and hands its promise to one shared function, which swaps the
 * buttons for a spinner and waits. It then closes the sheet's own navigator entry with the files
 * and, when there are none, tells the reason in a snack bar.
 */
import { Camera, Images, type LucideIcon } from 'lucide-react';
import { useState } from 'react';
import { locator } from '../di/locator';
import { type TextKey, translate, translateMessage } from '../i18n/translate';
import { useText } from '../i18n/use-text';
import { navigator } from '../navigation/navigator';
import { useEntry } from '../navigation/navigator-view';
import { type ImagePickerResult, ImagePickerService } from '../platform/image-picker-service';
import { CustomLoadingIndicator } from './loading-indicator';
import type { PhotoSheetArgs } from './photo-sheet';
import { SheetHandle } from './sheet-handle';
import { showModernSnackBar } from './snack-bars';

/**
 * Lets one function handle both kinds of pick: a result may carry a list of files or the single
 * file of the base type.
 */
interface Picked extends ImagePickerResult {
  files?: readonly File[];
}

/** Says why there is no picture, unless the captain went back by himself. */
function explain({ errorType, errorMessage }: Picked, otherwise: TextKey): void {
  // Going back is a choice and not a failure, so it gets no message.
  if (errorType === 'cancelled') return;
  // This is false for every other error, so the next line falls through to the picker's own
  // message and, without one, to the general text for the source that was pressed.
  const permission = errorType === 'permissionDenied' && translate('camera_permission_required');
  showModernSnackBar(permission || translateMessage(errorMessage ?? otherwise), 'error');
}

export function PhotoSheetView({ args }: { args: PhotoSheetArgs }) {
  const t = useText();
  const { entry } = useEntry();
  const [busy, setBusy] = useState(false);
  const picker = locator.get(ImagePickerService);

  const pick = async (picking: Promise<Picked>, otherwise: TextKey) => {
    // Takes both buttons away, so no second pick can start during the first. It is not set back,
    // because the sheet closes once the pick has ended.
    setBusy(true);
    const picked = await picking;
    // A sheet that was closed meanwhile has given its answer already.
    if (entry.leaving) return;
    // A list is passed on as it is, a single file becomes a list of one, and with neither the
    // answer is undefined, which the caller of the sheet turns into an empty list.
    const files = picked.files ?? (picked.file && [picked.file]);
    navigator.close(entry.id, files);
    // Comes after the close, so the message does not appear while the sheet is still waiting for
    // its answer.
    if (!files) explain(picked, otherwise);
  };

  return (
    <section aria-label={args.title} className="flex min-h-250 flex-col px-20 pt-10 pb-28 text-center">
      <SheetHandle />
      <h2 className="mt-18 text-18 font-bold">{args.title}</h2>
      {args.hint && <p className="mt-4 text-13 text-muted">{args.hint}</p>}
      {busy ? (
        <div className="grid flex-1 place-items-center text-accent-text">
          <CustomLoadingIndicator size={36} />
        </div>
      ) : (
        <div className="mt-20 grid flex-1 grid-cols-2 gap-14">
          <Source
            Icon={Camera}
            label={t('camera')}
            look="bg-accent/15 text-accent-text"
            onPress={() => void pick(picker.pickFromCamera(), 'failed_capture_image')}
          />
          <Source
            Icon={Images}
            label={t('gallery')}
            look="bg-field text-ink"
            onPress={() =>
              void pick(args.multiple ? picker.pickMultiFromGallery() : picker.pickFromGallery(), 'failed_select_image')
            }
          />
        </div>
      )}
    </section>
  );
}

interface SourceProps {
  Icon: LucideIcon;
  label: string;
  look: string;
  onPress: () => void;
}

function Source({ Icon, label, look, onPress }: SourceProps) {
  return (
    <button
      type="button"
      onClick={onPress}
      className={`flex min-h-120 flex-col items-center justify-center gap-10 rounded-20 text-15 font-bold active:scale-[0.98] ${look}`}
    >
      <Icon className="size-36" aria-hidden />
      {label}
    </button>
  );
}
