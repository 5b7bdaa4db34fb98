/*
 * Sets out what the wallet can ask of its data side, with no behaviour of its own. Being an
 * abstract class and not an interface, it still exists at run time, so the service locator can use
 * it as the key for the implementation.
 */
import type { Result } from '../../../core/network/result';
import type { TypedFailure } from '../../../core/network/typed-failures';
import type {
  CardChargingRequestEntity,
  CardChargingResponseEntity,
  OtpResendResponseEntity,
  OtpVerificationRequestEntity,
  OtpVerificationResponseEntity,
  ReceiverDataResponseEntity,
  TransferEntity,
  TransferRequestEntity,
  TransferResponseEntity,
  WalletBalanceEntity,
  WalletTransferListResponseEntity,
} from './wallet-entities';

/**
 * A failure comes back as a value inside the promise, so callers test `ok` before they touch the
 * value.
 */
export type WalletResult<T> = Promise<Result<T, TypedFailure>>;

export abstract class WalletRepository {
  abstract getWalletBalance(): WalletResult<WalletBalanceEntity>;
  /** Newest first. */
  abstract getTransferHistory(): WalletResult<readonly TransferEntity[]>;
  abstract getWalletTransfers(): WalletResult<WalletTransferListResponseEntity>;
  abstract transferWallet(request: TransferRequestEntity): WalletResult<TransferResponseEntity>;
  abstract verifyReceiver(identifier: string): WalletResult<ReceiverDataResponseEntity>;
  abstract chargeByCard(request: CardChargingRequestEntity): WalletResult<CardChargingResponseEntity>;
  abstract verifyOtp(request: OtpVerificationRequestEntity): WalletResult<OtpVerificationResponseEntity>;
  abstract resendOtp(): WalletResult<OtpResendResponseEntity>;
}
