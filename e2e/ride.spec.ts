/*
 * Drives the captain's app through whole rides against the sandbox backend and compares what the
 * page shows with what the backend recorded. A test signs in, has a client ask through TestRide,
 * moves the phone and the page's clock, and reads the ride back with seenByBackend. The middle
 * part is a table: every entry of STEPS is crossed with every entry of ACCIDENTS, and one shared
 * test body judges the result.
 */
import { type App, expect, type SandboxControls, test } from './app';
import { TestRide } from './ride';

// The first test turns the map on again with withMap, which therefore has to come before its
// startSignedIn.
test.beforeEach(({ app }) => app.withoutMap());

test('a ride from the request to the rating, and the captain is ready for the next @both', async ({ app, sandbox }) => {
  await app.withMap();
  await app.startSignedIn();
  const trip = await TestRide.ask(app, sandbox, { distance: 3 });
  await app.see('requestDetails');
  await trip.accept();
  await trip.arriveAndStart();
  // These are 60 seconds of the page's clock, run forward by driveTo; the test itself does not
  // wait that long.
  await trip.driveTo(trip.ride.to.point, 60);
  await trip.endAndPay();
  await trip.rate();
  await app.see('thank_you');
  await app.button('back_to_home').click();
  await expect(app.entry('/mainNavigation')).toBeVisible();

  const seen = await trip.seenByBackend();
  expect(seen.status).toBe('paid');
  // The whole list is compared, so a missing, repeated or swapped status fails as well. The
  // payment is not a step; it is counted on its own below.
  expect(seen.steps.map(({ body }) => body.status)).toEqual(['confirmed', 'driver_arrived', 'start_trip', 'finished']);
  expect([seen.payments.length, seen.ratings.length]).toEqual([1, 1]);

  // Asked again within the same session: a ride left half open in the app would keep this request
  // from showing.
  await TestRide.ask(app, sandbox);
  await app.see('requestDetails');
});

interface Step {
  name: string;
  /** Brings the ride to where the step can be taken. */
  reach(trip: TestRide, app: App): Promise<void>;
  button: string;
  /** What the captain sees when it is done. */
  done: string;
}

/**
 * The order counts: 'starting' builds on index 0 and 'collecting' on index 2. With ?. a wrong
 * index would not throw here but leave the ride where it was.
 */
const STEPS: readonly Step[] = [
  {
    name: 'arriving',
    // Each reach stops just before the tap on its own button, because that tap belongs to the
    // accident.
    reach: async (trip) => {
      await trip.accept();
      await trip.driveTo(trip.ride.from.point);
    },
    button: 'i_arrived',
    done: 'start_trip',
  },
  {
    name: 'starting',
    reach: async (trip, app) => {
      await STEPS[0]?.reach(trip, app);
      await app.button('i_arrived').click();
    },
    button: 'start_trip',
    done: 'end_trip',
  },
  {
    name: 'ending',
    reach: async (trip) => {
      await trip.accept();
      await trip.arriveAndStart();
      await trip.driveTo(trip.ride.to.point, 30);
    },
    button: 'end_trip',
    done: 'dialog_trip_completed',
  },
  {
    name: 'collecting',
    // Ending takes two taps, the button and the confirmation in the dialog; only then is there a
    // payment to confirm.
    reach: async (trip, app) => {
      await STEPS[2]?.reach(trip, app);
      await app.button('end_trip').click();
      await app.button('action_complete_trip').click();
    },
    button: 'confirm_payment_action',
    done: 'rate_client',
  },
];

/** What may happen just when the captain takes a step. Afterwards the step must be taken, once. */
const ACCIDENTS: Record<string, (app: App, step: Step, sandbox: SandboxControls) => Promise<void>> = {
  'the app is restarted': async (app, step) => {
    // Wait for the button first, or the reload would hit the step before this one.
    await expect(app.button(step.button)).toBeVisible();
    await app.reload();
    await app.button(step.button).click();
  },
  'the network dies for a minute': async (app, step) => {
    // An enabled button shows that the step can be taken; only then is the network cut.
    await expect(app.button(step.button)).toBeEnabled();
    await app.page.context().setOffline(true);
    await app.button(step.button).click();
    // The alert proves that the first tap has failed before the minute passes and the second tap
    // follows.
    await expect(app.page.getByRole('alert').first()).toBeVisible();
    await app.page.clock.runFor(60_000);
    await app.page.context().setOffline(false);
    await app.button(step.button).click();
  },
  'the answer gets lost': async (app, step, sandbox) => {
    await expect(app.button(step.button)).toBeEnabled();
    // A step either changes the ride or pays, so both paths are prepared and the step uses the one
    // it calls. With times: 1 the repeated call gets its answer.
    await sandbox.intercept({ path: '/booking/update-ride', times: 1, loseAnswer: true });
    await sandbox.intercept({ path: '/payment', times: 1, loseAnswer: true });
    await app.button(step.button).click();
    // Where nobody could tell, the captain taps once more; the backend knows that it has it.
    await app.insist(step);
  },
  'the button is tapped twice': async (app, step) => {
    // The second click comes at once, before the page can have heard from the backend about the
    // first.
    await app.button(step.button).dblclick();
  },
};

