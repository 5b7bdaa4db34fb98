/*
 * Plays a captain's working day on the home page against a sandbox backend, and checks both what
 * the page shows and which calls arrived. The tests sign in, set the scene with sandbox.send() or
 * sandbox.intercept(), act through the page and then read sandbox.calls(). sandbox.clear()
 * separates the phases: counts after it rely on an emptied call log, and later steps rely on
 * earlier interceptions being gone. Time in the page is moved with page.clock, so timers fire
 * without the test waiting as long.
 */
import type { Page } from '@playwright/test';
import { expect, type SandboxControls, test } from './app';
import { TestRide } from './ride';

/**
 * Counts from the last sandbox.clear(), so a test that expects zero has to clear first.
 */
const uploads = async (sandbox: SandboxControls) => (await sandbox.calls('update_location')).length;
const switches = async (sandbox: SandboxControls) => (await sandbox.calls('/active-account')).map(({ path }) => path);
/**
 * The sign carries the debt: a negative amount is owed, while debit stays at 0.00.
 */
const owe = (sandbox: SandboxControls, amount: string) =>
  sandbox.send('captain/881', { wallet: { amount, debit: '0.00', code: 'W881' } });

test('the captain goes offline and online: the backend knows, and his position is sent only while he is online @both', async ({
  app,
  page,
  sandbox,
}) => {
  await app.startSignedIn();
  // One position must have gone out first. Otherwise the zero below would also hold for an app
  // that sends none at all.
  await expect.poll(() => uploads(sandbox), { timeout: 30_000 }).toBeGreaterThan(0);

  await app.button('online').click();
  await app.see('you_are_offline');
  await expect.poll(() => switches(sandbox)).toEqual(['/api/active-account/false']);
  // Drops the uploads made while online and the switch to false, so that both later checks see
  // just what follows.
  await sandbox.clear();
  await page.clock.runFor(15_000);
  expect(await uploads(sandbox)).toBe(0);

  await app.button('go_online').click();
  await expect(app.button('online')).toBeVisible();
  await expect(page.getByText(app.text('you_are_offline'))).toHaveCount(0);
  expect(await switches(sandbox)).toEqual(['/api/active-account/true']);
  await expect.poll(() => uploads(sandbox), { timeout: 30_000 }).toBeGreaterThan(0);
});

test('a debt of one dinar keeps the captain offline, at every tap; a fils less does not', async ({
  app,
  page,
  sandbox,
}) => {
  // Set before signing in, so that the home page starts with the debt.
  await owe(sandbox, '-1.00');
  await app.startSignedIn();
  await app.see('contact_sales');
  await app.button('online').click();
  await app.see('you_are_offline');
  await sandbox.clear();
  // The second tap shows that the refusal is repeated. The first alert has to be gone by then, or
  // it would pass for the answer to the second tap.
  for (const _tap of ['first', 'second']) {
    await app.button('go_online').click();
    await expect(page.getByRole('alert')).toHaveText(app.text('debt_limit_reached'));
    await page.clock.runFor(3500);
    await expect(page.getByRole('alert')).toHaveCount(0);
  }
  // The refusal comes without asking the backend: after the clear() above, neither tap may have
  // left a switch call.
  expect(await switches(sandbox)).toEqual([]);

  await owe(sandbox, '-0.99');
  await app.reload();
  // Waits for the new amount before tapping, since the old debt could still decide. Together the
  // two halves fix the limit: -1.00 is refused, -0.99 goes online.
  await expect(page.getByText('-0.99')).toBeVisible();
  await app.button('go_online').click();
  await expect(app.button('online')).toBeVisible();
  expect(await switches(sandbox)).toEqual(['/api/active-account/true']);
});

