/*
 * Asks the captain to confirm before the app is left. The first button hands over to `leaveApp`;
 * the second closes only this dialog's own entry, found through `useEntry`, and answers false.
 */
import { DoorOpen } from 'lucide-react';
import { useText } from '../../../core/i18n/use-text';
import { leaveApp } from '../../../core/navigation/back-button';
import { navigator } from '../../../core/navigation/navigator';
import { useEntry } from '../../../core/navigation/navigator-view';
import { route } from '../../../core/navigation/route';
import { CustomButton } from '../../../core/widgets/buttons';
import { MessageCard } from '../../../core/widgets/message-card';

/** So that nobody leaves his shift by one press too many. */
function ExitAppDialog() {
  const t = useText();
  const { entry } = useEntry();
  return (
    <MessageCard
      icon={<DoorOpen className="rtl:-scale-x-100" />}
      title={t('confirmExit')}
      message={t('areYouSureYouWantToExit')}
    >
      <CustomButton label={t('exit_yes')} onPress={leaveApp} />
      <CustomButton tone="quiet" label={t('exit_no')} onPress={() => navigator.close(entry.id, false)} />
    </MessageCard>
  );
}

/**
 * Takes no arguments and answers a boolean; in this dialog the only answer given is false.
 */
export const exitAppDialog = route<void, boolean>('exitApp', async () => ExitAppDialog, 'dialog');
