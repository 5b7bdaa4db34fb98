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
    for (const { latitude, longitude } of [...way, { ...target }]) {
      await this.page.context().setGeolocation({ latitude, longitude });
      await this.pass(1);
    }
    this.place = target;
  }

  /** Stands until the backend has heard of him so many times since the morning. */
  async waitFor(uploads: number): Promise<void> {
    await this.pass(uploads - (await this.sandbox.calls('/update_location/')).length);
    // A phone goes on telling where it is; this browser does so only after a change.
    const { latitude, longitude } = this.place;
    this.place = { latitude: latitude + 1e-6, longitude };
    await this.page.context().setGeolocation(this.place);
  }

  private async pass(uploads: number): Promise<void> {
    await this.page.evaluate(
      async ({ uploads, step }) => {
        for (let upload = 0; upload < uploads; upload++) {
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

/** What the browser notes for the protocol that steers it here, and for its developer tools. */
const NOTES = /^blink::(NetworkResourcesData|ConsoleMessage)|^PerformanceEventTiming/;

interface Memory {
  /** Bytes of values, of the page's elements and of buffers. */
  held: number;
  /** Bytes of code. The browser goes on for hours making what runs often faster and larger, its own tools included. */
  code: number;
}

/** What is left on the page after everything has been let go that can be. */
async function memory(page: Page): Promise<Memory> {
  const protocol = await protocolOf(page);
  // Compiled code goes only after it has not been used for several rounds.
  for (let round = 0; round < 10; round++) await protocol.send('HeapProfiler.collectGarbage');
  const chunks: string[] = [];
  protocol.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => chunks.push(chunk));
  await protocol.send('HeapProfiler.takeHeapSnapshot', { reportProgress: false });
  await protocol.detach();
  const { snapshot, nodes, strings } = JSON.parse(chunks.join(''));
  const fields: string[] = snapshot.meta.node_fields;
  const [type, name, size] = [fields.indexOf('type'), fields.indexOf('name'), fields.indexOf('self_size')];
  const code: number = snapshot.meta.node_types[type].indexOf('code');
  const sum: Memory = { held: 0, code: 0 };
  for (let node = 0; node < nodes.length; node += fields.length) {
    if (nodes[node + type] === code) sum.code += nodes[node + size];
    else if (!NOTES.test(strings[nodes[node + name]])) sum.held += nodes[node + size];
  }
  return sum;
}

/** What the features ask for, by the requests' paths: at the start of the day, and for each trip. */
const ASKED: Record<string, { atStart?: number; eachTrip?: number }> = {
  '/api/app-version': { atStart: 1 },
  '/api/setting': { atStart: 2 }, // whether the service is open; the support's number
  '/api/login': { atStart: 1 },
  '/api/captain/distance/show': { atStart: 1 },
  '/api/unread-notifications': { atStart: 1 },
  '/api/services': { atStart: 1 },
  '/maps/api/geocode/json': { atStart: 1 },
  '/api/booking/show/:id': { eachTrip: 2 }, // before it is accepted, and when it is opened
  '/api/booking/update-ride/:id': { eachTrip: 4 },
  '/maps/api/directions/json': { eachTrip: 2 }, // to the client, and to his destination
  '/api/payment': { eachTrip: 1 },
  '/api/gratuity': { eachTrip: 1 },
  '/api/booking': { atStart: 1, eachTrip: 1 },
  '/api/captain/getNetProfit': { atStart: 1, eachTrip: 3 }, // the ride has ended, is paid, and the captain is back
  '/api/get-profile': { atStart: 2, eachTrip: 3 }, // the balance, the latest transfers, the captain's record
};

/** How many requests went out that no feature asks for. The map's squares depend on the way. */
async function needless(sandbox: SandboxControls, uploads: number): Promise<number> {
  const counts = new Map<string, number>();
  for (const { path } of await sandbox.calls()) {
    const shape = path.replace(/\d+/g, ':id');
    if (!shape.startsWith('/maps/streets/')) counts.set(shape, (counts.get(shape) ?? 0) + 1);
  }
  let sum = 0;
  for (const [path, count] of counts) {
    const { atStart = 0, eachTrip = 0 } = ASKED[path] ?? {};
    const asked = path.startsWith('/api/captains/update_location/') ? uploads : atStart + eachTrip * TRIPS;
    if (count > asked) console.log(`${path} was asked for ${count} times instead of ${asked}`);
    sum += Math.max(0, count - asked);
  }
  return sum;
}

const megabytes = (bytes: number): string => (bytes / 1024 / 1024).toFixed(1);

test('a day on the road', async ({ phone: app, sandbox, page }) => {
  await page.addInitScript(installMovableClock);
  await app.reachHome();
  const day = new Day(page, sandbox, { latitude: 31.9539, longitude: 35.9106 });
  let afterFirst: Memory | undefined;
  for (let trip = 1; trip <= TRIPS; trip++) {
    const ride = await TestRide.ask(app, sandbox, { distance: 1 });
    await ride.accept();
    await day.driveTo(ride.ride.from.point);
    await app.button('i_arrived').click();
    await app.button('start_trip').click();
    await expect(app.button('end_trip')).toBeVisible();
    await day.driveTo(ride.ride.to.point);
    await ride.endAndPay();
    await ride.rate();
    await app.button('back_to_home').click();
    await expect(app.entry('/orderNavigation')).toHaveCount(0);
    if (trip === 1) afterFirst = await memory(page);
    await day.waitFor((UPLOADS / TRIPS) * trip);
  }
  const afterDay = await memory(page);
  const written = ({ held, code }: Memory) => `${megabytes(held)} MB, and ${megabytes(code)} MB of code`;
  if (!afterFirst) throw new Error('a day has a first trip');
  report({
    what: `memory after a day of ${TRIPS} trips and ${UPLOADS} position uploads`,
    figure: written(afterDay),
    reference: `after the first trip: ${written(afterFirst)}`,
    value: afterDay.held / afterFirst.held,
    atMost: 1.1,
  });
  // By the page's own clock, from its opening on.
  const passed = await page.evaluate(() => Date.now() - performance.timeOrigin);
  const beyond = await needless(sandbox, Math.ceil(passed / STEP));
  report({
    what: 'requests sent on that day beyond those that the features ask for',
    figure: String(beyond),
    value: beyond,
    atMost: 0,
  });
});
