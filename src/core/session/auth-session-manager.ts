/*
 * Ends the session when a request is refused, clears the overlays, opens the sign-in and shows why
 * in Arabic or English. A latch lets the first refusal through and drops the others until it is
 * released, by a timer or by the start of a new session.
 */
import type { Logger } from '../platform/logger';
import type { AppPreferences } from '../storage/app-preferences';
import type { GlobalOverlayService } from '../widgets/global-overlay-service';
import { showModernSnackBar } from '../widgets/snack-bars';
import type { Session } from './session';

const LATCH = 3000;

const EXPIRED = {
  ar: 'انتهت صلاحية الجلسة، يرجى تسجيل الدخول مرة أخرى.',
  en: 'Your session has expired. Please sign in again.',
};

/** Reacts to a token that the backend refuses: once for a whole burst of such replies. */
export class AuthSessionManager {
  private handling = false;
  private release?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly session: Session,
    private readonly preferences: AppPreferences,
    private readonly overlays: GlobalOverlayService,
    private readonly openSignIn: () => void,
    private readonly logger: Logger,
  ) {
    session.onBegin(() => this.releaseLatch());
  }

  async handleUnauthorized(): Promise<void> {
    if (this.handling) return;
    // Set before the first await, so a second call cannot slip in while the session is ending.
    this.handling = true;
    const language = this.preferences.getLanguageCode().toLowerCase() === 'ar' ? 'ar' : 'en';
    try {
      await this.session.end();
      this.overlays.dismissAccountBannedOverlay();
      this.overlays.dismissMaintenanceOverlay();
      this.overlays.dismissForceUpdateOverlay();
      this.openSignIn();
      showModernSnackBar(EXPIRED[language], 'warning');
    } catch (error) {
      this.logger.error('Error during global 401 session logout: ', error);
    } finally {
      // Runs after a failure too, and counts from the end of the work, not from the first refusal.
      this.release = setTimeout(() => this.releaseLatch(), LATCH);
    }
  }

  /** A new session must be able to end, however soon after the last one. */
  private releaseLatch(): void {
    // Without this, a timer from the last session could open the latch in the middle of the next
    // one's burst.
    clearTimeout(this.release);
    this.handling = false;
  }
}
