/*
 * Offers three ways to get help at once: a phone call to 911, a message to support, and the
 * support chat within the app. Each tile closes the dialog first and then acts, through the
 * wrapper `then`. The tiles share one layout and differ in label, colours and icon.
 */
import { ChevronRight, Headset, Phone, Siren } from 'lucide-react';
import type { ReactNode } from 'react';
import { translate } from '../../../core/i18n/translate';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { useEntry } from '../../../core/navigation/navigator-view';
import { route } from '../../../core/navigation/route';
import { callPhone } from '../../../core/platform/links';
import { showModernSnackBar } from '../../../core/widgets/snack-bars';
import { WhatsAppIcon } from '../../../core/widgets/whatsapp-icon';
import { supportChatRoute } from '../later-routes';
import { SUPPORT, writeToSupport } from './support';

/**
 * Runs outside any component, where hooks aren't allowed, so it uses `translate` and not
 * `useText`. If `callPhone` returns false, a snack bar tells the captain that the call didn't
 * start.
 */
function callEmergency911(): void {
  if (!callPhone('911')) showModernSnackBar(translate('error_call_911'), 'error');
}

/** Who helps at once. */
function SosDialog() {
  const t = useText();
  const { entry } = useEntry();
  // Wraps an action in a handler; nothing runs while rendering. Closing comes before the action,
  // so a page or message it opens isn't shown beneath a dialog that is still open.
  const then = (act: () => void) => () => {
    navigator.close(entry.id);
    act();
  };
  return (
    <section aria-label={t('sos_emergency_title')} className="flex flex-col gap-10 p-20">
      <header className="mb-6 flex flex-col items-center gap-10 text-center">
        <span className="grid size-64 place-items-center rounded-full bg-error/12 text-error">
          <Siren className="size-32" aria-hidden />
        </span>
        <h2 className="text-18 font-extrabold">{t('sos_emergency_title')}</h2>
      </header>
      <SosTile
        label={t('sos_call_police')}
        look="bg-[#dc2626] text-white"
        icon={<Phone className="size-24" aria-hidden />}
        onPress={then(callEmergency911)}
      />
      <SosTile
        label={t('sos_whatsapp_support')}
        look="bg-whatsapp/15 text-ink [&>svg:first-child]:text-[#128c4b] dark:[&>svg:first-child]:text-whatsapp"
        icon={<WhatsAppIcon className="size-24" />}
        onPress={then(writeToSupport)}
      />
      <SosTile
        label={t('sos_technical_support')}
        look="bg-accent/15 text-ink [&>svg:first-child]:text-accent-text"
        icon={<Headset className="size-24" aria-hidden />}
        onPress={then(() => void navigator.push(supportChatRoute, SUPPORT))}
      />
    </section>
  );
}

export const sosDialog = route('sos', async () => SosDialog, 'dialog');

interface SosTileProps {
  label: string;
  /**
   * Classes for the whole tile. Some colour the icon through `svg:first-child`, so they rely on
   * the icon being an svg.
   */
  look: string;
  icon: ReactNode;
  onPress: () => void;
}

/**
 * The icon has to stay the button's first direct child, or the colours from `look` miss it. The
 * chevron comes last and keeps the text colour, and it is mirrored in right-to-left layouts.
 */
const SosTile = ({ label, look, icon, onPress }: SosTileProps) => (
  <button
    type="button"
    onClick={onPress}
    className={`flex min-h-60 items-center gap-14 rounded-16 px-16 text-start text-16 font-bold active:scale-[0.98] ${look}`}
  >
    {icon}
    <span className="flex-1">{label}</span>
    <ChevronRight className="size-20 opacity-60 rtl:-scale-x-100" aria-hidden />
  </button>
);
