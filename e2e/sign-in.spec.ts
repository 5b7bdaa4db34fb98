/*
 * Checks everything that lies between opening the app and being signed in: a session that outlasts
 * a restart, sign-ins that lead elsewhere, and starts under maintenance, with an old version or on
 * a weak network. Special backend answers are set up with sandbox.intercept before the action that
 * calls for them. The numbers ending in 3, 4 and 5 belong to seeded captains, each in another
 * account state.
 */
import { expect, test } from './app';

test('a captain signs in, closes the app and is still signed in @both', async ({ app, page }) => {
  await app.startSignedIn();
  await app.reload();
  await expect(app.entry('/mainNavigation')).toBeVisible();
  // The token lies in no plain store.
  const plain = await page.evaluate(async () => {
    // IndexedDB reports through events, so each request is wrapped in a promise before its result
    // is read.
    const open = indexedDB.open('captain');
    await new Promise((resolve) => {
      open.onsuccess = resolve;
    });
    const all = open.result.transaction('prefs').objectStore('prefs').getAll();
    await new Promise((resolve) => {
      all.onsuccess = resolve;
    });
    // As one string, a token is found however deep it is nested.
    return JSON.stringify([all.result, localStorage]);
  });
  // The phone number proves that the stores were really read; on empty ones the next check would
  // pass without meaning anything.
  expect(plain).toContain('962790000001');
  // Every token that the sandbox hands out begins with this.
  expect(plain).not.toContain('sandbox-');
});

test.describe('a sign-in that does not lead in @both', () => {
  test('wrong password', async ({ app }) => {
    await app.start();
    await app.skipOnboarding();
    // As an Arabic keyboard writes it.
    await app.signIn('٠٧٩٠٠٠٠٠٠١', 'something else');
    // This is the backend's own message, word for word as signIn in the sandbox sends it.
    await expect(app.page.getByRole('alert')).toHaveText('رقم الهاتف أو كلمة المرور غير صحيحة');
    await expect(app.entry('/signIn')).toBeVisible();
  });

  test('wrong fields', async ({ app, sandbox }) => {
    await app.start();
    await app.skipOnboarding();
    await app.signIn('0761234567', '123');
    await app.see('validation.invalid_phone');
    await app.see('validation.password_min_length');
    // Both fields are judged in the app, so no call may have gone out.
    expect(await sandbox.calls('/login')).toEqual([]);
  });

  test('no network', async ({ app, sandbox }) => {
    await app.start();
    await app.skipOnboarding();
    await sandbox.intercept({ path: '/login', drop: true });
    await app.signIn();
    await expect(app.page.getByRole('alert')).toHaveText(app.text('No internet connection'));
  });

  test('an account under review', async ({ app }) => {
    await app.start();
    await app.skipOnboarding();
    await app.signIn('0790000003');
    await app.see('account_pending_title');
  });

  test('an account that is not verified', async ({ app }) => {
    await app.start();
    await app.skipOnboarding();
    await app.signIn('0790000004');
    await expect(app.entry('/verification')).toBeVisible();
    await app.see('verify_your_account');
  });

  test('a banned account', async ({ app }) => {
    await app.start();
    await app.skipOnboarding();
    await app.signIn('0790000005');
    await app.see('account_suspended');
    await expect(app.page.getByRole('alertdialog')).toContainText('تم إيقاف حسابك لمخالفة الشروط.');
  });
});

test('maintenance covers the app until the service is back @both', async ({ app, sandbox }) => {
  await sandbox.intercept({ path: '/setting', times: 1, body: { status: false, message: 'Under maintenance' } });
  await app.start();
  await app.see('maintenance_title');
});

test('a version that is too old can only be updated @both', async ({ app, sandbox }) => {
  await sandbox.intercept({ path: '/app-version', body: { status: true, data: { min_version: 'v9.1' } } });
  await app.start();
  await app.see('force_update_title');
  await expect(app.page.getByText('v9.1')).toBeVisible();

  await app.page.getByText('v9.1').click();
  for (let press = 0; press < 3; press++) await app.page.goBack();
  await app.see('force_update_title');

  // Listen before the tap, or the page could have loaded before anyone waits for it.
  const started = app.page.waitForEvent('load');
  await app.button('update_now').click();
  await started;
});

test('a start on a weak network goes on until the first page is there', async ({ app, page }) => {
  // The addresses that were broken off once; a second request for the same one goes through.
  const lost = new Set<string>();
  // Each of these files breaks off the first time that it is asked for.
  await page.route(/ar-[^/]*\.json|system-initialization-screen|on-boarding-screen/, async (route) => {
    if (lost.has(route.request().url())) return route.continue();
    lost.add(route.request().url());
    return route.abort();
  });
  await page.clock.install();
  await page.goto('/');
  // Each round moves the page's clock on by half a second, so pauses between the app's attempts
  // pass quickly.
  await expect(async () => {
    await page.clock.runFor(500);
    await expect(app.entry('/onBoarding')).toBeVisible({ timeout: 100 });
  }).toPass();
  await app.see('skip');
  // One for each alternative in the pattern. Fewer would mean that a file was never asked for and
  // its failure not tested.
  expect(lost.size).toBe(3);
});
