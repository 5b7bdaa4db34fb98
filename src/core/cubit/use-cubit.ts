import {
  createContext,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useSyncExternalStore,
} from 'react';
import type { Key } from '../di/locator';
import type { Closable, Scope } from '../navigation/scope';
import type { Cubit } from './cubit';

export const ScopeContext = createContext<Scope | null>(null);

/**
 * The page's cubit of this class: its own one, which closes with the page, or the shared one where there is one.
 * `start` runs once, after the page's listeners are in place.
 */
export function useCubit<T extends Closable>(key: Key<T>, start?: (cubit: T) => void): T {
  const scope = useContext(ScopeContext);
  if (!scope) throw new Error('useCubit works inside a page');
  const cubit = scope.get(key);
  useEffect(() => {
    if (start && scope.firstStart(key)) start(cubit);
  });
  return cubit;
}

export function useCubitState<S>(cubit: Cubit<S>): S;
export function useCubitState<S, V>(cubit: Cubit<S>, select: (state: S) => V): V;
export function useCubitState<S, V>(cubit: Cubit<S>, select?: (state: S) => V): S | V {
  const read = useMemo(() => {
    let last: { state: S; value: V } | undefined;
    return () => {
      const state = cubit.state;
      if (!select) return state;
      if (last?.state !== state) last = { state, value: select(state) };
      return last.value;
    };
  }, [cubit, select]);
  return useSyncExternalStore<S | V>(cubit.listen, read);
}

/** For one-off reactions: it hears every state, also those that drawing skips. */
export function useCubitListener<S>(cubit: Cubit<S>, listener: (state: S) => void): void {
  const latest = useEffectEvent(listener);
  useLayoutEffect(() => cubit.listen((state) => latest(state)), [cubit]);
}
