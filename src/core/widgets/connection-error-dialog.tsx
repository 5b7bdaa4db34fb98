import { WifiOff } from 'lucide-react';
import { translateMessage } from '../i18n/translate';
import { useText } from '../i18n/use-text';
import { navigator } from '../navigation/navigator';
import { useEntry } from '../navigation/navigator-view';
import { route } from '../navigation/route';
import { CustomButton } from './buttons';

interface Args {
  message: string;
  onRetry: () => void;
}

function ConnectionErrorDialog({ args }: { args: Args }) {
  const t = useText();
  const { entry } = useEntry();
  const close = () => navigator.close(entry.id);
  return (
    <div className="flex flex-col items-center p-24 text-center">
      <div className="grid size-72 place-items-center rounded-full bg-error/12">
        <WifiOff className="size-34 text-error" aria-hidden />
      </div>
      <h2 className="mt-16 text-18 font-bold">Connection Error</h2>
      <p className="mt-8 text-14 text-muted">{translateMessage(args.message)}</p>
      <div className="mt-24 grid w-full grid-cols-2 gap-12">
        <CustomButton tone="outline" label={t('dismiss')} onPress={close} />
        <CustomButton
          label={t('retry')}
          onPress={() => {
            close();
            args.onRetry();
          }}
        />
      </div>
    </div>
  );
}

const dialog = route<Args>('connectionError', async () => ConnectionErrorDialog, 'dialog');

/** Tells that the connection failed and offers to try again. Only its buttons and the back button close it. */
export function showConnectionError(message: string, onRetry: () => void): void {
  void navigator.push(dialog, { message, onRetry }, { closesOnTapOutside: false });
}
