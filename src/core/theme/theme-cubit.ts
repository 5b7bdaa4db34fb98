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

/** Paints the page in the chosen theme, and follows the phone's own while the captain chose none. */
export function applyTheme(cubit: ThemeCubit): void {
  const systemDark = matchMedia('(prefers-color-scheme: dark)');
  const apply = () => {
    const { themeMode } = cubit.state;
    const dark = themeMode === 'dark' || (themeMode === 'system' && systemDark.matches);
    document.documentElement.dataset.theme = dark ? 'dark' : 'light';
  };
  apply();
  cubit.listen(apply);
  systemDark.addEventListener('change', apply);
}
