/*
 * Shows the tile for one required document and lets the captain pick or replace its photo. The
 * file itself belongs to the parent: a pick goes up through onPicked and returns as the file prop,
 * which switches the tile from icon to preview. The tile also joins the surrounding form's
 * validation, so a missing photo is reported beneath it like a text field's mistake.
 */
import { Check, type LucideIcon } from 'lucide-react';
import { useRef } from 'react';
import { useFormField } from '../../../../core/forms/use-form';
import { useText } from '../../../../core/i18n/use-text';
import { FieldNote } from '../../../../core/widgets/custom-text-form-field';
import { FileImage } from '../../../../core/widgets/file-image';
import { pickPhotos } from '../../../../core/widgets/photo-sheet';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';

interface Props {
  Icon: LucideIcon;
  title: string;
  subtitle: string;
  file?: File;
  onPicked: (file: File) => void;
}

/** The place of one document: empty, or with its photo, which a tap replaces. */
export function AttachmentWidget({ Icon, title, subtitle, file, onPicked }: Props) {
  const t = useText();
  const box = useRef<HTMLDivElement>(null);
  // The box gives the form an element to tie the mistake to, as there is no input here. The rule
  // asks just for presence; type and size of the photo are not looked at.
  const mistake = useFormField(file, box, (photo) => (photo ? undefined : t('photo_missing')));
  const pick = async () => {
    // One photo per document, so anything after the first is ignored. Leaving the sheet without a
    // choice yields undefined, and the earlier photo stays.
    const [picked] = await pickPhotos({ title: t('upload_placeholder', { document: title }) });
    if (!picked) return;
    onPicked(picked);
    showModernSnackBar(t('image_selected_success'), 'success');
  };
  // The mistake goes first, so its colour wins over that of a chosen file.
  const border = mistake ? 'border-error' : file ? 'border-accent' : 'border-outline';
  // In a two-column grid an odd last tile would leave a gap beside it. With five tiles the fifth
  // spans both columns and takes the flatter 2.4 ratio, so that it doesn't grow twice as high.
  return (
    <div ref={box} className="group flex flex-col gap-6 last:odd:col-span-2">
      <button
        type="button"
        onClick={() => void pick()}
        className={`relative flex aspect-[1.08] w-full flex-col group-last:group-odd:aspect-[2.4] items-center justify-center overflow-hidden rounded-16 border-1 bg-field text-center active:scale-[0.98] ${border}`}
      >
        {file ? (
          <>
            <FileImage file={file} alt="" className="absolute inset-0 size-full object-cover" />
            <span className="absolute end-8 top-8 grid size-24 place-items-center rounded-full bg-[#2e7d32] text-white">
              <Check className="size-16" strokeWidth={3} aria-hidden />
            </span>
            <span className="absolute inset-x-0 bottom-0 truncate bg-black/65 px-8 py-6 text-12 font-semibold text-white">
              {title}
            </span>
          </>
        ) : (
          <>
            <span className="grid size-44 place-items-center rounded-full bg-accent/15">
              <Icon className="size-22 text-accent-text" aria-hidden />
            </span>
            <span className="mt-8 w-full truncate px-8 text-13 font-bold">{title}</span>
            <span className="w-full truncate px-8 text-12 text-muted">{subtitle}</span>
          </>
        )}
      </button>
      <FieldNote mistake={mistake} />
    </div>
  );
}
