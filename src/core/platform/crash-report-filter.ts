import { isObject } from '../format/json';

const HIDDEN = '•••';

/** Members that go as a whole: what they hold is secret or personal in any form. */
const SECRET =
  /token|password|secret|otp|verification|authorization|cookie|phone|mobile|e-?mail|query|latitude|longitude/i;
/** Numbers by which the reporting service finds its way, and the browser's name. */
const KEPT = /^(\w+_id|release|user-agent|sdkProcessingMetadata)$/i;

const RULES: readonly [RegExp, string][] = [
  // An address keeps its path only.
  [/(\/[^\s?#"'<>]*)[?#][^\s"'<>]*/g, '$1'],
  [/\bbearer\s+[^\s"',;]+/gi, HIDDEN],
  [/((?:token|password|secret|otp|code|key)["']?\s*[:=]\s*["']?)[^\s"',;&}]+/gi, `$1${HIDDEN}`],
  // Long mixtures of letters and digits are keys of some kind.
  [/(?<!\w)(?=\w*\d)(?=\w*[a-z])\w{24,}/gi, HIDDEN],
  [/[\w.+-]+@[\w-]+\.[\w.-]+/g, HIDDEN],
  // Seven digits or more, also Arabic ones and with blanks or hyphens between them, may be a phone number.
  [/\+?\p{Nd}(?:[\s().-]{0,2}\p{Nd}){6,}/gu, HIDDEN],
];

/** A text of a report without phone numbers, e-mail addresses, keys, the given secrets and what addresses carry. */
export function cleanText(text: string, secrets: readonly string[] = []): string {
  const known = secrets.reduce((rest, secret) => (secret ? rest.replaceAll(secret, HIDDEN) : rest), text);
  return RULES.reduce((rest, [pattern, instead]) => rest.replace(pattern, instead), known);
}

/** Cleans every text of a report where it stands: messages, breadcrumbs, addresses, whatever was attached. */
export function cleanReport(report: unknown, secrets: readonly string[] = []): void {
  if (!isObject(report) && !Array.isArray(report)) return;
  const members: Record<string, unknown> | unknown[] = report;
  for (const [key, value] of Object.entries(members)) {
    if (KEPT.test(key)) continue;
    if (SECRET.test(key)) Reflect.deleteProperty(members, key);
    else if (typeof value === 'string') Reflect.set(members, key, cleanText(value, secrets));
    else cleanReport(value, secrets);
  }
}

interface Exceptions {
  exception?: { values?: readonly { type?: string; value?: string }[] };
}

/** A phone that has lost its graphics memory says so again and again; the app can do nothing about it. */
export function isNoise({ exception }: Exceptions): boolean {
  const text = (exception?.values ?? [])
    .map(({ value = '', type = '' }) => `${value} ${type}`)
    .join(' ')
    .toLowerCase();
  return (
    text.includes('gl context is unusable') ||
    (text.includes('policy_maps_core_dynamite') && text.includes('gl context'))
  );
}
