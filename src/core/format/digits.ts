/** Arabic keyboards write ٠ to ٩; numbers are kept and sent with 0 to 9. */
export const latinDigits = (text: string): string =>
  text.replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) & 0xf));

/** The digits alone, whatever was typed or pasted between them. */
export const digitsOf = (text: string): string => latinDigits(text).replace(/\D/g, '');
