import { onLifecycleChange } from './app-lifecycle';

/** The two clocks of a phone drift apart by less than this between two looks, in milliseconds. */
const DRIFT = 2000;

/**
 * The time by which waiting and driving are measured: the phone's, but when the clock is set while the app is open, it
 * goes on as before. A hidden app may have slept, and then the time that only the clock has counted is real.
 */
export class SteadyClock {
  /** How far this clock is ahead of the phone's. */
  private lead = 0;
  private wall = Date.now();
  private running = performance.now();
  private mayHaveSlept = false;

  /** Called once there is a page that can be hidden. */
  start(): void {
    onLifecycleChange(() => {
      this.look();
      this.mayHaveSlept = document.hidden;
    });
  }

  now(): number {
    this.look();
    return Math.round(this.wall + this.lead);
  }

  private look(): void {
    const [wall, running] = [Date.now(), performance.now()];
    const ahead = wall - this.wall - (running - this.running);
    [this.wall, this.running] = [wall, running];
    const isSleep = ahead > 0 && this.mayHaveSlept;
    if (Math.abs(ahead) > DRIFT && !isSleep) this.lead -= ahead;
  }

  /** What outlives the app is kept by the phone's clock, as it stands. */
  toPhone(moment: number): number {
    return moment - this.lead;
  }

  fromPhone(moment: number): number {
    return moment + this.lead;
  }
}

export const steadyClock = new SteadyClock();
if (typeof document !== 'undefined') steadyClock.start();
