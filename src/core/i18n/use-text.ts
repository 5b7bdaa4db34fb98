import { useCubitState } from '../cubit/use-cubit';
import { locator } from '../di/locator';
import { LanguageCubit } from './language-cubit';
import { translate } from './translate';

/** The look-up of texts by key. The component is drawn again when the language changes. */
export function useText(): typeof translate {
  useCubitState(locator.get(LanguageCubit));
  return translate;
}

export const useLanguage = () => useCubitState(locator.get(LanguageCubit));
