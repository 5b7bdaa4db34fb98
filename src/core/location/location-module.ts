/*
 * Tells the locator how to build the location services. Each factory fetches its parts from the
 * same locator when it runs, so the upload service and the permission service both work on the one
 * registered `PositionSource`, and with it on one watch of the phone.
 */
import type { Locator } from '../di/locator';
import { navigator } from '../navigation/navigator';
import { NetworkService } from '../network/network-client';
import { Logger } from '../platform/logger';
import { PermissionService } from '../platform/permission-service';
import { Session } from '../session/session';
import { AppPreferences } from '../storage/app-preferences';
import { LocationUpdateService } from './location-update-service';
import { PositionSource } from './position-source';
import { UpdateCaptainLocationUseCase } from './update-captain-location';

export function register(sl: Locator): void {
  sl.lazySingleton(PositionSource, () => new PositionSource());
  sl.lazySingleton(
    UpdateCaptainLocationUseCase,
    () => new UpdateCaptainLocationUseCase(sl.get(NetworkService), sl.get(AppPreferences)),
  );
  sl.lazySingleton(
    LocationUpdateService,
    () =>
      new LocationUpdateService(
        sl.get(PositionSource),
        sl.get(UpdateCaptainLocationUseCase),
        sl.get(AppPreferences),
        sl.get(Session),
        sl.get(Logger),
      ),
  );
  // `navigator` is the app's own import here and hides the browser's global of that name.
  sl.lazySingleton(PermissionService, () => new PermissionService(sl.get(PositionSource), navigator, sl.get(Logger)));
}
