import { textOf } from '../../../core/format/json';
import { decimalOf } from '../../../core/format/numbers';
import type { AppPreferences } from '../../../core/storage/app-preferences';

/** At this balance and below it the captain pays before he goes online again. */
const DEBT_LIMIT = -1;

/** The balance that the wallet last kept on the phone; 0 without one. */
export const storedBalance = (preferences: AppPreferences): number => decimalOf(preferences.getWalletBalance()) ?? 0;

/** The currency of that balance. */
export const storedCurrency = (preferences: AppPreferences): string =>
  textOf(preferences.getWalletData()?.currency) ?? 'JOD';

export const isDebtTooHigh = (preferences: AppPreferences): boolean => storedBalance(preferences) <= DEBT_LIMIT;
