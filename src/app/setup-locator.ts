/*
 * Wires the app's shared services together by registering a factory for each class in the locator.
 * The factories fetch what they need from the same locator, so a service brings its dependencies
 * with it when it is first asked for. Storage and settings of the user form the base, the session
 * builds on them, and the network client gets a chain of interceptors that reaches back to both.
 * This has to run before anything asks the locator for one of these classes.
 */
import { signInRoute } from '#auth';
import { OrderIntake } from '#home';
import { listenForRides, restoreRide, TripReturnButton } from '#order-request';
import type { Locator } from '../core/di/locator';
import { LanguageCubit } from '../core/i18n/language-cubit';
import { navigator } from '../core/navigation/navigator';
import { AppVersionService } from '../core/network/app-version-service';
import { AccountBannedInterceptor, AppAvailabilityInterceptor } from '../core/network/availability-interceptors';
import { DioClient } from '../core/network/dio-client';
import { FilteredDioLogger } from '../core/network/filtered-dio-logger';
import { HttpClient, type Interceptor } from '../core/network/http-client';
import { NetworkClient, NetworkService } from '../core/network/network-client';
import { TokenInterceptor } from '../core/network/token-interceptor';
import { AppRefreshHelper } from '../core/platform/app-refresh-helper';
import { Logger, logger } from '../core/platform/logger';
import { settings } from '../core/platform/settings';
import { SupportContact } from '../core/platform/support-contact';
import { AccessToken } from '../core/session/access-token';
import { AuthSessionManager } from '../core/session/auth-session-manager';
import { Session } from '../core/session/session';
import { AppPreferences } from '../core/storage/app-preferences';
import { AppSecureStorage } from '../core/storage/app-secure-storage';
import { ThemeCubit } from '../core/theme/theme-cubit';
import { GlobalOverlayService } from '../core/widgets/global-overlay-service';

/** What every feature may ask for. Features register their own classes when their first page opens. */
export function setupLocator(sl: Locator): void {
  sl.lazySingleton(Logger, () => logger);
  sl.lazySingleton(AppPreferences, () => new AppPreferences(logger));
  sl.lazySingleton(AppSecureStorage, () => new AppSecureStorage(logger));
  // Gets both stores, the same instances that the session receives below, so the token and the
  // session work on shared storage.
  sl.lazySingleton(AccessToken, () => new AccessToken(sl.get(AppSecureStorage), sl.get(AppPreferences)));
  sl.lazySingleton(AppRefreshHelper, () => new AppRefreshHelper());
  sl.lazySingleton(SupportContact, () => new SupportContact());
  sl.lazySingleton(LanguageCubit, () => new LanguageCubit(sl.get(AppPreferences)));
  sl.lazySingleton(ThemeCubit, () => new ThemeCubit(sl.get(AppPreferences)));
  sl.lazySingleton(GlobalOverlayService, () => new GlobalOverlayService());

  // The key belongs to the home feature and the parts to the order feature. Joining them here lets
  // home ask for rides through the locator without importing the order feature for it.
  sl.lazySingleton(OrderIntake, () => ({
    listen: listenForRides,
    restore: restoreRide,
    ReturnButton: TripReturnButton,
  }));

  sl.lazySingleton(Session, () => new Session(sl.get(AppPreferences), sl.get(AppSecureStorage), logger));
  // The session manager gets a callback instead of the navigator, so it knows nothing of routes.
  // The callback opens the sign-in page and removes the pages below it, so that going back does
  // not lead into the ended session.
  sl.lazySingleton(
    AuthSessionManager,
    () =>
      new AuthSessionManager(
        sl.get(Session),
        sl.get(AppPreferences),
        sl.get(GlobalOverlayService),
        () => void navigator.removeUntil(signInRoute, undefined),
        logger,
      ),
  );

  // The interceptors are collected when the client is built, which also creates the preferences,
  // the access token and the overlay service if nothing has asked for them yet.
  sl.lazySingleton(DioClient, () => new DioClient(settings.apiBaseUrl, interceptors(sl)));
  // Not a second client but the one inside DioClient, so requests through NetworkService pass the
  // same interceptors.
  sl.lazySingleton(HttpClient, () => sl.get(DioClient).client);
  sl.lazySingleton(NetworkService, () => new NetworkClient(sl.get(HttpClient)));
  sl.lazySingleton(
    AppVersionService,
    () =>
      new AppVersionService(
        { name: __APP_VERSION__, build: __APP_BUILD__ },
        sl.get(AppPreferences),
        sl.get(AccessToken),
        sl.get(GlobalOverlayService),
        logger,
      ),
  );
}

/**
 * The array sets the order in which the client receives them: banned account, availability, token,
 * and in development the logger at the end. The token interceptor gets a function for the session
 * manager, which is therefore looked up when needed and not while the client is being built.
 */
function interceptors(sl: Locator): Interceptor[] {
  const chain: Interceptor[] = [
    new AccountBannedInterceptor(sl.get(GlobalOverlayService)),
    new AppAvailabilityInterceptor(sl.get(GlobalOverlayService)),
    new TokenInterceptor(sl.get(AppPreferences), sl.get(AccessToken), () => sl.get(AuthSessionManager)),
  ];

  // Vite replaces this flag with false in a production build, so requests are not logged to the
  // console there.
  if (import.meta.env.DEV) chain.push(new FilteredDioLogger((line, ...details) => console.debug(line, ...details)));
  return chain;
}
