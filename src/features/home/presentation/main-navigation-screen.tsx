/*
 * Keeps the map screen mounted under everything else and lays the other tabs, the bottom bar and
 * the return button over it. The navigation cubit holds the chosen index and the wallet cubit,
 * while the home cubit feeds both the shift and the map. A choice in the bar either changes the
 * index or, for one entry, opens a page of its own.
 */
import { Suspense } from 'react';
import { useCubit, useCubitState } from '../../../core/cubit/use-cubit';
import { locator } from '../../../core/di/locator';
import { navigator } from '../../../core/navigation/navigator';
import { useBackButton } from '../../../core/navigation/navigator-view';
import { ComingSoon } from '../../../core/widgets/coming-soon';
import { OrderIntake } from '../domain/order-intake';
import { cliqRoute } from '../later-routes';
import { CLIQ, CustomBottomNavbar } from './custom-bottom-navbar';
import { exitAppDialog } from './exit-app-dialog';
import { HomeCubit } from './home-cubit';
import { HomeScreen } from './home-screen';
import { NavigationCubit } from './navigation-cubit';
import { useShift } from './use-shift';

/** The captain's place between two orders: five tabs, of which the first is the map. */
export function MainNavigationScreen() {
  const home = useCubit(HomeCubit);
  const tabs = useCubit(NavigationCubit, (cubit) => void cubit.walletHomeCubit.loadWalletBalance());
  const { currentIndex } = useCubitState(tabs);
  const isOpen = useShift(home);
  const { ReturnButton } = locator.get(OrderIntake);
  // From tab 3, back shows the map and lays the exit question over it in one step.
  useBackButton(() => {
    tabs.changeTab(0);
    void navigator.push(exitAppDialog, undefined);
    return true;
  });

  // CLIQ is pushed as a route and leaves the index alone, so the tab chosen before is still there
  // on return.
  const choose = (index: number) => {
    if (index === CLIQ) void navigator.push(cliqRoute, undefined);
    else tabs.changeTab(index);
  };
  const isHidden = currentIndex !== 0;
  return (
    <div className="relative isolate h-full">
      {/* The map stays as it is while another tab is shown, and rests. */}
      <div className={`absolute inset-0 ${isHidden ? 'invisible' : ''}`}>
        <HomeScreen home={home} wallet={tabs.walletHomeCubit} isHidden={isHidden} isOpen={isOpen} />
      </div>
      {isHidden && (
        <div className="absolute inset-0 pb-84">
          <ComingSoon />
        </div>
      )}
      <CustomBottomNavbar currentIndex={currentIndex} onTap={choose} />
      <Suspense>
        <ReturnButton />
      </Suspense>
    </div>
  );
}
