/** A whole number written in decimal, with blanks around it at most; nothing for any other text. */
export function parseInteger(text: string): number | undefined {
  const trimmed = text.trim();
  if (!/^[+-]?\d+$/.test(trimmed)) return undefined;
  const value = Number(trimmed);
  return Number.isSafeInteger(value) ? value : undefined;
}

/** A decimal text such as "-12.5" or "1e3"; nothing for an empty text, "0x10" or "12 JOD". */
export function parseDecimal(text: string): number | undefined {
  const trimmed = text.trim();
  return /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i.test(trimmed) ? Number(trimmed) : undefined;
}

/** The whole number that a value's text form spells. */
export function integerOf(value: unknown): number | undefined {
  if (typeof value === 'number') return Number.isSafeInteger(value) ? value : undefined;
  return typeof value === 'string' ? parseInteger(value) : undefined;
}

/** The same for a value that may have decimals: a number loses them, a text with decimals spells nothing. */
export function wholeOf(value: unknown): number | undefined {
  return integerOf(typeof value === 'number' ? Math.trunc(value) : value);
}

/** The number that a value is or spells. */
export function decimalOf(value: unknown): number | undefined {
  if (typeof value === 'number') return Number.isFinite(value) ? value : undefined;
  return typeof value === 'string' ? parseDecimal(value) : undefined;
}

/**
 * The text of a field that holds a real number: 32 is "32.0". JavaScript drops the decimals of an integral number,
 * but requests, links and stored texts have them.
 */
export function realText(value: number): string {
  return Number.isInteger(value) && Math.abs(value) < 1e21 ? `${value}.0` : String(value);
}
