/*
 * Stands between the wallet's screens and its repository. A transfer, a card charge and an OTP are
 * checked here first, and a request that fails the check never reaches the repository. The refusal
 * has the same shape as a repository failure, so a caller handles both in one place. The other use
 * cases hand the call straight on.
 */
import { failed, type NoParams, type UseCase } from '../../../core/network/result';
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
import type { WalletRepository, WalletResult } from './wallet-repository';

const invalid = (message: string) => failed<TypedFailure>({ kind: 'ValidationFailure', message });

abstract class WalletUseCase<T, Params> implements UseCase<T, Params, TypedFailure> {
  constructor(protected readonly repository: WalletRepository) {}

  abstract call(params: Params): WalletResult<T>;
}

export class GetWalletBalanceUseCase extends WalletUseCase<WalletBalanceEntity, NoParams> {
  call = () => this.repository.getWalletBalance();
}

export class GetTransferHistoryUseCase extends WalletUseCase<readonly TransferEntity[], NoParams> {
  call = () => this.repository.getTransferHistory();
}

export class GetWalletTransfersUseCase extends WalletUseCase<WalletTransferListResponseEntity, NoParams> {
  call = () => this.repository.getWalletTransfers();
}

export class TransferWalletUseCase extends WalletUseCase<TransferResponseEntity, TransferRequestEntity> {
  /**
   * Async, so that an early refusal is wrapped in a promise just as the repository's answer is.
   */
  async call(request: TransferRequestEntity) {
    const { code, email, phone, amount } = request;
    // One way to name the receiver is enough: a request with only a phone passes, one where all
    // three are undefined stops here.
    if ([code, email, phone].every((way) => way === undefined)) {
      return invalid('Please provide code, email, or phone');
    }
    // Written as a negation so that NaN is refused too: `NaN > 0` is false, but so is `NaN <= 0`.
    if (!(amount > 0)) return invalid('Amount must be greater than zero');
    return this.repository.transferWallet(request);
  }
}

export class VerifyReceiverUseCase extends WalletUseCase<ReceiverDataResponseEntity, string> {
  call = (identifier: string) => this.repository.verifyReceiver(identifier);
}

export class ChargeByCardUseCase extends WalletUseCase<CardChargingResponseEntity, CardChargingRequestEntity> {
  async call(request: CardChargingRequestEntity) {
    return request.cardNumber === '' ? invalid('Card number is required') : this.repository.chargeByCard(request);
  }
}

export class VerifyOtpUseCase extends WalletUseCase<OtpVerificationResponseEntity, OtpVerificationRequestEntity> {
  async call(request: OtpVerificationRequestEntity) {
    if (request.otp === '') return invalid('OTP is required');
    // '12345' has a length of 5 and stops here. The empty text was taken above, so it gets its own
    // message.
    if (request.otp.length !== 6) return invalid('OTP must be 6 digits');
    return this.repository.verifyOtp(request);
  }
}

export class ResendOtpUseCase extends WalletUseCase<OtpResendResponseEntity, NoParams> {
  call = () => this.repository.resendOtp();
}
