/*
 * Compares the work that one new position costs the app during a trip with what the map library
 * needs to move a marker and the camera. The test first brings the app into a running trip and
 * opens the reference in a second context, each steered by its own `Driver`. Both are then fed the
 * same stretches of the same route in turn, and the medians of their rounds are compared.
 */
import type { CDPSession, Page } from '@playwright/test';
import { expect } from '../e2e/app';
import { routeBetween } from '../sandbox/city/routes';
import { type Fix, fixesAlong } from '../sandbox/phone/car';
import { median } from './median';
import { openReference, protocolOf, test } from './phone';
import { report } from './table';

/** Fixes of one round; the app and its reference take turns. */
const FIXES = 8;
/**
 * Five rounds of eight use the first 40 fixes of the way, so the way must be at least that long.
 */
const ROUNDS = 5;

/** One page with a phone of its own in it, which tells a position every second. */
class Driver {
  private constructor(
    private readonly page: Page,
    private readonly protocol: CDPSession,
  ) {}

  static async of(page: Page): Promise<Driver> {
    const protocol = await protocolOf(page);
    // Not the time that passes but the time in which the page's thread works.
    await protocol.send('Performance.enable', { timeDomain: 'threadTicks' });
    return new Driver(page, protocol);
  }

  /**
   * The protocol takes a missing heading but not `null`, so `null` becomes `undefined` and is left
   * out of the message.
   */
  async moveTo({ heading, ...fix }: Fix): Promise<void> {
    await this.protocol.send('Emulation.setGeolocationOverride', {
      ...fix,
      accuracy: 5,
      heading: heading ?? undefined,
    });
  }

  /** Milliseconds of work for each fix. */
  async drive(way: readonly Fix[]): Promise<number> {
    // The two pages take turns, and a page in the background may be given no animation frames.
    await this.page.bringToFront();
    const before = await this.worked();
    for (const fix of way) {
      await this.moveTo(fix);
      await this.page.waitForTimeout(1000);
    }
    // The counter only grows, so the difference is the work of this round: from 2400 to 2880 ms
    // over 8 fixes makes 60 ms each. An empty `way` would give `NaN`.
    return ((await this.worked()) - before) / way.length;
  }

  private async worked(): Promise<number> {
    const { metrics } = await this.protocol.send('Performance.getMetrics');
    // The browser tells seconds. If the metric is missing, `NaN` carries through to the result
    // rather than passing for no work.
    return (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN) * 1000;
  }
}

test('one position during a trip', async ({ phone, sandbox, browser, baseURL }) => {
  await phone.reachHome();
  const { from, to } = await sandbox.offerRide({ distance: 4 });
  await phone.button('accept').click();
  await expect(phone.entry('/orderNavigation')).toBeVisible();
  const trip = await Driver.of(phone.page);
  // The car stands at the pick-up point before the arrival is reported, and the measured way
  // starts from there.
  await trip.moveTo({ ...from.point, speed: 0, heading: null });
  await phone.button('i_arrived').click();
  await phone.button('start_trip').click();
  await expect(phone.button('end_trip')).toBeVisible();

  const other = await browser.newContext({ baseURL });
  const page = await other.newPage();
  const marker = await Driver.of(page);
  // The position is set before the page opens, so its watch finds one as soon as it starts.
  await marker.moveTo({ ...from.point, speed: 0, heading: null });
  await openReference(page, 'moving-marker');

  const way = fixesAlong(routeBetween(from.point, to.point).points, { speed: 10, haste: 1 });
  const times = { app: [] as number[], marker: [] as number[] };
  for (let round = 0; round < ROUNDS; round++) {
    // Round 0 takes fixes 0 to 7, round 1 takes 8 to 15; both pages get the same part.
    const part = way.slice(round * FIXES, (round + 1) * FIXES);
    times.app.push(await trip.drive(part));
    times.marker.push(await marker.drive(part));
  }
  await other.close();
  if (process.env.DEBUG) console.log(times);
  const [app, reference] = [median(times.app), median(times.marker)];
  report({
    what: 'processor time for one position during a trip',
    figure: `${app.toFixed(0)} ms`,
    reference: `the map library moving one marker and the camera: ${reference.toFixed(0)} ms`,
    value: app / reference,
    atMost: 1.3,
  });
});
