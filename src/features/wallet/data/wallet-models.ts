/*
 * Translates the replies of the wallet endpoints into domain entities, and a transfer request into
 * the form that is sent. The readers keep no state; each takes the raw reply and checks its shape
 * itself. They differ in strictness: those that start with `Reader.of` throw when the reply is not
 * an object, while the transfer list and the transfer response answer with a result of their own.
 * `readOutcome` is the common base of the card and OTP replies.
 */
import { FormatError, firstOf, isObject, type Json, objectOf, Reader, textOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import { writtenTimeOf } from '../../../core/format/written-time';
import type {
  CardChargingResponseEntity,
  OtpResendResponseEntity,
  OtpVerificationResponseEntity,
  ReceiverDataResponseEntity,
  TransferRequestEntity,
  TransferResponseEntity,
  WalletBalanceEntity,
  WalletTransferEntity,
  WalletTransferListResponseEntity,
} from '../domain/wallet-entities';
import { readTransfer } from './transfer-model';

/** The balance inside the profile's reply. What is no balance fails: taken for 0, it would wipe out a debt. */
export function readWalletBalance(reply: unknown): WalletBalanceEntity {
  // Both levels must be objects. `{ data: null }` already throws here, before any default could
  // turn it into a balance.
  const data = Reader.of(Reader.of(reply, 'reply').source.data, 'data').source;
  const wallet = objectOf(data.wallet) ?? {};
  // The wallet's own code is preferred to the codes of the profile. Points are cut, not rounded:
  // "12.9" gives 12.
  return {
    balance: readAmount(data, wallet),
    amountRegister: decimalOf(wallet.amount_register) ?? 0,
    amountPoint: decimalOf(wallet.amount_point) ?? 0,
    debitBalance: decimalOf(wallet.debit_balance) ?? 0,
    currency: textOf(wallet.currency) ?? 'JOD',
    points: Math.trunc(decimalOf(data.point_value) ?? 0),
    walletCode: textOf(wallet.wallet_code ?? firstOf(data, ['wallet_code', 'code', 'user_code'])) ?? '',
  };
}

/**
 * Takes the first readable amount, the profile's before the wallet's. With "none" and "3" the
 * result is 3; with "unknown" alone it throws; with neither field it is 0.
 */
function readAmount(data: Json, wallet: Json): number {
  // Null counts as absent, so a wallet whose amounts are all null has the balance 0 and does not
  // fail.
  const stated = [data.wallet_balance, wallet.amount].filter((amount) => amount !== undefined && amount !== null);
  // A new captain has no wallet yet.
  if (stated.length === 0) return 0;
  // Compared with undefined and not tested for truth, so that a readable 0 is accepted and not
  // passed over for the next amount.
  const amount = stated.map(decimalOf).find((value) => value !== undefined);
  if (amount === undefined) throw new FormatError('data.wallet_balance', 'an amount');
  return amount;
}

function readWalletTransfer(source: Json): WalletTransferEntity {
  const transfer = new Reader(source);
  // Empty readers stand in for a missing side, which then gets the id 0 and an empty name.
  const sender = transfer.objectOrNone('sender') ?? new Reader({});
  const receiver = transfer.objectOrNone('receiver') ?? new Reader({});
  return {
    id: transfer.integerOrNone('id') ?? 0,
    senderId: sender.integerOrNone('id') ?? 0,
    senderName: textOf(sender.source.name) ?? '',
    senderPhone: textOf(sender.source.phone),
    receiverId: receiver.integerOrNone('id') ?? 0,
    receiverName: textOf(receiver.source.name) ?? '',
    receiverPhone: textOf(receiver.source.phone),
    amount: decimalOf(source.amount) ?? 0,
    currency: textOf(source.currency) ?? 'JOD',
    transferredAt: writtenTimeOf(source.transferred_at) ?? new Date(),
  };
}

/**
 * Entries that are not objects are dropped. An id that is present but not a whole number throws,
 * and with it the reading of the whole list ends.
 */
const readWalletTransfers = (items: readonly unknown[]) => items.filter(isObject).map(readWalletTransfer);

/** The list comes alone or in an envelope. */
export function readWalletTransferList(reply: unknown): WalletTransferListResponseEntity {
  // A bare list carries no status, so its arrival alone counts as success.
  if (Array.isArray(reply)) {
    return { status: true, message: 'Successfully retrieved transfers', transfers: readWalletTransfers(reply) };
  }
  if (!isObject(reply)) return { status: false, message: 'Unexpected response format', transfers: [] };
  const envelope = new Reader(reply);
  // An envelope without a status counts as failed, yet its transfers are still read. Callers have
  // to look at `status` and not just at the list.
  return {
    status: envelope.booleanOrNone('status') ?? false,
    message: textOf(reply.message) ?? '',
    transfers: readWalletTransfers(envelope.listOrNone('data') ?? []),
  };
}

export function readReceiver(reply: unknown): ReceiverDataResponseEntity {
  const envelope = Reader.of(reply, 'reply');
  const receiver = envelope.objectOrNone('data');
  // Without `success` and `status` the reply counts as successful, unlike in the other readers
  // here. Missing data leaves `data` undefined, but once it is there, its id and name are
  // required.
  return {
    success: envelope.booleanOrNone('success') ?? envelope.booleanOrNone('status') ?? true,
    message: envelope.textOrNone('message') ?? '',
    data: receiver && {
      id: receiver.integer('id'),
      name: receiver.text('name'),
      email: receiver.textOrNone('email'),
      phone: receiver.textOrNone('phone'),
      personalPhoto: receiver.textOrNone('personal_photo'),
    },
  };
}

/** Whatever names the receiver travels as "code". */
export function writeTransferRequest({ code, email, phone, amount }: TransferRequestEntity): Json {
  const receiver = [code, email, phone].map((way) => way?.trim()).find((way) => way);
  return receiver ? { amount, code: receiver } : { amount };
}

export function readTransferResponse(reply: unknown): TransferResponseEntity {
  // A reply that is not an object, such as an empty one, is taken as a completed transfer. An
  // object has to state its success, or the status is false.
  if (!isObject(reply)) return { status: true, message: 'Transfer successful' };
  const envelope = new Reader(reply);
  const transfer = envelope.objectOrNone('data');
  return {
    status: envelope.booleanOrNone('status') ?? envelope.booleanOrNone('success') ?? false,
    message: textOf(reply.message) ?? '',
    data: transfer && readTransfer(transfer.source),
  };
}

/**
 * Adds one flag to the common outcome; when it is missing, no OTP is asked for.
 */
export function readCardCharging(reply: unknown): CardChargingResponseEntity {
  const answer = Reader.of(reply, 'reply');
  return { ...readOutcome(reply), requiresOtp: answer.booleanOrNone('requires_otp') ?? false };
}

export function readOtpVerification(reply: unknown): OtpVerificationResponseEntity {
  // Null and a missing field both become undefined, so that callers can tell "no new balance sent"
  // from a balance of 0.
  const balance = Reader.of(reply, 'reply').source.new_balance ?? undefined;
  return { ...readOutcome(reply), newBalance: balance === undefined ? undefined : (decimalOf(balance) ?? 0) };
}

/**
 * Success must be stated: a reply without the field counts as failed, and a missing message is
 * empty.
 */
export function readOutcome(reply: unknown): OtpResendResponseEntity {
  const answer = Reader.of(reply, 'reply');
  return { success: answer.booleanOrNone('success') ?? false, message: textOf(answer.source.message) ?? '' };
}
