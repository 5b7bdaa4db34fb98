import arabicFile from '../../../assets/translation/ar.json?url';
import englishFile from '../../../assets/translation/en.json?url';
import { Cubit } from '../cubit/cubit';
import type { AppPreferences } from '../storage/app-preferences';
import { setTexts } from './translate';

export type Language = 'ar' | 'en';

const FILES: Record<Language, string> = { ar: arabicFile, en: englishFile };

const languageOf = (code: string): Language | undefined =>
  code.startsWith('ar') ? 'ar' : code.startsWith('en') ? 'en' : undefined;

/** The language of the texts and the direction of the page. One language is loaded at a time. */
export class LanguageCubit extends Cubit<Language> {
  constructor(private readonly preferences: AppPreferences) {
    super('en');
  }

  /** The captain's own choice, else the phone's language, else English. */
  async start(): Promise<void> {
    const chosen = this.preferences.getString('language_code') ?? navigator.language;
    await this.change(languageOf(chosen.toLowerCase()) ?? 'en');
  }

  async change(language: Language): Promise<void> {
    const reply = await fetch(FILES[language]);
    setTexts(await reply.json());
    document.documentElement.lang = language;
    document.documentElement.dir = language === 'ar' ? 'rtl' : 'ltr';
    this.emit(language);
    await this.preferences.setLanguageCode(language);
  }
}
