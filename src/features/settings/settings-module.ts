/*
 * Wires the settings chain for the locator: remote source, repository, use case and cubit, each
 * asking the locator for the one before it.
 */
import type { Locator } from '../../core/di/locator';
import { NetworkService } from '../../core/network/network-client';
import { SupportContact } from '../../core/platform/support-contact';
import { GlobalOverlayService } from '../../core/widgets/global-overlay-service';
import { SettingsRemoteDataSource } from './data/settings-remote-data-source';
import { SettingsRepositoryImpl } from './data/settings-repository-impl';
import { SettingsRepository } from './domain/settings-repository';
import { GetSettingsUseCase } from './domain/settings-use-cases';
import { SettingsCubit } from './presentation/settings-cubit';

export function register(sl: Locator): void {
  sl.lazySingleton(SettingsRemoteDataSource, () => new SettingsRemoteDataSource(sl.get(NetworkService)));
  // The key is the abstract class, so the use case asks for the contract and does not know the
  // implementation.
  sl.lazySingleton(SettingsRepository, () => new SettingsRepositoryImpl(sl.get(SettingsRemoteDataSource)));
  sl.lazySingleton(GetSettingsUseCase, () => new GetSettingsUseCase(sl.get(SettingsRepository)));
  sl.lazySingleton(SettingsCubit, () => {
    const cubit = new SettingsCubit(sl.get(GetSettingsUseCase), sl.get(GlobalOverlayService), sl.get(SupportContact));
    // Not awaited, because the locator needs the cubit at once. Whoever asks first may therefore
    // receive it while `settings` is still undefined, and has to follow its states.
    void cubit.getSettings();
    return cubit;
  });
}
