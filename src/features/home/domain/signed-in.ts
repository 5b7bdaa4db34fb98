import type { Session } from '../../../core/session/session';
import type { AppPreferences } from '../../../core/storage/app-preferences';

/** Whether the captain is still here. Calls that were under way when his session ended fail, and that is no news. */
export const isSignedIn = (session: Session, preferences: AppPreferences): boolean =>
  !session.isEnding && preferences.isLoggedInUser();
