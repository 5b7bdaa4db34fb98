/*
 * Plays a captain's day of rides and checks that the page's memory does not grow with them. Each
 * trip goes through the app's own buttons while Day moves him one upload at a time; then he stands
 * still until that trip's share of uploads is reached. Memory is taken after the first trip and
 * after the last wait, and the quotient goes into the table with 1.1 as its limit.
 */
import type { Page } from '@playwright/test';
import { expect, type SandboxControls } from '../e2e/app';
import { TestRide } from '../e2e/ride';
import { routeBetween } from '../sandbox/city/routes';
import { fixesAlong } from '../sandbox/phone/car';
import type { GeoPoint } from '../src/core/map/geometry';
import { installMovableClock } from './movable-clock';
import { protocolOf, test } from './phone';
import { report } from './table';

const TRIPS = Number(process.env.TRIPS ?? 30);
/**
 * Twelve hours with an upload every five seconds: 43,200 / 5 = 8640.
 */
const UPLOADS = Number(process.env.UPLOADS ?? 8640);
/** Between two uploads, in milliseconds. */
const STEP = 5000;

/** The captain's twelve hours. The clock jumps from one upload of his position to the next. */
class Day {
  constructor(
    private readonly page: Page,
    private readonly sandbox: SandboxControls,
    private place: GeoPoint,
  ) {}

  async driveTo(target: GeoPoint): Promise<void> {
    const way = fixesAlong(routeBetween(this.place, target).points, { speed: 10, haste: STEP / 1000 });
    // The target is added as the last fix, so that he stands exactly where the next drive begins.
    for (const { latitude, longitude } of [...way, { ...target }]) {
      await this.page.context().setGeolocation({ latitude, longitude });
      await this.pass(1);
    }
    this.place = target;
  }

  /** Stands until the backend has heard of him so many times since the morning. */
  async waitFor(uploads: number): Promise<void> {
    // Uploads sent while driving count too: with 288 due and 40 logged, 248 remain. If enough are
    // logged already, the loop in pass does not run.
    await this.pass(uploads - (await this.sandbox.calls('/update_location/')).length);
  }

  private async pass(uploads: number): Promise<void> {
    await this.page.evaluate(
      async ({ uploads, step }) => {
        for (let upload = 0; upload < uploads; upload++) {
          // Listening has to begin before the clock moves, or the upload's entry could be missed.
          // Waiting for it keeps the steps from running together; a step that brings no upload
          // would hold the loop here until the test times out.
          const isSent = new Promise<void>((resolve) => {
            const observer = new PerformanceObserver((list) => {
              if (!list.getEntries().some(({ name }) => name.includes('/update_location/'))) return;
              observer.disconnect();
              resolve();
            });
            observer.observe({ type: 'resource' });
          });
          window.moveClock(step);
          await isSent;
        }
      },
      { uploads, step: STEP },
    );
  }
}

/** Bytes that the page holds after everything has been let go that can be: scripts, the page's elements, and buffers. */
async function memory(page: Page): Promise<number> {
  const protocol = await protocolOf(page);
  for (let time = 0; time < 3; time++) await protocol.send('HeapProfiler.collectGarbage');
  const usage = await protocol.send('Runtime.getHeapUsage');
  if (process.env.DEBUG) {
    await protocol.send('Performance.enable');
    const { metrics } = await protocol.send('Performance.getMetrics');
    console.log(
      usage,
      Object.fromEntries(
        metrics
          .filter(({ name }) => /Nodes|Listeners|Documents|Frames|Layout/.test(name))
          .map(({ name, value }) => [name, value]),
      ),
    );
  }
  await protocol.detach();
  return usage.usedSize + usage.embedderHeapUsedSize + usage.backingStorageSize;
}

const SHAPES: readonly [RegExp, string][] = [[/\d+/g, ':id']];
/**
 * /ride/12/stop/3 becomes /ride/:id/stop/:id, so that calls which differ only in their numbers are
 * counted together.
 */
const shapeOf = (path: string): string => SHAPES.reduce((text, [pattern, put]) => text.replace(pattern, put), path);

async function requests(sandbox: SandboxControls): Promise<Map<string, number>> {
  const counts = new Map<string, number>();
  for (const { method, path } of await sandbox.calls()) {
    const shape = `${method} ${path.startsWith('/maps/streets') ? '/maps/streets' : shapeOf(path)}`;
    counts.set(shape, (counts.get(shape) ?? 0) + 1);
  }
  return counts;
}

test('a day of thirty trips', async ({ phone: app, sandbox, page }) => {
  // An init script reaches only documents loaded after it is added, so this comes before
  // reachHome.
  await page.addInitScript(installMovableClock);
  await app.reachHome();
  const day = new Day(page, sandbox, { latitude: 31.9539, longitude: 35.9106 });
  // If TRIPS is 0 this stays NaN, and so does the quotient, which the table then marks as not
  // reached.
  let afterFirst = Number.NaN;
  const start = Date.now();
  for (let trip = 1; trip <= TRIPS; trip++) {
    const ride = await TestRide.ask(app, sandbox, { distance: 1 });
    await ride.accept();
    await day.driveTo(ride.ride.from.point);
    await app.button('i_arrived').click();
    await app.button('start_trip').click();
    await expect(app.button('end_trip')).toBeVisible();
    await day.driveTo(ride.ride.to.point);
    await ride.endAndPay();
    await page.getByRole('button', { name: app.text('stars_count', { count: '5' }) }).click();
    await app.button('submit_rating').click();
    await app.button('back_to_home').click();
    await expect(app.entry('/orderNavigation')).toHaveCount(0);
    if (process.env.DEBUG) console.log(trip, Date.now() - start);
    if (trip === 1) afterFirst = await memory(page);
    // The share is cumulative: 8640 / 30 = 288 after the first trip, 576 after the second. A
    // longer drive therefore shortens the standing.
    await day.waitFor((UPLOADS / TRIPS) * trip);
    if (process.env.DEBUG) console.log('stood', Date.now() - start);
    if (process.env.SNAP && [2, 8, 14].includes(trip)) await snap(page, trip);
    if (process.env.SNAP) await memory(page);
  }
  const afterDay = await memory(page);
  const megabytes = (bytes: number) => `${(bytes / 1024 / 1024).toFixed(1)} MB`;
  report({
    what: `memory after a day of ${TRIPS} trips and ${UPLOADS} position uploads`,
    figure: megabytes(afterDay),
    reference: `after the first trip: ${megabytes(afterFirst)}`,
    value: afterDay / afterFirst,
    atMost: 1.1,
  });
  console.log(await requests(sandbox));
});

async function snap(page: Page, n: number) {
  const { createWriteStream } = await import('node:fs');
  // Chunks arrive while the snapshot command is running, so the stream and its listener are set up
  // first and the stream is ended afterwards. The folder must exist already, as createWriteStream
  // does not make it.
  const out = createWriteStream(`/tmp/bench/heap-${n}.heapsnapshot`);
  const protocol = await protocolOf(page);
  protocol.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => out.write(chunk));
  await protocol.send('HeapProfiler.takeHeapSnapshot', { reportProgress: false });
  out.end();
  await protocol.detach();
}
