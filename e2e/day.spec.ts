import type { Interception } from '../sandbox/controls';
import { App, expect, test } from './app';
import { Day, fareFor, STEPS, type Step } from './day';
import { TestRide } from './ride';

interface Accident {
  /** Happens while the captain is about to take a step. */
  before?(day: Day, step: Step): Promise<unknown>;
  /** Happens while he takes it. Without it he simply taps. */
  during?(day: Day, step: Step): Promise<unknown>;
  /** How he takes leave of his client. */
  rate?(day: Day): Promise<unknown>;
  /** For how many full minutes he has waited for him. */
  minutes?: number;
}

/** The captain is told that the network has died, and tries again when it is back. */
const deadNetwork = (seconds: number, minutes?: number): Accident => ({
  minutes,
  during: async (day, step) => {
    await day.loseNetwork(seconds, async () => {
      await day.tap(step);
      // An acceptance goes on trying by itself.
      if (step.name !== 'accepting') await expect(day.page.getByRole('alert').first()).toBeVisible();
    });
    await day.app.insist(step);
  },
  // The rating is lost, and he knows it; the ride is paid.
  rate: (day) =>
    day.loseNetwork(seconds, async () => {
      await day.ride.rate();
      await expect(day.page.getByRole('alert').first()).toBeVisible();
    }),
});

const WRITES = [
  { method: 'PUT', path: '/booking/update-ride', times: 1 },
  { method: 'POST', path: '/payment', times: 1 },
];

/** How many of them have been sent; the backend may still be busy with the last. */
const callsSent = async ({ sandbox }: Day): Promise<number> =>
  (await Promise.all(WRITES.map(({ path }) => sandbox.calls(path)))).flat().length;

/** This happens to the call with which the captain takes his step. */
async function disturb(day: Day, trouble: Partial<Interception>): Promise<void> {
  await day.sandbox.clear();
  for (const call of WRITES) await day.sandbox.intercept({ ...call, ...trouble });
}

const backend = (trouble: Partial<Interception>): Accident => ({
  during: async (day, step) => {
    await disturb(day, trouble);
    await day.app.insist(step);
  },
});

/** What could not be kept meanwhile is there after a restart. */
function fullPhone(): Accident {
  let makeRoom: (() => Promise<void>) | undefined;
  return {
    before: async (day, { name }) => {
      if (name === 'accepting') makeRoom = await day.fillStorage();
      if (name === 'starting') await makeRoom?.();
      if (name === 'ending') await day.app.reload();
    },
    during: async (day, step) => {
      await day.tap(step);
      // The captain is told once, for three seconds.
      if (step.name === 'accepting') await day.app.see('trip_not_saved');
      await day.sees(step);
    },
  };
}

