/*
 * Draws the home page's menu button, info panel and notifications button, the last with a red dot
 * while the list has entries. They come in a fragment, so the parent's layout places them. A press
 * on the bell hands on the very cubit that the dot is read from, so that page and dot follow one
 * list.
 */
import { Bell } from 'lucide-react';
import { NotificationCubit, notificationsRoute } from '#notifications';
import type { WalletHomeCubit } from '#wallet';
import menuIcon from '../../../../assets/svg/menu.svg';
import { useCubit, useCubitState } from '../../../core/cubit/use-cubit';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { GlassIcon } from './action-buttons';
import type { HomeCubit } from './home-cubit';
import { InfoPanel } from './info-panel';
import { MapButton, RAISED } from './map-button';
import { menuDrawer } from './menu/custom-menu-drawer';

/** The menu, the day's money and the notifications. */
export function TopBar({ home, wallet }: { home: HomeCubit; wallet: WalletHomeCubit }) {
  const t = useText();
  const notifications = useCubit(NotificationCubit);
  // Only whether the list is empty matters here: 2 entries and 3 both give true.
  const hasNews = useCubitState(notifications, ({ notifications: list }) => list.length > 0);
  // Both buttons share this look; shrink-0 keeps their size when the panel between them needs
  // room.
  const look = `h-56 shrink-0 rounded-18 ${RAISED}`;
  return (
    <>
      <MapButton
        label={t('menu')}
        icon={<GlassIcon asset={menuIcon} />}
        onPress={() => void navigator.push(menuDrawer, home)}
        className={look}
      />
      <InfoPanel home={home} wallet={wallet} />
      <MapButton
        label={t('notifications')}
        icon={
          <span className="relative">
            <Bell className="size-24" aria-hidden />
            {hasNews && (
              <span className="absolute -end-1 -top-1 size-10 rounded-full border-2 border-surface bg-[#ef4444]" />
            )}
          </span>
        }
        onPress={() => void navigator.push(notificationsRoute, notifications)}
        className={look}
      />
    </>
  );
}
