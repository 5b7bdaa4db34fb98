/*
 * Asks the captain to confirm a cancellation and passes the answer on as the result with which the
 * dialog's entry is closed. Nothing is cancelled here: going on closes with false, confirming with
 * true, and acting on that is left to the code that opened the dialog.
 */
import { TriangleAlert } from 'lucide-react';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { CustomButton } from '../../../../core/widgets/buttons';
import { MessageCard } from '../../../../core/widgets/message-card';

/** Answers true when the captain gives the client up. */
export function CancelTripDialog() {
  const t = useText();
  const { entry } = useEntry();
  return (
    <MessageCard
      icon={<TriangleAlert />}
      tone="error"
      title={t('dialog_cancel_trip_title')}
      message={t('dialog_cancel_trip_confirm')}
    >
      <div className="grid grid-cols-2 gap-12">
        <CustomButton tone="outline" label={t('action_no_continue')} onPress={() => navigator.close(entry.id, false)} />
        <CustomButton tone="danger" label={t('action_yes_cancel')} onPress={() => navigator.close(entry.id, true)} />
      </div>
    </MessageCard>
  );
}
