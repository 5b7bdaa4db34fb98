import arabicFile from '../../../assets/translation/ar.json?url';
import englishFile from '../../../assets/translation/en.json?url';
import { Cubit } from '../cubit/cubit';
import type { AppPreferences } from '../storage/app-preferences';
import { setTexts, type Texts } from './translate';

export type Language = 'ar' | 'en';

const FILES: Record<Language, string> = { ar: arabicFile, en: englishFile };

const languageOf = (code: string): Language | undefined =>
  code.startsWith('ar') ? 'ar' : code.startsWith('en') ? 'en' : undefined;

const load = async (language: Language): Promise<Texts> => (await fetch(FILES[language])).json();
const pause = () => new Promise<undefined>((resolve) => setTimeout(resolve, 1000));

/** The language of the texts and the direction of the page. One language is loaded at a time. */
export class LanguageCubit extends Cubit<Language> {
  constructor(private readonly preferences: AppPreferences) {
    super('en');
  }

  /** The captain's own choice, else the phone's language, else English. */
  async start(): Promise<void> {
    const chosen = this.preferences.getString('language_code') ?? navigator.language;
    const language = languageOf(chosen.toLowerCase()) ?? 'en';
    let texts: Texts | undefined;
    while (!texts) texts = await load(language).catch(pause); // no page says anything without them
    await this.use(language, texts);
  }

  async change(language: Language): Promise<void> {
    await this.use(language, await load(language));
  }

  private async use(language: Language, texts: Texts): Promise<void> {
    setTexts(texts);
    document.documentElement.lang = language;
    document.documentElement.dir = language === 'ar' ? 'rtl' : 'ltr';
    this.emit(language);
    // The first page waits for this, so a start in the same language writes nothing.
    if (this.preferences.getString('language_code') !== language) await this.preferences.setLanguageCode(language);
  }
}
