/*
 * Tells the service locator how to build the wallet, from the data source through the repository
 * and use cases up to the cubit. The entries are functions that look up their own dependencies
 * when they run, so registering builds nothing by itself.
 */
import type { Locator } from '../../core/di/locator';
import { NetworkService } from '../../core/network/network-client';
import { Logger } from '../../core/platform/logger';
import { AppPreferences } from '../../core/storage/app-preferences';
import { WalletRemoteDataSource } from './data/wallet-remote-data-source';
import { WalletRepositoryImpl } from './data/wallet-repository-impl';
import { WalletRepository } from './domain/wallet-repository';
import {
  ChargeByCardUseCase,
  GetTransferHistoryUseCase,
  GetWalletBalanceUseCase,
  GetWalletTransfersUseCase,
  ResendOtpUseCase,
  TransferWalletUseCase,
  VerifyOtpUseCase,
  VerifyReceiverUseCase,
} from './domain/wallet-use-cases';
import { WalletHomeCubit } from './presentation/wallet-home-cubit';

/**
 * The loop below builds these alike, so a class belongs here only if the repository is all its
 * constructor needs.
 */
const USE_CASES = [
  GetWalletBalanceUseCase,
  GetTransferHistoryUseCase,
  GetWalletTransfersUseCase,
  TransferWalletUseCase,
  VerifyReceiverUseCase,
  ChargeByCardUseCase,
  VerifyOtpUseCase,
  ResendOtpUseCase,
];

export function register(sl: Locator): void {
  sl.lazySingleton(WalletRemoteDataSource, () => new WalletRemoteDataSource(sl.get(NetworkService)));
  // Registered under the abstract class, so this line alone ties the use cases to an
  // implementation.
  sl.lazySingleton(WalletRepository, () => new WalletRepositoryImpl(sl.get(WalletRemoteDataSource)));
  for (const UseCase of USE_CASES) sl.lazySingleton<object>(UseCase, () => new UseCase(sl.get(WalletRepository)));
  // A factory, unlike the entries above, since a cubit carries the state and turn counters of its
  // own use.
  sl.factory(
    WalletHomeCubit,
    () =>
      new WalletHomeCubit(
        sl.get(GetWalletBalanceUseCase),
        sl.get(GetTransferHistoryUseCase),
        sl.get(AppPreferences),
        sl.get(Logger),
      ),
  );
}
