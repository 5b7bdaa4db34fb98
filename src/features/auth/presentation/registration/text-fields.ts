import { digitsOf, latinDigits } from '../../../../core/format/digits';
import type { RegistrationTexts } from './registration-texts';

/** What the sections of the form are given: the texts, and the way to change one. */
export interface SectionProps {
  texts: RegistrationTexts;
  onText: (change: Partial<RegistrationTexts>) => void;
}

const PHONE_LENGTH = 10;
const PLATE_LENGTH = 8;

/** A pasted number may bring its country code, for which the field has no room. */
export function typedPhone(text: string): string {
  const digits = digitsOf(text);
  return (digits.length > PHONE_LENGTH ? digits.replace(/^(00)?962/, '') : digits).slice(0, PHONE_LENGTH);
}

export const typedPlate = (text: string): string =>
  latinDigits(text)
    .replace(/[^A-Za-z0-9]/g, '')
    .slice(0, PLATE_LENGTH);

export const typedPassengers = (text: string): string => digitsOf(text).slice(0, 2);