const ACCIDENTS: Record<string, Accident> = {
  'the network dies for 5 seconds at each step': deadNetwork(5),
  'the network dies for a minute at each step': deadNetwork(60, 3),
  'the network dies for ten minutes at each step': deadNetwork(600, 12),
  'the network is gone for ten minutes between the steps': {
    // A request does not wait that long.
    before: (day, { name }) => day.loseNetwork(name === 'accepting' ? 5 : 600),
    minutes: 12,
  },
  'the backend fails at each step': backend({ status: 500, body: { message: 'Server error' } }),
  'a public network answers with a page of its own': backend({ html: '<h1>Welcome to our hotel</h1>' }),
  'each step arrives twice': backend({ twice: true }),
  'the backend takes each step after the captain has stopped waiting for it': {
    // With the half minute that his arrival takes, the client is a full minute later.
    before: async (day, { name }) => {
      if (name === 'starting') await day.pass(30);
    },
    minutes: 3,
    during: async (day, step) => {
      await disturb(day, { delay: 1500 });
      const [sent, seen] = [await callsSent(day), await day.callsSeen()];
      await day.tap(step);
      await expect.poll(() => callsSent(day)).toBeGreaterThan(sent);
      await day.pass(31);
      // Else the fare would depend on which of two attempts is the first to be taken.
      await expect.poll(day.callsSeen).toBeGreaterThan(seen);
      await day.app.insist(step);
    },
  },
  'what the backend said before a step arrives after it': {
    during: async (day, step) => {
      await day.sandbox.clear();
      await day.sandbox.intercept({ path: '/booking/show', times: 1, late: 700 });
      await day.comeBack();
      if (step.name !== 'accepting') await expect.poll(() => day.sandbox.calls('/booking/show')).toHaveLength(1);
      await day.tap(step);
      await day.sees(step);
      await day.page.waitForTimeout(800);
    },
  },
  'events come twice, late and for other rides': {
    before: async (day, { name }) => {
      const late = name === 'accepting' ? {} : { status: 'pending' };
      for (const event of ['captain.assigned', 'new_order', 'order.updated']) await day.ride.event(event, late);
      const other = { booking_id: 7, id: 7, booking: { id: 7, status: 'paid' }, status: 'paid' };
      await day.ride.event('order.cancelled', other);
      await day.ride.event('trip_status', other);
      if (name === 'ending') await day.ride.event('trip_status', { status: 'driver_arrived' });
    },
    // The next client does not wait for the thanks to be over.
    rate: async (day) => {
      await day.ride.rate();
      await day.app.see('thank_you');
      await TestRide.ask(day.app, day.sandbox);
      await day.app.see('requestDetails');
      await day.page.clock.runFor(4000);
      await expect(day.app.button('accept')).toBeVisible();
    },
  },
  'the app is loaded again before each step': { before: (day) => day.app.reload() },
  'the app is loaded again in the middle of each step': {
    during: async (day, step) => {
      const known = await day.callsSeen();
      await disturb(day, { late: 3000 });
      await day.tap(step);
      await expect.poll(day.callsSeen).toBeGreaterThan(known);
      await day.app.reload();
      if (step.name === 'paying') await expect(day.app.entry('/orderNavigation')).toHaveCount(0);
    },
    rate: async () => undefined,
  },
  'the clock is set an hour ahead before each step': { before: (day) => day.setClock(3600) },
  'the clock is set an hour back before each step': { before: (day) => day.setClock(-3600) },
  'the phone sleeps for ten minutes while the captain waits and while he drives': {
    before: async (day, { name }) => {
      if (name === 'starting' || name === 'ending') await day.sleep(600);
    },
    minutes: 12,
  },
  'the phone is full, until the client gets in': fullPhone(),
};

for (const [name, { before, during, rate, minutes = 2 }] of Object.entries(ACCIDENTS)) {
  test(`a ride on which ${name}`, async ({ app, sandbox }) => {
    const day = await Day.begin(app, sandbox);
    for (const step of STEPS) {
      await test.step(step.name, async () => {
        await step.reach?.(day);
        await expect(app.button(step.button)).toBeVisible();
        await before?.(day, step);
        if (step.name === 'paying') await expect(app.page.getByTestId('to-collect')).toContainText(fareFor(minutes));
        if (during) return during(day, step);
        await day.tap(step);
        return day.sees(step);
      });
    }
    await test.step('rating', () => (rate ? rate(day) : day.ride.rate()));
    await day.expectGoodEnd(fareFor(minutes));
  });
}

test('of two open windows the one that the captain looks at has the ride', async ({ app, sandbox, context }) => {
  const other = new App(await context.newPage(), 'ar');
  const day = await Day.begin(app, sandbox, async () => {
    await other.page.goto('/');
    await expect(async () => {
      await other.page.clock.runFor(1000);
      const listening = (await sandbox.subscriptions()).filter((channels) => channels.includes('captain.881'));
      expect(listening).toHaveLength(2);
    }).toPass();
  });
  await other.button('accept').click();
  await expect(other.entry('/orderNavigation')).toBeVisible();
  await day.pass(40);
  await expect(app.entry('orderRequest')).toHaveCount(0);

  await day.comeBack();
  await expect(app.entry('/orderNavigation')).toBeVisible();
  await expect(other.entry('/orderNavigation')).toHaveCount(0);
  for (const step of STEPS.slice(1)) {
    await step.reach?.(day);
    await day.tap(step);
    await day.sees(step);
  }
  await day.ride.rate();
  await day.expectGoodEnd(fareFor(2));
  expect((await day.ride.seenByBackend()).declined).toEqual([]);
});
