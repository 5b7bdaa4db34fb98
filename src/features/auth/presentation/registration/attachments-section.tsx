/*
 * Lays out the registration's document step: a notice, a grid with one tile per required paper,
 * and the photos of the vehicle. It keeps no state; files are read from the form, and picks,
 * additions and removals go to the cubit. The papers come from a table, so the grid has no markup
 * specific to one of them.
 */
import { Car, FileText, IdCard, Info, type LucideIcon, UserRound } from 'lucide-react';
import type { TextKey } from '../../../../core/i18n/translate';
import { useText } from '../../../../core/i18n/use-text';
import { AttachmentWidget } from './attachment-widget';
import type { RegistrationCubit } from './registration-cubit';
import type { DocumentType, RegistrationForm } from './registration-state';
import { VehiclePhotosSectionWidget } from './vehicle-photos-section-widget';

/**
 * The type is both the key under which the photo is found in form.photos and the one the cubit
 * stores it by, so tile and file cannot drift apart.
 */
interface Document {
  type: DocumentType;
  title: TextKey;
  subtitle: TextKey;
  Icon: LucideIcon;
}

/**
 * The order here is the order on the page. The entries hold text keys, not texts, because the
 * table is built once at load while the language is known at rendering. Their number matters too:
 * with five, the last tile fills its row.
 */
const DOCUMENTS: readonly Document[] = [
  { type: 'personal', title: 'personal_photo', subtitle: 'clear_photo', Icon: UserRound },
  { type: 'id_front', title: 'id_front', subtitle: 'front_side', Icon: IdCard },
  { type: 'id_back', title: 'id_back', subtitle: 'back_side', Icon: IdCard },
  { type: 'license', title: 'license', subtitle: 'driver_license', Icon: Car },
  { type: 'criminal_record', title: 'non_conviction', subtitle: 'non_conviction_document', Icon: FileText },
];

/** The third step: the captain's papers, and photos of his car. */
export function AttachmentsSection({ form, cubit }: { form: RegistrationForm; cubit: RegistrationCubit }) {
  // Vehicle photos are removed by their position in the list, whereas documents are replaced by
  // type.
  const t = useText();
  return (
    <>
      <h2 className="text-16 font-bold">{t('required_documents')}</h2>
      <p className="flex gap-10 rounded-14 bg-accent-soft p-12 text-12 leading-[1.7]">
        <Info className="mt-2 size-18 shrink-0 text-accent-text" aria-hidden />
        <span>
          <b>{t('important_notice')} : </b>
          {t('required_documents_notice_desc')}
        </span>
      </p>
      <div className="grid grid-cols-2 items-start gap-12">
        {DOCUMENTS.map(({ type, title, subtitle, Icon }) => (
          <AttachmentWidget
            key={type}
            Icon={Icon}
            title={t(title)}
            subtitle={t(subtitle)}
            file={form.photos[type]}
            onPicked={(file) => cubit.setPhotoByTypePublic(type, file)}
          />
        ))}
      </div>
      <VehiclePhotosSectionWidget
        photos={form.vehiclePhotos}
        onAdded={(files) => cubit.addVehiclePhotosPublic(files)}
        onRemoved={(index) => cubit.removeVehiclePhoto(index)}
      />
    </>
  );
}
