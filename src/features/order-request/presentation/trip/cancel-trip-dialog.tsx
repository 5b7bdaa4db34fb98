import { TriangleAlert } from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { CustomButton } from '../../../../core/widgets/buttons';

/** Answers true when the captain gives the client up. */
export function CancelTripDialog() {
  const t = useText();
  const { entry } = useEntry();
  return (
    <div className="flex flex-col items-center p-24 text-center">
      <span className="grid size-76 place-items-center rounded-full bg-error/12">
        <TriangleAlert className="size-38 text-error" aria-hidden />
      </span>
      <h2 className="mt-14 text-19 font-bold">{t('dialog_cancel_trip_title')}</h2>
      <p className="mt-8 text-15 text-muted">{t('dialog_cancel_trip_confirm')}</p>
      <div className="mt-24 grid w-full grid-cols-2 gap-12">
        <CustomButton tone="outline" label={t('action_no_continue')} onPress={() => navigator.close(entry.id, false)} />
        <CustomButton tone="danger" label={t('action_yes_cancel')} onPress={() => navigator.close(entry.id, true)} />
      </div>
    </div>
  );
}
