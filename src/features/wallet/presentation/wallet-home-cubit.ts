import { Cubit } from '../../../core/cubit/cubit';
import { textOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import { mapFailureToMessage } from '../../../core/network/typed-failures';
import type { Logger } from '../../../core/platform/logger';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import type { TransferEntity, WalletBalanceEntity } from '../domain/wallet-entities';
import type { GetTransferHistoryUseCase, GetWalletBalanceUseCase } from '../domain/wallet-use-cases';

export type WalletHomeState =
  | { kind: 'WalletHomeInitial' }
  | { kind: 'WalletHomeLoading' }
  | { kind: 'WalletHomeLoaded'; wallet: WalletBalanceEntity; recentTransactions: readonly TransferEntity[] }
  | { kind: 'WalletHomeError'; message: string };

const RECENT = 4;

/**
 * The captain's balance. Each balance that the backend tells is also kept on the phone, where going online looks for
 * a debt.
 */
export class WalletHomeCubit extends Cubit<WalletHomeState> {
  private turns = 0;
  private answered = 0;

  constructor(
    private readonly getBalance: GetWalletBalanceUseCase,
    private readonly getHistory: GetTransferHistoryUseCase,
    private readonly preferences: AppPreferences,
    private readonly logger: Logger,
  ) {
    super({ kind: 'WalletHomeInitial' });
  }

  /** Shows the kept balance until the backend's is there. A failure leaves what is on screen. */
  async loadWalletBalance(): Promise<void> {
    if (this.state.kind !== 'WalletHomeLoaded') {
      this.emit({ kind: 'WalletHomeLoading' });
      this.showKeptBalance();
    }
    await this.read((message) => {
      if (this.state.kind !== 'WalletHomeLoaded') this.emit({ kind: 'WalletHomeError', message });
    });
  }

  /** For a captain who asked for it: he sees that it loads, and whether it failed. */
  async refreshBalance(): Promise<void> {
    this.emit({ kind: 'WalletHomeLoading' });
    await this.read((message) => this.emit({ kind: 'WalletHomeError', message }));
  }

  private showKeptBalance(): void {
    const kept = this.preferences.getWalletData();
    if (kept?.amount === undefined || kept.amount === null) return;
    const wallet: WalletBalanceEntity = {
      balance: decimalOf(kept.amount) ?? 0,
      amountRegister: 0,
      amountPoint: 0,
      debitBalance: 0,
      currency: textOf(kept.currency) ?? 'JOD',
      points: 0,
      walletCode: this.preferences.getWalletCode() ?? '',
    };
    this.emit({ kind: 'WalletHomeLoaded', wallet, recentTransactions: [] });
  }

  private async read(onFailure: (message: string) => void): Promise<void> {
    const turn = ++this.turns;
    const captain = this.preferences.getUserId();
    // Neither an answer for an earlier captain counts, nor one that a newer answer has overtaken.
    const isLate = () => turn < this.answered || captain !== this.preferences.getUserId();

    const balance = await this.getBalance.call();
    if (isLate()) return;
    if (!balance.ok) {
      onFailure(mapFailureToMessage(balance.failure));
      return;
    }
    this.answered = turn;
    this.keep(balance.value);
    const history = await this.getHistory.call();
    if (isLate()) return;
    const recentTransactions = history.ok ? history.value.slice(0, RECENT) : [];
    this.emit({ kind: 'WalletHomeLoaded', wallet: balance.value, recentTransactions });
  }

  private keep({ balance, walletCode }: WalletBalanceEntity): void {
    const writes = [this.preferences.saveWalletBalance(balance)];
    if (walletCode) writes.push(this.preferences.saveWalletCode(walletCode));
    Promise.all(writes).catch((error) => this.logger.error('Failed to update wallet in preferences: ', error));
  }
}
