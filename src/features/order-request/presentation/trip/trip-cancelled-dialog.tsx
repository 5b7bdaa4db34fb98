import { CircleX } from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { PrimaryButton } from '../../../../core/widgets/primary-button';

/** The client has cancelled the ride under way. */
export function TripCancelledDialog({ args }: { args: { reason?: string } }) {
  const t = useText();
  const { entry } = useEntry();
  return (
    <div className="flex flex-col items-center p-24 text-center">
      <CircleX className="size-72 text-error" strokeWidth={1.5} aria-hidden />
      <h2 className="mt-14 text-20 font-bold">{t('trip_cancelled')}</h2>
      <p className="mt-8 mb-24 text-15 text-muted">{args.reason || t('client_cancelled_msg')}</p>
      <PrimaryButton label={t('close')} onPress={() => navigator.close(entry.id)} />
    </div>
  );
}
