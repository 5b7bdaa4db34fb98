import { locator } from '../../../core/di/locator';
import { AppStartupManager } from './app-startup-manager';
import { RideFlow } from './ride-flow';

export async function startRides(): Promise<void> {
  locator.get(RideFlow).start();
  await locator.get(AppStartupManager).handleAppStartup();
}
