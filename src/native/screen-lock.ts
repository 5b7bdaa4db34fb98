/**
 * Keeps the screen on as long as anything needs it: a dark phone sends no position.
 * The browser lets go whenever the page is hidden, so coming back asks again.
 */
class ScreenLock {
  private readonly reasons = new Set<string>();
  private lock?: WakeLockSentinel;
  private turn = Promise.resolve();

  set(reason: string, needed: boolean): void {
    if (this.reasons.size === 0) document.addEventListener('visibilitychange', this.adjust);
    if (needed) this.reasons.add(reason);
    else this.reasons.delete(reason);
    if (this.reasons.size === 0) document.removeEventListener('visibilitychange', this.adjust);
    this.adjust();
  }

  private readonly adjust = (): void => {
    this.turn = this.turn.then(async () => {
      const needed = this.reasons.size > 0 && document.visibilityState === 'visible';
      if (needed && (!this.lock || this.lock.released)) {
        // Refused when the battery is low; the next return to the app asks again.
        this.lock = await navigator.wakeLock?.request('screen').catch(() => undefined);
      } else if (!needed) {
        await this.lock?.release();
        this.lock = undefined;
      }
    });
  };
}

export const screenLock = new ScreenLock();
