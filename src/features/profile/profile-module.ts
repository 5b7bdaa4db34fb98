/*
 * Tells the locator how to build the profile feature, from the data source up to the cubit. Each
 * factory asks the locator for what it needs only when it runs, so the order of these lines
 * doesn't matter.
 */
import type { Locator } from '../../core/di/locator';
import { NetworkService } from '../../core/network/network-client';
import { Logger } from '../../core/platform/logger';
import { Session } from '../../core/session/session';
import { AppPreferences } from '../../core/storage/app-preferences';
import { ProfileRemoteDataSource } from './data/profile-remote-data-source';
import { ProfileRepositoryImpl } from './data/profile-repository-impl';
import { ProfileRepository } from './domain/profile-repository';
import { EditProfileUseCase, ProfileUseCase } from './domain/profile-use-cases';
import { ProfileCubit } from './presentation/profile-cubit';

export function register(sl: Locator): void {
  sl.lazySingleton(ProfileRemoteDataSource, () => new ProfileRemoteDataSource(sl.get(NetworkService)));
  // Registered under the abstract class, which exists at run time and can therefore serve as a
  // key, so the use cases don't depend on the implementation.
  sl.lazySingleton(ProfileRepository, () => new ProfileRepositoryImpl(sl.get(ProfileRemoteDataSource)));
  sl.lazySingleton(ProfileUseCase, () => new ProfileUseCase(sl.get(ProfileRepository)));
  sl.lazySingleton(EditProfileUseCase, () => new EditProfileUseCase(sl.get(ProfileRepository)));
  // Has to be a single instance: the guard against loading during a sign-out is a field of the
  // cubit.
  sl.lazySingleton(
    ProfileCubit,
    () =>
      new ProfileCubit(
        sl.get(ProfileUseCase),
        sl.get(EditProfileUseCase),
        sl.get(AppPreferences),
        sl.get(Session),
        sl.get(Logger),
      ),
  );
}
