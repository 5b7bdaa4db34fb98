/*
 * Draws the two dialogs about location access and wraps them in routes that PermissionService
 * pushes. Each one closes its own entry by the id from useEntry, and the value given to
 * navigator.close answers the waiting push.
 */
import { MapPin, MapPinOff } from 'lucide-react';
import { useText } from '../i18n/use-text';
import { navigator } from '../navigation/navigator';
import { useEntry } from '../navigation/navigator-view';
import { route } from '../navigation/route';
import { CustomButton } from '../widgets/buttons';
import { MessageCard } from '../widgets/message-card';

function LocationExplanationDialog() {
  const t = useText();
  const { entry } = useEntry();
  return (
    <MessageCard
      icon={<MapPin />}
      title={t('صلاحية الموقع')}
      message={t('يحتاج التطبيق إلى الوصول إلى موقعك الحالي لتتبع الرحلات بدقة وتزويدك بالطلبات القريبة منك.')}
    >
      <div className="grid grid-cols-2 gap-12">
        <CustomButton tone="quiet" label={t('إلغاء')} onPress={() => navigator.close(entry.id, false)} />
        <CustomButton label={t('متابعة')} onPress={() => navigator.close(entry.id, true)} />
      </div>
    </MessageCard>
  );
}

/** A page cannot open the phone's settings, so it says where the switch is. */
function LocationBlockedDialog() {
  const t = useText();
  const { entry } = useEntry();
  // True when the page runs as an installed app and not in a browser tab; the way to the
  // permission switch differs, so the text does too.
  const isInstalled = matchMedia('(display-mode: standalone)').matches;
  return (
    <MessageCard
      icon={<MapPinOff />}
      tone="error"
      title={t('تنبيه هام')}
      message={t('لقد تم رفض صلاحية الموقع بشكل دائم. يرجى تفعيلها من إعدادات النظام لتتمكن من استخدام التطبيق.')}
    >
      <p className="rounded-12 bg-field p-14 text-start text-14 leading-[1.7] font-semibold">
        {t(isInstalled ? 'allow_location_installed' : 'allow_location_browser')}
      </p>
      <CustomButton label={t('إغلاق')} onPress={() => navigator.close(entry.id)} />
    </MessageCard>
  );
}

/**
 * Continue gives true and cancel false; a dialog closed some other way gives undefined, so the
 * caller must compare with true.
 */
export const locationExplanationDialog = route<void, boolean>(
  'locationExplanation',
  async () => LocationExplanationDialog,
  'dialog',
);
/**
 * No answer comes back: requestInitialPermissions waits for it to close and returns false either
 * way.
 */
export const locationBlockedDialog = route('locationBlocked', async () => LocationBlockedDialog, 'dialog');
