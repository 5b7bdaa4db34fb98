import type { Json } from '../../../core/format/json';

/** Amounts are Jordanian dinars unless `currency` says otherwise. A debt is a negative balance. */
export interface WalletBalanceEntity {
  balance: number;
  amountRegister: number;
  amountPoint: number;
  debitBalance: number;
  currency: string;
  points: number;
  /** What others send money to. Empty when the captain has none. */
  walletCode: string;
}

/** One movement of the wallet, or the record that comes with a finished transfer. */
export interface TransferEntity {
  id: number;
  code: string;
  bookingId?: number;
  notes?: string;
  email?: string;
  phone?: string;
  amount: number;
  currency?: string;
  method?: string;
  status: string;
  transactionId?: string;
  createdAt: Date;
  booking?: Json;
  transactionData?: Json;
  captainAmountDiscount: number;
  captainAmountPromotion: number;
}

/** A transfer between two captains. */
export interface WalletTransferEntity {
  id: number;
  senderId: number;
  senderName: string;
  senderPhone?: string;
  receiverId: number;
  receiverName: string;
  receiverPhone?: string;
  amount: number;
  currency: string;
  transferredAt: Date;
}

export interface WalletTransferListResponseEntity {
  status: boolean;
  message: string;
  transfers: readonly WalletTransferEntity[];
}

/** The captain that a transfer would go to. */
export interface ReceiverDataEntity {
  id: number;
  name: string;
  email?: string;
  phone?: string;
  personalPhoto?: string;
}

export interface ReceiverDataResponseEntity {
  success: boolean;
  message: string;
  data?: ReceiverDataEntity;
}

/** The receiver is named by one of the three. */
export interface TransferRequestEntity {
  code?: string;
  email?: string;
  phone?: string;
  amount: number;
}

export interface TransferResponseEntity {
  status: boolean;
  message: string;
  data?: TransferEntity;
}

export interface CardChargingRequestEntity {
  cardNumber: string;
}

export interface CardChargingResponseEntity {
  success: boolean;
  message: string;
  requiresOtp: boolean;
}

export interface OtpVerificationRequestEntity {
  otp: string;
}

export interface OtpVerificationResponseEntity {
  success: boolean;
  message: string;
  newBalance?: number;
}

export interface OtpResendResponseEntity {
  success: boolean;
  message: string;
}
