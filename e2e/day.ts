import type { Page } from '@playwright/test';
import { type App, expect, type SandboxControls } from './app';
import { TestRide } from './ride';

const FROM = { point: { latitude: 31.956, longitude: 35.9106 }, address: 'الدوار الثالث' };
/** Five kilometres to the north. */
const TO = { point: { latitude: 32.001, longitude: 35.9106 }, address: 'صويلح' };

/** The client lets the captain wait for two full minutes, and a little more. */
const WAITING = 125;

/** What this ride costs when he waits for so many minutes. */
export const fareFor = (minutes: number): string => (1 + 3.0038 * 0.35 + minutes * 0.05).toFixed(2);

/** A step of the ride that the captain takes. */
export interface Step {
  name: 'accepting' | 'arriving' | 'starting' | 'ending' | 'paying';
  button: string;
  /** Leads here from the step before. */
  reach?(day: Day): Promise<unknown>;
  /** What he sees when the backend has taken it. */
  done: string;
}

export const STEPS: readonly Step[] = [
  { name: 'accepting', button: 'accept', done: 'trip_controls' },
  { name: 'arriving', button: 'i_arrived', reach: ({ ride }) => ride.driveTo(FROM.point), done: 'start_trip' },
  { name: 'starting', button: 'start_trip', reach: (day) => day.pass(WAITING), done: 'end_trip' },
  { name: 'ending', button: 'end_trip', reach: ({ ride }) => ride.driveTo(TO.point), done: 'dialog_trip_completed' },
  { name: 'paying', button: 'confirm_payment_action', reach: (day) => day.closeSummary(), done: 'rate_client' },
];

/** What the browser itself writes about calls that fail; no error of the app. */
const NETWORK = /^(Failed to load resource|WebSocket connection to)/;

function collectErrors(page: Page): string[] {
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(String(error.stack ?? error)));
  page.on('console', (line) => {
    if (line.type() === 'error' && !NETWORK.test(line.text())) errors.push(line.text());
  });
  return errors;
}

/** One ride on a day on which things go wrong. */
export class Day {
  readonly page: Page;

  private constructor(
    readonly app: App,
    readonly sandbox: SandboxControls,
    readonly ride: TestRide,
    private readonly errors: readonly string[],
  ) {
    this.page = app.page;
  }

  static async begin(app: App, sandbox: SandboxControls, beforeRide?: () => Promise<void>): Promise<Day> {
    const errors = collectErrors(app.page);
    await app.withoutMap();
    await app.startSignedIn();
    await beforeRide?.();
    return new Day(app, sandbox, await TestRide.ask(app, sandbox, { from: FROM, destination: TO }), errors);
  }

  /** So many seconds go by; what was due meanwhile happens once. */
  pass = (seconds: number) => this.page.clock.fastForward(seconds * 1000);

  async loseNetwork(seconds: number, meanwhile?: () => Promise<void>): Promise<void> {
    await this.page.context().setOffline(true);
    await meanwhile?.();
    await this.pass(seconds);
    await this.page.context().setOffline(false);
  }

  /** The phone sleeps in the captain's pocket: only its clock goes on. */
  async sleep(seconds: number): Promise<void> {
    await this.show('hidden');
    await this.setClock(seconds);
    await this.show('visible');
  }

  /** The captain returns from another app. */
  comeBack = () => this.sleep(0);

  private show = (state: DocumentVisibilityState) =>
    this.page.evaluate((visibility) => {
      Object.defineProperty(document, 'visibilityState', { value: visibility, configurable: true });
      Object.defineProperty(document, 'hidden', { value: visibility === 'hidden', configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);

  /** Sets the phone's clock ahead, or back. */
  async setClock(seconds: number): Promise<void> {
    const now = await this.page.evaluate(() => Date.now());
    await this.page.clock.setSystemTime(now + seconds * 1000);
  }

  /** From now on the phone has no room for anything new. The result makes room again. */
  async fillStorage(): Promise<() => Promise<void>> {
    const usual = await this.page.evaluateHandle(() => {
      const { put } = IDBObjectStore.prototype;
      IDBObjectStore.prototype.put = () => {
        throw new DOMException('The phone is full', 'QuotaExceededError');
      };
      return put;
    });
    return () =>
      usual.evaluate((put) => {
        IDBObjectStore.prototype.put = put;
      });
  }

  tap = ({ button }: Step) => this.app.button(button).click();

  sees = ({ done }: Step) => this.app.see(done);

  /** After a restart the captain goes on with the receipt. */
  async closeSummary(): Promise<void> {
    const next = this.app.button('action_complete_trip');
    await expect(next.or(this.app.button('confirm_payment_action'))).toBeVisible();
    if (await next.isVisible()) await next.click();
  }

  /** How many steps and payments have reached the backend. */
  callsSeen = async (): Promise<number> => {
    const { steps, payments } = await this.ride.seenByBackend();
    return steps.length + payments.length;
  };

  /** The whole ride was driven, each step was taken once, the client paid the right fare, and no error was swallowed. */
  async expectGoodEnd(fare: string): Promise<void> {
    const ride = await this.ride.seenByBackend();
    const taken = ride.steps.filter(({ refused }) => !refused).map(({ body }) => body.status);
    expect(taken).toEqual(['confirmed', 'driver_arrived', 'start_trip', 'finished']);
    expect({ status: ride.status, fare: ride.fare }).toEqual({ status: 'paid', fare: Number(fare) });
    expect(ride.payments.filter(({ refused }) => !refused)).toHaveLength(1);
    expect(this.errors).toEqual([]);
  }
}
