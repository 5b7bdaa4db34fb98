import { useState } from 'react';
import { useCubitListener } from '../../../core/cubit/use-cubit';
import type { HomeCubit } from './home-cubit';
import type { HomeState } from './home-state';

type Kind = HomeState['kind'];

/** Which of these states came last. Several loads run side by side, so the current state may be about another. */
export function useLatestKind<K extends Kind>(home: HomeCubit, kinds: readonly K[]): K | undefined {
  const known = (kind: Kind) => kinds.find((one) => one === kind);
  const [latest, setLatest] = useState(() => known(home.state.kind));
  useCubitListener(home, ({ kind }) => setLatest((before) => known(kind) ?? before));
  return latest;
}
