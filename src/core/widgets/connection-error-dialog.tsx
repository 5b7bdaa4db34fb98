/*
 * Shows a dialog about a failed connection and runs the caller's retry on request. The message and
 * the callback travel as route arguments through the navigator to the dialog, which closes itself
 * by the id of its own entry.
 */
import { WifiOff } from 'lucide-react';
import { translateMessage } from '../i18n/translate';
import { useText } from '../i18n/use-text';
import { navigator } from '../navigation/navigator';
import { useEntry } from '../navigation/navigator-view';
import { route } from '../navigation/route';
import { CustomButton } from './buttons';
import { MessageCard } from './message-card';

interface Args {
  message: string;
  onRetry: () => void;
}

function ConnectionErrorDialog({ args }: { args: Args }) {
  const t = useText();
  const { entry } = useEntry();
  const close = () => navigator.close(entry.id);
  return (
    <MessageCard icon={<WifiOff />} tone="error" title="Connection Error" message={translateMessage(args.message)}>
      <div className="grid grid-cols-2 gap-12">
        <CustomButton tone="outline" label={t('dismiss')} onPress={close} />
        <CustomButton
          label={t('retry')}
          onPress={() => {
            // The close is asked for before the retry starts, so this dialog doesn't wait for the
            // outcome of the retry.
            close();
            args.onRetry();
          }}
        />
      </div>
    </MessageCard>
  );
}

const dialog = route<Args>('connectionError', async () => ConnectionErrorDialog, 'dialog');

/** Tells that the connection failed and offers to try again. Only its buttons and the back button close it. */
export function showConnectionError(message: string, onRetry: () => void): void {
  // Nobody waits for the dialog's end: the outcome reaches the caller only through onRetry.
  void navigator.push(dialog, { message, onRetry }, { closesOnTapOutside: false });
}
