import { digitsOf } from '../../../core/format/digits';

export type IdentifierInputType = 'phone' | 'email' | 'username';

/** What the captain seems to be typing; the field changes with it. */
export function detectInputType(typed: string): IdentifierInputType {
  const text = typed.trim();
  if (text === '') return 'phone';
  if (text.includes('@')) {
    const isName = text.startsWith('@') && !text.slice(1).includes('@') && !text.includes('.');
    return isName ? 'username' : 'email';
  }
  const digits = digitsOf(text);
  return digits !== '' && (digits === text || text === `+${digits}`) ? 'phone' : 'username';
}

/** The identifier as the backend knows it: phones with 962 in front, e-mails in lower case, names without "@". */
export function normalizeIdentifier(typed: string): string {
  const text = typed.trim().replace(/^@/, '').trim();
  if (text.includes('@')) return text.toLowerCase();
  const digits = digitsOf(text);
  const isPhone = digits !== '' && (digits === text || text.startsWith('+'));
  if (!isPhone) return text;
  if (text.startsWith('+962')) return text.slice(1);
  if (text.startsWith('00962')) return text.slice(2);
  if (text.startsWith('962')) return text;
  if (text.startsWith('07')) return `962${text.slice(1)}`;
  if (text.startsWith('7') && digits.length === 9) return `962${text}`;
  return digits;
}
