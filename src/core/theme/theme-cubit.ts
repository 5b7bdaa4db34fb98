import { Cubit } from '../cubit/cubit';
import type { AppPreferences } from '../storage/app-preferences';

export type ThemeMode = 'light' | 'dark' | 'system';

export interface ThemeState {
  themeMode: ThemeMode;
}

const KEY = 'theme_mode';

export class ThemeCubit extends Cubit<ThemeState> {
  constructor(private readonly preferences: AppPreferences) {
    const stored = preferences.getData(KEY);
    super({ themeMode: stored === 'light' || stored === 'dark' ? stored : 'system' });
  }

  /** The screen changes at once; the choice is stored behind it. */
  async changeTheme(themeMode: ThemeMode): Promise<void> {
    this.emit({ themeMode });
    await this.preferences.setData(KEY, themeMode);
  }
}

const systemDark = () => matchMedia('(prefers-color-scheme: dark)');

/** The phone's own theme counts while the captain chose none. */
export const isDark = ({ themeMode }: ThemeState): boolean =>
  themeMode === 'dark' || (themeMode === 'system' && systemDark().matches);

/** Tells of each change of the phone's own theme, until the result is called. */
export function onSystemTheme(listener: () => void): () => void {
  const system = systemDark();
  system.addEventListener('change', listener);
  return () => system.removeEventListener('change', listener);
}

/** Paints the page in the theme. */
export function applyTheme(cubit: ThemeCubit): void {
  const apply = () => {
    document.documentElement.dataset.theme = isDark(cubit.state) ? 'dark' : 'light';
  };
  apply();
  cubit.listen(apply);
  onSystemTheme(apply);
}
