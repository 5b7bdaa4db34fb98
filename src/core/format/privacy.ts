/*
 * Other people's data as the captain sees it: enough to recognise someone, too little to find him.
 * Lengths count characters; a blank text counts as none.
 */
const trimmed = (text: string | undefined): string => text?.trim() ?? '';

const leftToRight = (text: string): string => `\u200e${text}\u200e`;
const rightToLeft = (text: string): string => `\u200f${text}\u200f`;
const ARABIC = /[\u0600-\u06ff]/;

const digitsOnly = (phone: string): string => phone.replace(/[\s().-]/g, '');

/** The two sides of an e-mail address, or nothing when the text is none. */
function splitEmail(email: string): [local: string, host: string] | undefined {
  const [local, host, ...rest] = email.split('@');
  return local === undefined || host === undefined || rest.length > 0 ? undefined : [local, host];
}

/** What the members of a captains' team see of one another. */
export const CaptainPrivacyHelper = {
  maskName(name: string): string {
    const [first] = trimmed(name).split(/\s+/);
    if (!first) return 'كابتن';
    const masked = `${first.slice(0, 2)}***`;
    return ARABIC.test(masked) ? rightToLeft(masked) : leftToRight(masked);
  },

  maskPhone(phone?: string): string {
    const number = digitsOnly(trimmed(phone));
    if (number === '') return '';
    if (number.length > 6) return `******${number.slice(-3)}`;
    // At least three digits stay hidden.
    return `***${number.slice(Math.max(3, number.length - 2))}`;
  },

  maskEmail(email?: string): string {
    const text = trimmed(email);
    if (text === '') return '';
    const parts = splitEmail(text);
    if (!parts) return '***@***.com';
    const [local, host] = parts;
    return `${local.slice(0, local.length > 2 ? 2 : 1)}***@${host}`;
  },

  maskAddress(address?: string): string {
    const text = trimmed(address);
    if (text === '') return '';
    return text.length < 3 ? '***' : `${text.slice(0, 1)}***`;
  },

  maskVehicleModel(brand?: string, model?: string): string {
    const maker = trimmed(brand);
    if (maker === '') return trimmed(model) === '' ? 'مركبة' : '***';
    return trimmed(model) === '' ? maker : `${maker} - ***`;
  },

  maskYear(year?: string): string {
    const text = trimmed(year);
    if (text === '') return '';
    return leftToRight(text.length < 4 ? '**' : `${text.slice(0, 2)}**`);
  },

  maskPlateNumber(plate?: string): string {
    const text = trimmed(plate);
    if (text === '') return '';
    return text.length < 4 ? '***' : leftToRight(`***${text.slice(-2)}`);
  },

  maskVehicleCode(code?: string): string {
    const text = trimmed(code);
    return text.length < 2 ? '*'.repeat(text.length) : `${text.slice(0, 1)}*`;
  },

  /** Two digits of a four-digit number. Beginners and champions get one that looks alike, always the same for a member. */
  maskRides(count: number, seed?: number): string {
    const made = count <= 0 ? (seed ?? 1) * 79 : (seed ?? count) * 83 + count * 47;
    const value = count >= 1000 && count <= 9999 ? count : (((made % 3500) + 3500) % 3500) + 1200;
    return leftToRight(`${String(value).slice(0, 2)}**`);
  },
};

/** Names that stand for a customer who gave none. */
const PLACEHOLDERS = ['عميل طلب', 'عميل غسيل', 'عميل صيانة', 'عميل ونش', 'عميل #'];

/** What a captain sees of a customer. */
export const PrivacyHelper = {
  /** The middle is hidden, at least three digits of it. */
  maskPhoneNumber(phone?: string): string {
    const number = digitsOnly(trimmed(phone));
    if (number === '') return '-';
    if (number.length <= 4) return '*'.repeat(number.length);
    const shown = Math.min(6, number.length - 5);
    return number.slice(0, shown) + '*'.repeat(number.length - shown - 2) + number.slice(-2);
  },

  maskName(name?: string): string {
    const text = trimmed(name);
    if (text === '' || PLACEHOLDERS.some((prefix) => text.startsWith(prefix))) return text;
    const [first = '', ...rest] = text.split(/\s+/);
    if (rest.length === 0) return `${first.slice(0, 2)}***`;
    return `${first.length > 2 ? `${first.slice(0, 2)}***` : first} ***`;
  },

  maskEmail(email?: string): string {
    const text = trimmed(email);
    if (text === '' || email === 'NONE') return '-';
    const parts = splitEmail(text);
    if (!parts) return text.length < 4 ? '***' : `${text.slice(0, 2)}***`;
    const [local, host] = parts;
    return `${local.length > 2 ? `${local.slice(0, 2)}*****` : '*'.repeat(local.length)}@${host}`;
  },
};
