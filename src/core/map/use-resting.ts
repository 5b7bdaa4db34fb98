import { useSyncExternalStore } from 'react';
import { useEntry } from '../navigation/navigator-view';

function subscribe(listener: () => void): () => void {
  document.addEventListener('visibilitychange', listener);
  return () => document.removeEventListener('visibilitychange', listener);
}

/** True while nobody can see what is on this page: another page lies above, or the phone shows something else. */
export function useResting(): boolean {
  const { covered } = useEntry();
  return useSyncExternalStore(subscribe, () => document.hidden) || covered;
}