test('signing out from the menu needs a network, and leaves the sign-in page and nothing else', async ({
  app,
  page,
  sandbox,
}) => {
  await app.startSignedIn();
  const signOut = async () => {
    await app.button('menu').click();
    await app.button('logout').click();
    // The question is a separate entry, and its yes button is looked up inside it.
    await app
      .entry('logout')
      .getByRole('button', { name: app.text('logout_yes') })
      .click();
  };
  await sandbox.intercept({ path: '/logout', drop: true });
  await signOut();
  await expect(page.getByRole('alert')).toHaveText(app.text('No internet connection'));
  // Lifts the dropped connection and forgets the failed attempt, so the single call expected below
  // is the second attempt's.
  await sandbox.clear();
  await signOut();
  await expect(app.entry('/signIn')).toBeVisible();
  await page.clock.runFor(400);
  await expect(page.locator('[data-entry]')).toHaveCount(1);
  expect(await sandbox.calls('/logout')).toHaveLength(1);
  await sandbox.clear();
  // Signing out must also end the sending of positions, which a timer left running would betray
  // within this time.
  await page.clock.runFor(15_000);
  expect(await uploads(sandbox)).toBe(0);
});

/** Every message that the captain gets from now on. */
async function collectMessages(page: Page): Promise<() => Promise<string[]>> {
  // The list lives on the page's window because evaluate() hands back a copy; the returned
  // function fetches the current state at each call. A reload of the page would lose the list.
  await page.evaluate(() => {
    const seen: string[] = [];
    Object.assign(window, { seen });
    new MutationObserver((changes) => {
      for (const node of changes.flatMap(({ addedNodes }) => [...addedNodes])) {
        // Looks at the added node itself, not at what it contains. Text nodes are added too, and
        // they have no matches(), hence the instanceof check.
        if (node instanceof HTMLElement && node.matches('[role=alert], [role=status]')) seen.push(node.textContent);
      }
    }).observe(document.body, { childList: true, subtree: true });
  });
  return () => page.evaluate(() => (window as unknown as { seen: string[] }).seen);
}

test('a session that ends while many calls are under way ends once', async ({ app, page, sandbox }) => {
  await app.startSignedIn();
  // Waits until the wallet has loaded, so that its call is not counted among the ones started
  // below.
  await expect(page.getByText('24.50')).toBeVisible();
  await sandbox.clear();
  const messages = await collectMessages(page);
  // Holds the answers back for four seconds, so that the calls started by the taps are still open
  // when the tokens expire.
  await sandbox.intercept({ path: '/api/', delay: 4000 });
  await app.button('current_location').click();
  await app.button('services').click();
  await page.keyboard.press('Escape');
  await app.button('heatmap').click();
  await app.button('menu').click();
  await page.keyboard.press('Escape');
  // Ending the session earlier would leave too few open calls to show that their failures are
  // handled together.
  await expect.poll(async () => (await sandbox.calls()).length).toBeGreaterThanOrEqual(5);
  await sandbox.send('expire-tokens');

  await expect(app.entry('/signIn')).toBeVisible();
  // Gives late failures time to add a second message or a second sign-in page before both are
  // ruled out.
  await page.clock.runFor(3000);
  await expect(page.locator('[data-entry]')).toHaveCount(1);
  expect(await messages()).toEqual(['انتهت صلاحية الجلسة، يرجى تسجيل الدخول مرة أخرى.']);
  // The next captain is not thrown out by what was left of the last one.
  await sandbox.clear();
  await app.signIn('0790000002');
  await expect(app.button('online')).toBeVisible();
});

test('the back button asks before anyone leaves his shift, from every tab', async ({ app, page }) => {
  await app.startSignedIn();
  await app.button('history').click();
  await app.see('coming_soon_title');
  // Pressed repeatedly because a guard that works once could still let the second press through.
  // The question must vanish after each answer, or the next app.see() would find the old one.
  for (let press = 1; press <= 4; press++) {
    await page.goBack();
    await app.see('confirmExit');
    await app.button('exit_no').click();
    await expect(page.getByText(app.text('confirmExit'))).toHaveCount(0);
  }
  await expect(app.button('online')).toBeVisible();
  await app.button('menu').click();
  // With the menu open, going back closes the menu and stays on the page.
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(app.entry('/mainNavigation')).toBeVisible();
});

