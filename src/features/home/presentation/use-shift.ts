import { useEffect } from 'react';
import { ProfileCubit } from '#profile';
import { useCubit, useCubitListener } from '../../../core/cubit/use-cubit';
import { locator } from '../../../core/di/locator';
import { useEntry } from '../../../core/navigation/navigator-view';
import { onLifecycleChange } from '../../../core/platform/app-lifecycle';
import { AppRefreshHelper } from '../../../core/platform/app-refresh-helper';
import { PusherCubit } from '../../../core/realtime/pusher-cubit';
import type { PusherState } from '../../../core/realtime/pusher-state';
import { Session } from '../../../core/session/session';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { showConnectionError } from '../../../core/widgets/connection-error-dialog';
import { isSignedIn } from '../domain/signed-in';
import { HomeCubit } from './home-cubit';
import { NavigationCubit } from './navigation-cubit';
import { startCaptainSystems } from './start-captain-systems';

const DONE = ['completed', 'finished', 'paid'];

/**
 * Starts the captain's shift with the page, and keeps it going: it hears what the realtime connection tells, and sees
 * to the connections when the app comes back to the front. The result tells whether the captain is still here.
 */
export function useShift(home: HomeCubit): () => boolean {
  const { entry } = useEntry();
  const realtime = useCubit(PusherCubit);
  const profile = useCubit(ProfileCubit);
  const tabs = useCubit(NavigationCubit);
  const preferences = locator.get(AppPreferences);
  const isOpen = () => !entry.leaving && isSignedIn(locator.get(Session), preferences);

  useCubit(HomeCubit, () => void startCaptainSystems(home, isOpen));

  useCubitListener(realtime, (state) => {
    if (isOpen()) hear(state, home);
  });

  useEffect(() => {
    // A trip has changed the balance too, and with it whether a debt keeps the captain from going online.
    const reload = () => {
      tabs.refreshAllData();
      void home.getCaptainBookingDetails();
      void profile.loadProfile();
    };
    return locator.get(AppRefreshHelper).onRefresh(reload);
  }, [tabs, home, profile]);
  useEffect(() => {
    // Only the captain's record says that his account waits for approval, so that is asked for again.
    const askForApproval = () => preferences.isUserBlocked() && void profile.loadProfile();
    askForApproval();
    return onLifecycleChange((phone) => {
      if (phone !== 'resumed') return;
      if (!realtime.isConnected) void home.retryPusherConnection();
      if (home.isOnline) void home.startLocationUpdates();
      // The network may have been away when the page was opened.
      if (!home.captainBookingDetails) void home.getCaptainBookingDetails();
      askForApproval();
    });
  }, [home, realtime, profile, preferences]);
  return isOpen;
}

function hear(state: PusherState, home: HomeCubit): void {
  switch (state.kind) {
    case 'PusherConnectionFailedState':
      if (state.showAlert) showConnectionError(state.message, () => void home.retryPusherConnection());
      break;
    case 'OrderCancelledByClientState':
      void home.getCaptainBookingDetails();
      break;
    case 'TripStatusUpdatedState':
      if (DONE.includes(state.status.toLowerCase())) void home.getCaptainBookingDetails();
  }
}
