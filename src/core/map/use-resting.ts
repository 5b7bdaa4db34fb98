import { useSyncExternalStore } from 'react';
import { useEntry } from '../navigation/navigator-view';
import { onLifecycleChange } from '../platform/app-lifecycle';

/** True while nobody can see what is on this page: another page lies above, or the phone shows something else. */
export function useResting(): boolean {
  const { covered } = useEntry();
  return useSyncExternalStore(onLifecycleChange, () => document.hidden) || covered;
}
