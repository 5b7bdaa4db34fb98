/*
 * Tells the locator how to build the connection's manager and the cubit that turns its events into
 * states. Both take their shared services from the locator, and the cubit gets the registered
 * manager, so its handlers sit on the same connection that other users of the manager see.
 */
import type { Locator } from '../di/locator';
import { PositionSource } from '../location/position-source';
import { DistanceToCaptain } from '../order/distance-to-captain';
import { Logger } from '../platform/logger';
import { AccessToken } from '../session/access-token';
import { Session } from '../session/session';
import { AppPreferences } from '../storage/app-preferences';
import { ChannelAuthorizer } from './channel-authorizer';
import { PusherCubit } from './pusher-cubit';
import { PusherManager } from './pusher-manager';
import { RealtimeConnection } from './realtime-connection';

export function register(sl: Locator): void {
  sl.lazySingleton(PusherManager, () => {
    const authorizer = new ChannelAuthorizer(sl.get(AccessToken));
    // The manager gets a way to open connections, not a connection: a closed one stays closed, so
    // each session needs a new one.
    return new PusherManager(
      (onEvent) => new RealtimeConnection(onEvent, authorizer, sl.get(Logger)),
      sl.get(AppPreferences),
      sl.get(Session),
      sl.get(Logger),
    );
  });
  sl.lazySingleton(
    PusherCubit,
    () =>
      new PusherCubit(
        sl.get(PusherManager),
        new DistanceToCaptain(sl.get(PositionSource), sl.get(Logger)),
        sl.get(AppPreferences),
        sl.get(Session),
        sl.get(Logger),
      ),
  );
}