test('the captain chooses his services and how far he drives for a ride', async ({ app, page, sandbox }) => {
  await app.startSignedIn();
  await app.button('services').click();
  // With times set to 1 just the first tap is refused, so the same switch can succeed on the
  // second. The refusal is in the body's status, and the switch has to return to off.
  await sandbox.intercept({ path: '/status-service', times: 1, body: { status: false, message: 'غير متاحة لمركبتك' } });
  const wash = page.getByRole('switch', { name: 'غسيل سيارات' });
  await wash.click();
  await expect(page.getByRole('alert')).toHaveText('غير متاحة لمركبتك');
  await expect(wash).not.toBeChecked();
  await wash.click();
  await expect(wash).toBeChecked();
  await app.button('done').click();
  await app.see('active_services', { names: 'مشاوير, توصيل طرود, غسيل سيارات' });

  await app.button('target').click();
  await app.button('more').click();
  await app.button('more').click();
  await expect(page.getByText('6.0')).toBeVisible();
  await page.clock.runFor(1100);
  // Looks at the last call, so calls for the steps in between would do no harm. The distance is
  // sent as text with one decimal.
  await expect.poll(async () => (await sandbox.calls('/distance/store')).at(-1)?.body.range_km).toBe('6.0');
});

test('the car glides from fix to fix, and a phone four times slower keeps up', async ({ app, context, page }) => {
  test.slow(); // it draws every single frame, without a graphics processor
  await app.startSignedIn();
  const car = page.getByRole('button', { name: 'Varno VIP Captain' });
  await expect(car).toBeVisible();
  // The position is read from the inline transform of the button's parent, so moving the car by
  // other means would go unnoticed here.
  const placeOf = () => car.evaluate(({ parentElement }) => parentElement?.style.transform);
  // Raised before use: the first fix lies at latitude 31.9541, the second at 31.9543, about 22
  // metres further north.
  let fixes = 0;
  // Fast enough to pass over more pixels than are asked for below.
  const drive = () => context.setGeolocation({ latitude: 31.9539 + ++fixes * 0.0002, longitude: 35.9106 });
  // From here on every frame of the app's time is drawn, however long that takes.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 3000));
  await drive();
  await page.clock.runFor(1000);

  await drive();
  // Twelve samples at 50 ms cover 600 ms of the glide. A car that jumped would give two places at
  // most, so more than five proves steps in between.
  const places = new Set<string | undefined>();
  for (let part = 0; part < 12; part++) {
    await page.clock.runFor(50);
    places.add(await placeOf());
  }
  expect(places.size).toBeGreaterThan(5);

  // The processor time of the page's own thread, since other programs may keep the machine busy.
  const devTools = await context.newCDPSession(page);
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const spent = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics');
    // A missing metric becomes NaN, which fails the comparison below instead of passing as zero.
    return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN;
  };
  const before = await spent();
  for (let second = 0; second < 3; second++) {
    await drive();
    await page.clock.runFor(1000);
  }
  // Seconds of work per second of app time: 0.3 s over the three rounds gives 0.1 and passes. At
  // the limit of 0.125, a phone four times slower would be busy for 0.5 s of each second.
  const perSecond = ((await spent()) - before) / 3;
  expect(perSecond).toBeLessThan(0.125);
});

test('after a ride home shows what it has left in the wallet, and a debt stops the next one', async ({
  app,
  page,
  sandbox,
}) => {
  await app.startSignedIn();
  await expect(page.getByText('24.50')).toBeVisible();
  const trip = await TestRide.ask(app, sandbox);
  await trip.accept();
  // The wallet changes during the ride, so 24.50 on the home page afterwards would be an outdated
  // amount. The new debt also exceeds the limit of one dinar.
  await owe(sandbox, '-1.25');
  await trip.cancelByClient();
  await app.button('close').click();
  await expect(page.getByRole('button', { name: /-1\.25/ })).toBeVisible();
  await app.see('contact_sales');
});
