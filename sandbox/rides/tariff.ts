/** What a ride costs, in dinars. The opening price covers the first kilometres. */
export const TARIFF = { start: 1, perKm: 0.35, includedKm: 2, waitingMinute: 0.05 };

/** Tax and commission together, in percent. */
export const COMMISSION = 11;

export const rounded = (amount: number): number => Number(amount.toFixed(2));

export const estimatedFare = (km: number): number =>
  rounded(TARIFF.start + Math.max(0, km - TARIFF.includedKm) * TARIFF.perKm);
