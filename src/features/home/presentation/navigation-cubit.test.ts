/*
 * Checks with fake timers that quick taps end in one tab change, and that refreshing and closing
 * reach both the wallet and the bookings cubit.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BookingCubit } from '#booking';
import type { WalletHomeCubit } from '#wallet';
import { NavigationCubit } from './navigation-cubit';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('a tab changes after a moment; the last tap counts', () => {
  const { cubit, wallet, bookings } = navigation();
  const seen: string[] = [];
  cubit.listen(({ kind, currentIndex }) => seen.push(`${kind} ${currentIndex}`));
  // Tab 0 is already chosen, so this tap emits nothing.
  cubit.changeTab(0);
  cubit.changeTab(1);
  cubit.changeTab(3);
  vi.advanceTimersByTime(100);
  // Taps 1 and 3 both emit loading at index 0, yet listeners are expected to see that state once.
  // The timer for tab 1 is cancelled by the tap on 3.
  expect(seen).toEqual(['NavigationLoading 0', 'NavigationTabChanged 3']);

  // Must come before `close`, since it creates the two cubits that are then closed.
  cubit.refreshAllData();
  cubit.close();
  for (const call of [wallet.loadWalletBalance, bookings.getAllBookings, wallet.close, bookings.close]) {
    expect(call).toHaveBeenCalledOnce();
  }
});

function navigation() {
  const wallet = { loadWalletBalance: vi.fn(), close: vi.fn() };
  const bookings = { getAllBookings: vi.fn(), close: vi.fn() };
  const cubit = new NavigationCubit(
    () => wallet as unknown as WalletHomeCubit,
    () => bookings as unknown as BookingCubit,
  );
  return { cubit, wallet, bookings };
}
