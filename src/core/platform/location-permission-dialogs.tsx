import { MapPin, MapPinOff } from 'lucide-react';
import type { ReactNode } from 'react';
import { useText } from '../i18n/use-text';
import { navigator } from '../navigation/navigator';
import { useEntry } from '../navigation/navigator-view';
import { route } from '../navigation/route';
import { CustomButton } from '../widgets/buttons';

interface CardProps {
  icon: ReactNode;
  title: string;
  message: string;
  children: ReactNode;
}

function PermissionCard({ icon, title, message, children }: CardProps) {
  return (
    <section aria-label={title} className="flex flex-col items-center p-24 text-center">
      {icon}
      <h2 className="mt-16 text-20 font-bold">{title}</h2>
      <p className="mt-8 text-14 leading-[1.7] text-muted">{message}</p>
      {children}
    </section>
  );
}

function LocationExplanationDialog() {
  const t = useText();
  const { entry } = useEntry();
  return (
    <PermissionCard
      icon={
        <span className="grid size-80 place-items-center rounded-full bg-accent/15">
          <MapPin className="size-36 text-accent-text" aria-hidden />
        </span>
      }
      title={t('صلاحية الموقع')}
      message={t('يحتاج التطبيق إلى الوصول إلى موقعك الحالي لتتبع الرحلات بدقة وتزويدك بالطلبات القريبة منك.')}
    >
      <div className="mt-24 grid w-full grid-cols-2 gap-12">
        <CustomButton tone="quiet" label={t('إلغاء')} onPress={() => navigator.close(entry.id, false)} />
        <CustomButton label={t('متابعة')} onPress={() => navigator.close(entry.id, true)} />
      </div>
    </PermissionCard>
  );
}

/** A page cannot open the phone's settings, so it says where the switch is. */
function LocationBlockedDialog() {
  const t = useText();
  const { entry } = useEntry();
  const isInstalled = matchMedia('(display-mode: standalone)').matches;
  return (
    <PermissionCard
      icon={
        <span className="grid size-80 place-items-center rounded-full bg-error/12">
          <MapPinOff className="size-36 text-error" aria-hidden />
        </span>
      }
      title={t('تنبيه هام')}
      message={t('لقد تم رفض صلاحية الموقع بشكل دائم. يرجى تفعيلها من إعدادات النظام لتتمكن من استخدام التطبيق.')}
    >
      <p className="mt-16 w-full rounded-12 bg-field p-14 text-start text-14 leading-[1.7] font-semibold">
        {t(isInstalled ? 'allow_location_installed' : 'allow_location_browser')}
      </p>
      <div className="mt-20 w-full">
        <CustomButton label={t('إغلاق')} onPress={() => navigator.close(entry.id)} />
      </div>
    </PermissionCard>
  );
}

export const locationExplanationDialog = route<void, boolean>(
  'locationExplanation',
  async () => LocationExplanationDialog,
  'dialog',
);
export const locationBlockedDialog = route('locationBlocked', async () => LocationBlockedDialog, 'dialog');
