/** Slower than this, in metres a second, is standing. */
const STANDING = 0.55;
/** Between fixes further apart nobody knows whether the car stood, so that time is never charged. */
const LONGEST_GAP = 10_000;
const MINUTE = 60_000;

/** Counts the full minutes that the car stands still on end, from one position fix to the next. */
export class StandingMeter {
  private lastStandingAt?: number;
  private stood = 0;

  /** Gives the full minutes that this fix completes: mostly 0. */
  add(speed: number, at: number): number {
    if (speed >= STANDING) {
      this.lastStandingAt = undefined;
      this.stood = 0;
      return 0;
    }
    const gap = this.lastStandingAt === undefined ? 0 : at - this.lastStandingAt;
    this.lastStandingAt = at;
    if (gap < 0 || gap > LONGEST_GAP) {
      this.stood = 0;
      return 0;
    }
    this.stood += gap;
    const minutes = Math.floor(this.stood / MINUTE);
    this.stood -= minutes * MINUTE;
    return minutes;
  }
}
