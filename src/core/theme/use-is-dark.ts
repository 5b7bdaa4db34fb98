import { useSyncExternalStore } from 'react';
import { useCubitState } from '../cubit/use-cubit';
import { locator } from '../di/locator';
import { isDark, onSystemTheme, ThemeCubit } from './theme-cubit';

/** For what the style sheet can't paint, such as the map. */
export function useIsDark(): boolean {
  const state = useCubitState(locator.get(ThemeCubit));
  return useSyncExternalStore(onSystemTheme, () => isDark(state));
}
