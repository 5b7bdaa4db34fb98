import { locator } from '../../../core/di/locator';
import { AppStartupManager } from './app-startup-manager';
import { RideFlow } from './ride-flow';

/** For the main navigation: from here on rides are offered, and one that was under way goes on. */
export async function startRides(): Promise<void> {
  locator.get(RideFlow).start();
  await locator.get(AppStartupManager).handleAppStartup();
}
