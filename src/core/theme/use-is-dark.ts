import { useSyncExternalStore } from 'react';
import { useCubitState } from '../cubit/use-cubit';
import { locator } from '../di/locator';
import { ThemeCubit } from './theme-cubit';

const systemDark = matchMedia('(prefers-color-scheme: dark)');

function subscribe(listener: () => void): () => void {
  systemDark.addEventListener('change', listener);
  return () => systemDark.removeEventListener('change', listener);
}

/** For what the style sheet can't paint, such as the map. */
export function useIsDark(): boolean {
  const { themeMode } = useCubitState(locator.get(ThemeCubit));
  const isSystemDark = useSyncExternalStore(subscribe, () => systemDark.matches);
  return themeMode === 'dark' || (themeMode === 'system' && isSystemDark);
}
