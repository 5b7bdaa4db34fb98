import { Feature } from '../../core/navigation/feature';

export type { SettingsEntity } from './domain/settings-entity';
export { SettingsCubit, type SettingsState } from './presentation/settings-cubit';

/** The backend's remote settings. `SettingsCubit` is one for the whole app and loads itself when first asked for. */
export const settingsFeature = new Feature('settings', () => import('./settings-module'));
