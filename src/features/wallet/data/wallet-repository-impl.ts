/*
 * Puts each remote wallet call through `attemptTyped` and adds no logic, cache or retry of its
 * own. The calls are handed over as functions and not as started promises, so `attemptTyped`
 * starts them itself and can deal with whatever they throw.
 */
import { attemptTyped } from '../../../core/network/typed-failures';
import type {
  CardChargingRequestEntity,
  OtpVerificationRequestEntity,
  TransferRequestEntity,
} from '../domain/wallet-entities';
import type { WalletRepository } from '../domain/wallet-repository';
import type { WalletRemoteDataSource } from './wallet-remote-data-source';

export class WalletRepositoryImpl implements WalletRepository {
  constructor(private readonly remote: WalletRemoteDataSource) {}

  getWalletBalance = () => attemptTyped(() => this.remote.getWalletBalance());
  /**
   * The arrow around the call matters: `getTransferHistory` is an ordinary method of the remote
   * source and would lose its `this` if passed on bare.
   */
  getTransferHistory = () => attemptTyped(() => this.remote.getTransferHistory());
  getWalletTransfers = () => attemptTyped(() => this.remote.getWalletTransfers());
  transferWallet = (request: TransferRequestEntity) => attemptTyped(() => this.remote.transferWallet(request));
  verifyReceiver = (identifier: string) => attemptTyped(() => this.remote.verifyReceiver(identifier));
  chargeByCard = (request: CardChargingRequestEntity) => attemptTyped(() => this.remote.chargeByCard(request));
  verifyOtp = (request: OtpVerificationRequestEntity) => attemptTyped(() => this.remote.verifyOtp(request));
  resendOtp = () => attemptTyped(() => this.remote.resendOtp());
}
