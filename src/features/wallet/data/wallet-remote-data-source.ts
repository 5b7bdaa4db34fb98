/*
 * Sends the wallet's requests and passes each raw reply to its reader. Nothing is caught here, so
 * network errors and malformed replies reach the repository as exceptions. Balance and history
 * both come from the profile, but each fetches it anew.
 */
import { isObject, Reader } from '../../../core/format/json';
import type { NetworkService } from '../../../core/network/network-client';
import type {
  CardChargingRequestEntity,
  OtpVerificationRequestEntity,
  TransferEntity,
  TransferRequestEntity,
} from '../domain/wallet-entities';
import { readTransfer } from './transfer-model';
import {
  readCardCharging,
  readOtpVerification,
  readOutcome,
  readReceiver,
  readTransferResponse,
  readWalletBalance,
  readWalletTransferList,
  writeTransferRequest,
} from './wallet-models';

export class WalletRemoteDataSource {
  constructor(private readonly network: NetworkService) {}

  getWalletBalance = async () => readWalletBalance(await this.network.get('/get-profile'));

  /** The movements come inside the profile too; their currency is the wallet's. */
  async getTransferHistory(): Promise<readonly TransferEntity[]> {
    const reply = Reader.of(await this.network.get('/get-profile'), 'reply');
    // A profile without data or wallet leads to an empty history and not to an error, since a
    // captain may have no wallet yet.
    const wallet = reply.objectOrNone('data')?.objectOrNone('wallet')?.source ?? {};
    const movements = Array.isArray(wallet.wallet_transactions) ? wallet.wallet_transactions : [];
    // The wallet's fields are spread last and replace fields of the same name in the movement. The
    // newest entry comes first; one without a readable time was given the current time and
    // therefore lands near the top.
    return movements
      .filter(isObject)
      .map((movement) =>
        readTransfer({
          ...movement,
          currency: wallet.currency,
          wallet_code: wallet.wallet_code,
          wallet_amount: wallet.amount,
        }),
      )
      .sort((a, b) => b.createdAt.getTime() - a.createdAt.getTime());
  }

  getWalletTransfers = async () => readWalletTransferList(await this.network.get('/transfer-wallet'));

  /**
   * The request is rewritten first, because the endpoint takes the receiver as a single `code`,
   * whether it was given by code, email or phone.
   */
  transferWallet = async (request: TransferRequestEntity) =>
    readTransferResponse(await this.network.post('/transfer-wallet', writeTransferRequest(request)));

  /**
   * The identifier is sent under `phone` as it is, without trimming or checking.
   */
  verifyReceiver = async (identifier: string) =>
    readReceiver(await this.network.get('/getDataByPhone', { queryParameters: { phone: identifier } }));

  chargeByCard = async ({ cardNumber }: CardChargingRequestEntity) =>
    readCardCharging(await this.network.post('/card-charging', { card_number: cardNumber }));

  verifyOtp = async ({ otp }: OtpVerificationRequestEntity) =>
    readOtpVerification(await this.network.post('/verify-otp', { otp }));

  resendOtp = async () => readOutcome(await this.network.post('/reset-otp'));
}
