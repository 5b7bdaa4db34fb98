import { firstOf, isObject, type Json, objectOf, textOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import { rounded } from './fare';
import { discountAmountIn, discountPercentageIn, promoCodeIn } from './tariff';
import type { Trip } from './trip';

/** What the captain collects, and how it comes about. Amounts in dinars. */
export interface Receipt {
  pickup: string;
  destination: string;
  /** Before anything is taken off. */
  price: number;
  /** 0 when the discount is not a percentage. */
  discountPercentage: number;
  discount: number;
  walletDeduction: number;
  registerDeduction: number;
  pointDeduction: number;
  toCollect: number;
  /** What the platform pays the captain back. */
  walletAdditions: number;
  commission: number;
  netProfit: number;
  /** As the backend writes it; empty when it says nothing. */
  paymentMethod: string;
  promoCode: string;
  preferences: readonly unknown[];
}

/** The platform's share where the booking names none, in percent. */
const USUAL_COMMISSION = 11;

const WALLET = ['wallet_deduction', 'wallet_amount', 'wallet_balance_deduction', 'client_wallet_deduction'];
const PREFERENCES = ['favorite', 'favorites', 'trip_preferences', 'preferences'];

/**
 * The price and what is taken off it. A new amount below the one that was sent has the discount taken off already;
 * otherwise it is taken off here, once, and only what the reply itself calls a discount.
 */
function priceAndDiscount(reply: Json, sent: number) {
  const amount = decimalOf(reply.amount) ?? 0;
  const newAmount = decimalOf(reply.new_amount) ?? 0;
  const named = discountPercentageIn([reply]) || (decimalOf(reply.trip_discount) ?? 0);
  if (newAmount > 0 && newAmount < sent) {
    return { price: sent, discountPercentage: named, discount: rounded(sent - newAmount) };
  }
  const price = newAmount > 0 ? newAmount : amount || sent;
  const discount = named > 0 ? (price * named) / 100 : discountAmountIn([reply]);
  return { price, discountPercentage: named, discount: rounded(Math.min(discount, price)) };
}

function commissionPercentage(reply: Json): number {
  const model = objectOf(objectOf(reply.captain)?.car_model) ?? {};
  const key = ['total', 'tax_plus_commission'].find((name) => name in model);
  return key ? (decimalOf(model[key]) ?? 0) : USUAL_COMMISSION;
}

/** The receipt of a ride that has ended. Without a reply, as after a restart without network, the phone's own figures. */
export function receiptOf({ order, finalAmount = 0 }: Trip, reply: Json = {}): Receipt {
  const { price, discountPercentage, discount } = priceAndDiscount(reply, finalAmount);
  const amount = (...keys: string[]) => Math.max(0, decimalOf(firstOf(reply, keys)) ?? 0);
  const registerDeduction = amount('deduction_register');
  const pointDeduction = amount('deduction_point');
  const walletDeduction = amount(...WALLET);
  const commission = rounded((price * commissionPercentage(reply)) / 100, 3);
  const preferences = PREFERENCES.map((key) => reply[key]).find(Array.isArray);
  return {
    pickup: textOf(reply.from) || order.pickupAddress,
    destination: textOf(reply.to) || order.destinationAddress,
    price,
    discountPercentage,
    discount,
    walletDeduction,
    registerDeduction,
    pointDeduction,
    toCollect: rounded(Math.max(0, price - discount - registerDeduction - pointDeduction)),
    walletAdditions: rounded(discount + walletDeduction + pointDeduction + registerDeduction),
    commission,
    netProfit: price - commission,
    paymentMethod: textOf(reply.payment_method) || order.paymentMethod,
    promoCode: promoCodeIn([reply]),
    preferences:
      preferences ?? (isObject(reply.client) && Array.isArray(reply.client.favorites) ? reply.client.favorites : []),
  };
}
