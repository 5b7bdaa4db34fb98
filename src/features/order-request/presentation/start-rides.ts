/*
 * Starts the ride flow and gives it the startup manager's restore as the callback to go on with.
 */
import { locator } from '../../../core/di/locator';
import { AppStartupManager } from './app-startup-manager';
import { RideFlow } from './ride-flow';

export const listenForRides = (): void => locator.get(RideFlow).start(() => void restoreRide());

export const restoreRide = (): Promise<void> => locator.get(AppStartupManager).handleAppStartup();
