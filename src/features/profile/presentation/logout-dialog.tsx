/*
 * Asks for confirmation and sees the signing out through to its end. The button starts the cubit's
 * logout, and the listener then waits for the state that tells the outcome. Success replaces the
 * pages with the sign-in page, while a failure closes the dialog and shows the message.
 */
import { LogOut } from 'lucide-react';
import { useState } from 'react';
import { signInRoute } from '#auth';
import { useCubit, useCubitListener } from '../../../core/cubit/use-cubit';
import { translateMessage } from '../../../core/i18n/translate';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { useBackButton, useEntry } from '../../../core/navigation/navigator-view';
import { CustomButton } from '../../../core/widgets/buttons';
import { MessageCard } from '../../../core/widgets/message-card';
import { showModernSnackBar } from '../../../core/widgets/snack-bars';
import { ProfileCubit } from './profile-cubit';

/** Asks before signing out. While that runs nothing closes the dialog, or its outcome would be lost. */
export function LogoutDialog() {
  const t = useText();
  const { entry } = useEntry();
  const cubit = useCubit(ProfileCubit);
  // Never set back to false: either outcome takes the dialog away.
  const [isRunning, setRunning] = useState(false);
  useBackButton(() => isRunning);
  const close = () => navigator.close(entry.id);

  // The cubit is shared with the rest of the app, so a failed load may be heard here too. Until
  // the captain has confirmed, its states are none of this dialog's business.
  useCubitListener(cubit, (state) => {
    // A token that is no longer valid has led to the sign-in page already.
    if (!isRunning || entry.leaving) return;
    if (state.kind === 'ProfileLogoutSuccess') void navigator.removeUntil(signInRoute, undefined);
    if (state.kind === 'ProfileFailure') {
      close();
      showModernSnackBar(translateMessage(state.message), 'error');
    }
  });

  const signOut = () => {
    setRunning(true);
    void cubit.logout();
  };

  // While signing out runs, the second button has no action, so it can't close the dialog either.
  return (
    <MessageCard
      icon={<LogOut className="rtl:-scale-x-100" />}
      tone="error"
      title={t('confirmLogout')}
      message={t('areYouSureYouWantToLogout')}
    >
      <CustomButton tone="danger" label={t('logout_yes')} isLoading={isRunning} onPress={signOut} />
      <CustomButton tone="quiet" label={t('logout_no')} onPress={isRunning ? undefined : close} />
    </MessageCard>
  );
}
