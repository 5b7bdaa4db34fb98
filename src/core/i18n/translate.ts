import type english from '../../../assets/translation/en.json';

export type TextKey = keyof typeof english;
export type TextArgs = Readonly<Record<string, string | number>>;
export type Texts = Readonly<Record<string, string>>;

let texts: Texts = {};

/** The texts of the language in use; `LanguageCubit` loads and sets them. */
export function setTexts(loaded: Texts): void {
  texts = loaded;
}

const fill = (text: string, args: TextArgs = {}): string =>
  text.replace(/\{(\w+)\}/g, (place, name: string) => String(args[name] ?? place));

/** The text behind a key in the language in use. A key without one shows itself. */
export const translate = (key: TextKey, args?: TextArgs): string => fill(texts[key] ?? key, args);

/** For messages that may be a key or the backend's own words: those are shown unchanged. */
export const translateMessage = (message: string): string =>
  Object.hasOwn(texts, message) ? (texts[message] ?? message) : message;
