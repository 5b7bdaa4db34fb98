import { DoorOpen } from 'lucide-react';
import { useText } from '../../../core/i18n/use-text';
import { leaveApp } from '../../../core/navigation/back-button';
import { navigator } from '../../../core/navigation/navigator';
import { useEntry } from '../../../core/navigation/navigator-view';
import { route } from '../../../core/navigation/route';
import { CustomButton } from '../../../core/widgets/buttons';

/** So that nobody leaves his shift by one press too many. */
function ExitAppDialog() {
  const t = useText();
  const { entry } = useEntry();
  return (
    <section aria-label={t('confirmExit')} className="flex flex-col items-center p-24 text-center">
      <span className="grid size-72 place-items-center rounded-full bg-accent/15">
        <DoorOpen className="size-32 text-accent-text rtl:-scale-x-100" aria-hidden />
      </span>
      <h2 className="mt-16 text-20 font-bold">{t('confirmExit')}</h2>
      <p className="mt-8 text-14 leading-[1.7] text-muted">{t('areYouSureYouWantToExit')}</p>
      <div className="mt-24 flex w-full flex-col gap-10">
        <CustomButton label={t('exit_yes')} onPress={leaveApp} />
        <CustomButton tone="quiet" label={t('exit_no')} onPress={() => navigator.close(entry.id, false)} />
      </div>
    </section>
  );
}

export const exitAppDialog = route<void, boolean>('exitApp', async () => ExitAppDialog, 'dialog');
