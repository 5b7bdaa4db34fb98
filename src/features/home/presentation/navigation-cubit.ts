/*
 * Keeps the index of the chosen tab and switches it after a short delay, with a loading state in
 * between. It also owns the wallet and bookings cubits: they are made on first use, shared from
 * then on and closed together with it.
 */
import type { BookingCubit } from '#booking';
import type { WalletHomeCubit } from '#wallet';
import { Cubit } from '../../../core/cubit/cubit';

export interface NavigationState {
  kind: 'NavigationInitial' | 'NavigationLoading' | 'NavigationTabChanged';
  currentIndex: number;
}

const SWITCH_DELAY = 100;

/** The chosen tab of the main navigation, and the cubits of its wallet and history tabs. */
export class NavigationCubit extends Cubit<NavigationState> {
  private wallet?: WalletHomeCubit;
  private bookings?: BookingCubit;
  private cancelSwitch?: () => void;

  constructor(
    private readonly makeWallet: () => WalletHomeCubit,
    private readonly makeBookings: () => BookingCubit,
  ) {
    super({ kind: 'NavigationInitial', currentIndex: 0 });
  }

  get walletHomeCubit(): WalletHomeCubit {
    // Made once; later reads give the same cubit.
    this.wallet ??= this.makeWallet();
    return this.wallet;
  }

  get bookingCubit(): BookingCubit {
    this.bookings ??= this.makeBookings();
    return this.bookings;
  }

  changeTab(index: number): void {
    const { currentIndex } = this.state;
    if (index === currentIndex) return;
    // Still carries the old index; the new one comes only with NavigationTabChanged.
    this.emit({ kind: 'NavigationLoading', currentIndex });
    // Drops the switch that is still waiting: tab 1, then tab 3 within 100 ms, ends in 3 alone.
    this.cancelSwitch?.();
    this.cancelSwitch = this.after(SWITCH_DELAY, () =>
      this.emit({ kind: 'NavigationTabChanged', currentIndex: index }),
    );
  }

  /** After a trip: new money, and a new entry in the history. */
  refreshAllData(): void {
    // Goes through the getters, so a tab never opened gets its cubit here.
    void this.walletHomeCubit.loadWalletBalance();
    void this.bookingCubit.getAllBookings();
  }

  override close(): void {
    // Reads the fields and not the getters, which would create a cubit just to close it.
    this.wallet?.close();
    this.bookings?.close();
    super.close();
  }
}
