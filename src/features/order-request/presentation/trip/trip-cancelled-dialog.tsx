/*
 * Tells the captain that the ride is off, with the reason he was given or, when that is missing or
 * empty, a translated standard sentence. The button closes the dialog by its own entry's id.
 */
import { X } from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { MessageCard } from '../../../../core/widgets/message-card';
import { PrimaryButton } from '../../../../core/widgets/primary-button';

/** The client has cancelled the ride under way. */
export function TripCancelledDialog({ args }: { args: { reason?: string } }) {
  const t = useText();
  const { entry } = useEntry();
  return (
    <MessageCard
      icon={<X />}
      tone="error"
      title={t('trip_cancelled')}
      message={args.reason || t('client_cancelled_msg')}
    >
      <PrimaryButton label={t('close')} onPress={() => navigator.close(entry.id)} />
    </MessageCard>
  );
}
