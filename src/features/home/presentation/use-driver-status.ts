import { useCubitState } from '../../../core/cubit/use-cubit';
import type { HomeCubit } from './home-cubit';
import { useLatestKind } from './use-latest-kind';

export interface DriverStatus {
  isOnline: boolean;
  /** False until the phone has said how the captain left it. */
  isKnown: boolean;
  isLoading: boolean;
}

const KINDS = ['DriverStatusInitialized', 'DriverStatusLoading', 'DriverStatusChanged', 'DriverStatusError'] as const;

/** The captain's online switch. */
export function useDriverStatus(home: HomeCubit): DriverStatus {
  const isOnline = useCubitState(home, () => home.isOnline);
  const latest = useLatestKind(home, KINDS);
  return { isOnline, isKnown: latest !== undefined, isLoading: latest === 'DriverStatusLoading' };
}