// Four steps and four accidents make sixteen tests.
for (const step of STEPS) {
  for (const [accident, happen] of Object.entries(ACCIDENTS)) {
    test(`${step.name}: ${accident}`, async ({ app, sandbox }) => {
      await app.startSignedIn();
      const trip = await TestRide.ask(app, sandbox, { distance: 2 });
      await step.reach(trip, app);
      await happen(app, step, sandbox);
      // Wait for the result on the page before asking the backend; read earlier, the ride might
      // not have the step yet.
      await app.see(step.done);
      const { steps, payments } = await trip.seenByBackend();
      // A repeat that the backend refused does no harm and is left out; only accepted ones count.
      const taken = steps.filter(({ refused }) => !refused).map(({ body }) => body.status);
      // A Set drops repeats: confirmed, driver_arrived, driver_arrived would be compared with a
      // list of two and fail.
      expect(taken).toEqual([...new Set(taken)]);
      // At most one and not exactly one, since only 'collecting' gets as far as paying.
      expect(payments.filter(({ refused }) => !refused).length).toBeLessThanOrEqual(1);
    });
  }
}

test('the client cancels on the way, and the captain is told why he need not go on', async ({ app, sandbox }) => {
  await app.startSignedIn();
  const trip = await TestRide.ask(app, sandbox);
  await trip.accept();
  await trip.cancelByClient();
  await app.see('trip_cancelled');
  await app.button('close').click();
  await expect(app.entry('/mainNavigation')).toBeVisible();
  // The cancelled ride must not come back from anything the app has stored.
  await app.reload();
  await expect(app.entry('/orderNavigation')).toHaveCount(0);
});

test('a captain who leaves the trip page finds back to it', async ({ app, sandbox }) => {
  await app.startSignedIn();
  const trip = await TestRide.ask(app, sandbox);
  await trip.accept();
  await app.page.goBack();
  await expect(app.entry('/orderNavigation')).toHaveCount(0);
  await app.button('return_to_trip').click();
  await trip.driveTo(trip.ride.from.point);
  await expect(app.button('i_arrived')).toBeVisible();
});

test('a cancelled event that the backend does not confirm changes nothing', async ({ app, sandbox }) => {
  await app.startSignedIn();
  const trip = await TestRide.ask(app, sandbox);
  await trip.accept();
  // Only the event is sent, not the cancellation itself as in cancelByClient, so the backend still
  // has the ride as accepted.
  await trip.event('order.cancelled');
  await trip.driveTo(trip.ride.from.point, 5);
  await expect(app.button('i_arrived')).toBeVisible();
});

test('a second request during a ride is not shown and touches nothing of it', async ({ app, sandbox }) => {
  await app.startSignedIn();
  const trip = await TestRide.ask(app, sandbox);
  await trip.accept();
  const second = await TestRide.ask(app, sandbox);
  // Twice the 17 seconds that suffice in the last test for an unanswered request to disappear.
  await app.page.clock.runFor(35_000);
  await expect(app.entry('orderRequest')).toHaveCount(0);
  // Polled, because the app declines in the background. 881 is the id of the seeded captain who is
  // signed in.
  await expect.poll(async () => (await second.seenByBackend()).declined).toEqual([881]);
  // After a restart the app has to pick up the first ride again, not the second.
  await app.reload();
  await trip.driveTo(trip.ride.from.point);
  await expect(app.button('i_arrived')).toBeVisible();
});

test('an open ride is driven without a destination', async ({ app, sandbox }) => {
  await app.startSignedIn();
  const trip = await TestRide.ask(app, sandbox, { destination: null });
  await app.see('open_trip');
  await trip.accept();
  await trip.arriveAndStart();
  await app.see('open_trip_desc');
  // The sandbox's ride has a point to drive to even though the client named no destination.
  await trip.driveTo(trip.ride.to.point, 30);
  await trip.endAndPay();
  await app.see('rate_client');
});

test('each amount on the receipt has its sign before the number', async ({ app, sandbox }) => {
  await app.startSignedIn();
  // The deduction of 0.5 is what gives the receipt its two signed amounts, one minus and one plus.
  const trip = await TestRide.ask(app, sandbox, { distance: 2, deductionPoint: 0.5 });
  await trip.accept();
  await trip.arriveAndStart();
  await trip.driveTo(trip.ride.to.point, 30);
  await app.button('end_trip').click();
  await app.button('action_complete_trip').click();
  await app.see('trip_financial_receipt');
  // Amounts without a sign do not match and drop out here.
  const signed = app.page.locator('dd').filter({ hasText: /[+-] \d/ });
  await expect(signed).toHaveText([/^- 0\.50/, /^\+ 0\.50/]);
  // In Arabic the order on the screen is not the one in the text.
  const isSignFirst = (amount: Element): boolean => {
    // The left edge of the first matching character, in pixels. A Range is needed because an
    // element's box says nothing about single characters.
    const leftOf = (character: RegExp): number => {
      // Sign and number may lie in different text nodes, so all of them are walked through.
      const texts = document.createTreeWalker(amount, NodeFilter.SHOW_TEXT);
      for (let text = texts.nextNode(); text; text = texts.nextNode()) {
        const at = text.textContent?.search(character) ?? -1;
        if (at < 0) continue;
        const range = document.createRange();
        range.setStart(text, at);
        range.setEnd(text, at + 1);
        return range.getBoundingClientRect().left;
      }
      // Comparisons with NaN are false, so an amount that lacks a sign or a digit fails instead of
      // passing by chance.
      return Number.NaN;
    };
    return leftOf(/[+-]/) < leftOf(/\d/);
  };
  // evaluate sends the function's source to the page, so isSignFirst may use nothing from outside
  // its own body but what the browser has.
  for (const amount of await signed.all()) expect(await amount.evaluate(isSignFirst)).toBe(true);
});

test('an unanswered request goes to the next captain', async ({ app, sandbox }) => {
  await app.startSignedIn();
  const trip = await TestRide.ask(app, sandbox);
  await app.see('requestDetails');
  await app.page.clock.runFor(17_000);
  await expect(app.entry('orderRequest')).toHaveCount(0);
  await expect.poll(async () => (await trip.seenByBackend()).declined).toEqual([881]);
});
