import type { Tariff } from './tariff';

/** The opening fare covers this many kilometres. */
const INCLUDED_KM = 2;
/** What is asked for a ride whose fare and estimate are both unknown. */
const LEAST_AMOUNT = 0.5;
/** Below this, a difference from the estimate is rounding. */
const SAME = 0.01;

/** Two decimals as the backend and the receipts have them: formatted, then read back. */
export const rounded = (amount: number, decimals = 2): number => Number(amount.toFixed(decimals));

export interface Ridden {
  kilometres: number;
  /** Waiting for the client and standing still, in dinars. */
  fees: number;
}

export function rawTripPrice(tariff: Tariff, { kilometres, fees }: Ridden): number {
  return tariff.baseFare + Math.max(0, kilometres - INCLUDED_KM) * tariff.pricePerKm + fees;
}

/** The amount that is sent for a ride: never nothing, since the estimate stands in for an unknown fare. */
export function amountToSend(fare: number, estimate: number): number {
  return fare > 0 ? fare : estimate > 0 ? estimate : LEAST_AMOUNT;
}

export interface PaymentSummary {
  discount: number;
  /** What the platform pays the captain back, into his wallet. */
  walletAddition: number;
  net: number;
  /** Above 0 when the ride cost more than was estimated; nothing when both are the same. */
  difference?: number;
  /** What the client hands over. */
  toCollect: number;
}

export function paymentSummary(total: number, tariff: Tariff, estimate: number): PaymentSummary {
  const byPercentage = tariff.discountPercentage > 0 ? (total * tariff.discountPercentage) / 100 : 0;
  const discount = rounded(byPercentage > 0 ? byPercentage : Math.max(0, tariff.discountAmount));
  const net = rounded(Math.max(0, total - discount));
  const difference = net - estimate;
  return {
    discount,
    net,
    walletAddition: rounded(discount + tariff.deductionPoint + tariff.deductionRegister),
    difference: Math.abs(difference) > SAME ? difference : undefined,
    toCollect: Math.max(0, net - tariff.deductionRegister - tariff.deductionPoint),
  };
}
