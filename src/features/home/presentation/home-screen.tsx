/*
 * Shows the map with its controls, and covers it when the captain is offline, too deep in debt or
 * blocked. Status and account are read through hooks, and from them the screen derives which
 * overlay is drawn and whether the map is hidden. On opening it also starts the load of the
 * distance and the notification work. Failures from the home and notification cubits become snack
 * bars, as long as the session is open.
 */
import { useState } from 'react';
import { NotificationCubit } from '#notifications';
import { ProfileCubit } from '#profile';
import { SettingsCubit } from '#settings';
import type { WalletHomeCubit } from '#wallet';
import { useCubit, useCubitListener, useCubitState } from '../../../core/cubit/use-cubit';
import { locator } from '../../../core/di/locator';
import { translateMessage } from '../../../core/i18n/translate';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { showModernSnackBar } from '../../../core/widgets/snack-bars';
import { isDebtTooHigh, storedBalance, storedCurrency } from '../domain/debt';
import { ActionButtons } from './action-buttons';
import { ControlRail } from './control-rail';
import { DistanceCubit } from './distance-cubit';
import type { HomeCubit } from './home-cubit';
import type { HomeState } from './home-state';
import { HomeMap } from './map/home-map';
import { MapCubit } from './map/map-cubit';
import { MapTools } from './map-tools';
import { AccountPendingOverlayWidget } from './overlays/account-pending-overlay-widget';
import { OfflineOverlayWidget } from './overlays/offline-overlay-widget';
import { PendingWalletOverlay } from './overlays/pending-wallet-overlay';
import { TopBar } from './top-bar';
import { useDriverStatus } from './use-driver-status';

/**
 * Only these failures interrupt the captain. Others that the home cubit emits, such as
 * `ActiveBookingError` and `LocationUpdateServiceError`, bring no snack bar from here.
 */
const ERRORS: readonly HomeState['kind'][] = [
  'CaptainBookingDetailsError',
  'DriverStatusError',
  'LocationError',
  'CategoriesError',
  'CategoryStatusChangeError',
];

interface Props {
  home: HomeCubit;
  wallet: WalletHomeCubit;
  /** Another tab is shown. */
  isHidden: boolean;
  /** False once the session is over: what fails after that is no news. */
  isOpen: () => boolean;
}

/** The captain's surroundings, and above them what he needs between two orders. */
export function HomeScreen({ home, wallet, isHidden, isOpen }: Props) {
  const map = useCubit(MapCubit);
  const status = useDriverStatus(home);
  const account = useAccount(wallet);
  useCubit(DistanceCubit, (cubit) => void cubit.loadDistance());
  useCubit(SettingsCubit); // it brings the support's number
  const notifications = useCubit(NotificationCubit, (cubit) => {
    void cubit.initializeFcmSync();
    void cubit.fetchNotifications();
  });

  // The check for `message` is there for the type: a kind found in the list does not tell
  // TypeScript that the state carries one.
  useCubitListener(home, (state) => {
    if (ERRORS.includes(state.kind) && 'message' in state && isOpen())
      showModernSnackBar(translateMessage(state.message), 'error');
  });
  useCubitListener(notifications, ({ tokenErrorMessage }) => {
    if (!tokenErrorMessage) return;
    if (isOpen()) showModernSnackBar(translateMessage(tokenErrorMessage), 'error');
    // Cleared even when the session is over and nothing was shown, so that an old error does not
    // stay in the cubit.
    notifications.clearTokenError();
  });

  // The same object all the time: a new one would stop the camera on its way.
  const [padding] = useState(() => {
    // Measured once, at the first render. A body 786 wide gives a unit of 2, so 144 at the top and
    // 320 at the bottom; a later change of width leaves the padding as it is.
    const unit = document.body.clientWidth / 393;
    return { top: 72 * unit, bottom: 160 * unit };
  });
  // Until the status is known the captain does not count as offline, so the overlay does not flash
  // up at the start. Offline also takes precedence over debt: the wallet overlay waits until he is
  // online, while the one for a blocked account can join either.
  const isOffline = status.isKnown && !status.isOnline;
  const isCovered = isOffline || account.isInDebt || account.isBlocked;
  return (
    <div className="relative isolate h-full overflow-hidden">
      <HomeMap cubit={map} home={home} hidden={isHidden || isCovered} padding={padding} />
      {account.isInDebt && !isOffline && <PendingWalletOverlay balance={account.balance} currency={account.currency} />}
      <div className="absolute inset-x-12 top-[calc(12*var(--unit)+env(safe-area-inset-top))] flex gap-8">
        <TopBar home={home} wallet={wallet} />
      </div>
      <div className="pointer-events-none absolute inset-x-12 bottom-[calc(96*var(--unit)+env(safe-area-inset-bottom))] flex items-end gap-8 *:pointer-events-auto">
        <div className="flex flex-col gap-8 rtl:order-last">
          <MapTools map={map} />
        </div>
        <div className="flex min-w-0 flex-1 items-center gap-8">
          <ActionButtons home={home} map={map} status={status} />
        </div>
        <div className="flex flex-col gap-8 rtl:order-first">
          <ControlRail home={home} />
        </div>
      </div>
      {isOffline && (
        <OfflineOverlayWidget isLoading={status.isLoading} onPress={() => void home.toggleDriverStatus()} />
      )}
      {account.isBlocked && <AccountPendingOverlayWidget />}
    </div>
  );
}

/** What the captain's record on the phone says. The wallet and the profile write it, so it is read after their news. */
function useAccount(wallet: WalletHomeCubit) {
  // Both calls are made for the render they cause, and their values are not used. The preferences
  // are read anew in each render, so without these two a changed balance or block would stay
  // unseen until something else rendered the screen.
  useCubitState(wallet);
  useCubitState(useCubit(ProfileCubit));
  const preferences = locator.get(AppPreferences);
  return {
    balance: storedBalance(preferences),
    currency: storedCurrency(preferences),
    isInDebt: isDebtTooHigh(preferences),
    isBlocked: preferences.isUserBlocked(),
  };
}
