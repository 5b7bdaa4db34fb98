/*
 * Wires up signing in by giving the locator a builder for each part. The chain runs from the cubit
 * through the use case and the repository to the data source, which talks to the network, while
 * the session store is handed to the cubit beside it. Builders look up their parts when they run,
 * so the order of the entries does not matter.
 */
import type { Locator } from '../../core/di/locator';
import { NetworkService } from '../../core/network/network-client';
import { Logger } from '../../core/platform/logger';
import { AccessToken } from '../../core/session/access-token';
import { Session } from '../../core/session/session';
import { AppPreferences } from '../../core/storage/app-preferences';
import { AppSecureStorage } from '../../core/storage/app-secure-storage';
import { AuthRemoteDataSource } from './data/auth-remote-data-source';
import { AuthRepositoryImpl } from './data/auth-repository-impl';
import { SessionStore } from './data/session-store';
import { UnverifiedAccount } from './data/unverified-account';
import { AuthRepository } from './domain/auth-repository';
import { SignInUseCase } from './domain/auth-use-cases';
import { SignInCubit } from './presentation/sign-in-cubit';

export function register(sl: Locator): void {
  sl.lazySingleton(UnverifiedAccount, () => new UnverifiedAccount(sl.get(AppPreferences)));
  sl.lazySingleton(
    AuthRemoteDataSource,
    () => new AuthRemoteDataSource(sl.get(NetworkService), sl.get(UnverifiedAccount)),
  );
  // Registered under the domain type, so those who ask for it do not depend on the implementation.
  sl.lazySingleton(AuthRepository, () => new AuthRepositoryImpl(sl.get(AuthRemoteDataSource)));
  sl.lazySingleton(SignInUseCase, () => new SignInUseCase(sl.get(AuthRepository)));
  sl.lazySingleton(
    SessionStore,
    () =>
      new SessionStore(
        sl.get(AccessToken),
        sl.get(AppSecureStorage),
        sl.get(AppPreferences),
        sl.get(Session),
        sl.get(Logger),
      ),
  );
  // The one entry that is a factory and not a lazy singleton: it holds the state of a screen,
  // while the parts it is built from are shared.
  sl.factory(SignInCubit, () => new SignInCubit(sl.get(SignInUseCase), sl.get(SessionStore)));
}
