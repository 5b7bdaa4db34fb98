/*
 * Turns a field's text into the message of the first rule it breaks, or undefined when it keeps
 * them all. Most validators hand an ordered list of conditions to one helper, which translates the
 * key of the first that holds. The login field first decides what kind of identifier was typed and
 * then applies that kind's pattern alone. A second, smaller family builds English sentences
 * directly and needs no translation. Nothing is remembered between calls.
 */
import { type TextKey, translate } from '../i18n/translate';

/*
 * The rules of the forms. A validator takes the field's text and gives the message to show under it, or nothing.
 * Case-sensitive, without the Unicode mode: the e-mail pattern is invalid in it.
 */
export const AppRegex = {
  password: /^.{6,}$/,
  username: /^@?[a-zA-Z0-9._]{3,30}$/,
  phone: /^9627[0-9]{8}$/,
  // biome-ignore lint/complexity/noUselessEscapeInRegex: "\w-\." is a range without it
  email: /^[\w-\.]+@([\w-]+\.)+[\w-]{2,4}$/,
  name: /^[\u0600-\u06FFa-zA-Z\s]{3,30}$/,
} as const;

/**
 * Local and international forms are taken, without blanks inside. The last alternative looks only
 * at 9627, so 962701234567 passes although 0701234567 doesn't.
 */
const LOCAL_MOBILE = /^((\+?962|00962|0)?7[789][0-9]{7}|7[789][0-9]{7}|9627[0-9]{8})$/;
const PLATE = /^[A-Za-z0-9-]+$/;
const MOST_PASSENGERS = 45;

export type Validator = (text: string) => string | undefined;

/** The message of the first rule that is broken. */
const check = (...rules: [broken: boolean, key: TextKey][]): string | undefined => {
  // The order of the rules decides the message. The conditions were all computed before this call,
  // so each must cope with an empty text, even when an earlier rule already covers it.
  const broken = rules.find(([isBroken]) => isBroken);
  return broken && translate(broken[1]);
};

/**
 * Expects trimmed, non-empty text. The kind is settled before any pattern is tried, so a mistyped
 * number is reported as a bad phone and not as a bad user name.
 */
function identifierMistake(value: string): TextKey | undefined {
  const inner = value.slice(1);
  const isEmail = value.includes('@') && (!value.startsWith('@') || inner.includes('@') || value.includes('.'));
  if (isEmail) return AppRegex.email.test(value) ? undefined : 'validation.invalid_email';
  const digits = value.replace(/[^0-9]/g, '');
  // Digits alone, or a leading plus with some digit after it, mean a phone. "+962 79 123 4567"
  // therefore counts as one and fails on its blanks, while "+abc" goes on to the user name rule.
  const isMobile = digits !== '' && (digits === value || value.startsWith('+'));
  if (isMobile) return LOCAL_MOBILE.test(value) ? undefined : 'validation.invalid_phone';
  return AppRegex.username.test(value) ? undefined : 'validation.invalid_username';
}

export const AppFormValidator = {
  /** An e-mail address, a Jordanian mobile number or a user name. */
  validateEmailOrPhone(text: string): string | undefined {
    const value = text.trim();
    const mistake = value === '' ? 'validation.email_or_phone_required' : identifierMistake(value);
    return mistake && translate(mistake);
  },

  // Blanks count as characters here; trimming would change the password that was typed.
  validatePassword: (text: string) =>
    check(
      [text === '', 'validation.password_required'],
      [!AppRegex.password.test(text), 'validation.password_min_length'],
    ),

  validateConfirmPassword: (text: string, password: string) =>
    check(
      [text === '', 'validation.confirm_password_required'],
      [text !== password, 'validation.passwords_do_not_match'],
    ),

  validateEmail: (text: string) =>
    check(
      [text.trim() === '', 'validation.email_required'],
      [!AppRegex.email.test(text.trim()), 'validation.invalid_email'],
    ),

  validateAddress: (text: string) =>
    check(
      [text.trim() === '', 'validation.address_required'],
      [text.trim().length < 5, 'validation.address_min_length'],
    ),

  validateGender: (value: string | undefined) => check([!value, 'validation.select_gender']),

  validatePassengersNumber(text: string): string | undefined {
    // Anything but plain digits 0 to 9 becomes 0, so "2.5" and "-1" break the rule for less than
    // one.
    const count = /^\d+$/.test(text.trim()) ? Number(text) : 0;
    return check(
      [text.trim() === '', 'validation.passengers_required'],
      [count < 1, 'validation.invalid_passengers'],
      [count > MOST_PASSENGERS, 'validation.passengers_range'],
    );
  },

  // A hyphen may stand in the plate, a blank inside it may not: "20-48213" passes, "20 48213"
  // doesn't.
  validatePlateNumber: (text: string) =>
    check([text.trim() === '', 'plate_required'], [!PLATE.test(text.trim()), 'plate_number_alphanumeric']),

  validateVehicleCode: (text: string) => check([text.trim() === '', 'validation.vehicle_code_required']),

  /** Four names at least; together, as typed, 3 to 30 characters. */
  validateCaptainName: (text: string) =>
    check(
      [text.trim() === '', 'validation.name_required'],
      [text.trim().split(/\s+/).length < 4, 'validation.name_four_parts'],
      [!AppRegex.name.test(text.trim()), 'validation.invalid_name'],
    ),

  validateRequired: (text: string, field: string) =>
    text.trim() === '' ? translate('validation.field_required', { field }) : undefined,

  // Only the form 9627 with eight more digits is taken, so 0791234567, which the login field
  // accepts, is refused here.
  validatePhone: (text: string) =>
    check(
      [text.trim() === '', 'validation.phone_required'],
      [!AppRegex.phone.test(text.trim()), 'validation.invalid_phone'],
    ),

  validateWhatsapp: (text: string) =>
    check(
      [text.trim() === '', 'validation.whatsapp_required'],
      [!AppRegex.phone.test(text.trim()), 'validation.invalid_whatsapp'],
    ),
};

/** Fixed English messages around a field name that the caller has translated. */
export const AppValidators = {
  required: (text: string, field = 'This field') => (text.trim() === '' ? `${field} is required` : undefined),

  // A blank text is reported as missing rather than as too short.
  minLength(text: string, minimum: number, field: string): string | undefined {
    if (text.trim() === '') return `${field} is required`;
    return text.trim().length < minimum ? `${field} must be at least ${minimum} characters` : undefined;
  },
};
