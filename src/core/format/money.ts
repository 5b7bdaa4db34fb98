import type { Language } from '../i18n/language-cubit';

/** An amount with two decimals and the language's own signs, without a currency: 1,234.50. */
export function formatBalance(amount: number, language: Language): string {
  const digits = { minimumFractionDigits: 2, maximumFractionDigits: 2 };
  return new Intl.NumberFormat(language, digits).format(Number(amount.toFixed(2))).trim();
}

/** How a captain writes the currency. */
export function displayCurrencyLabel(currency: string, language: Language): string {
  if (currency.toUpperCase() !== 'JOD') return currency;
  return language === 'ar' ? 'د.ا' : 'JOD';
}
