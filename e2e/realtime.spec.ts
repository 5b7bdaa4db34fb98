/*
 * Checks that the app rejoins its realtime channels after lost connections, and that a new captain
 * gets his own channels and none of the previous one's.
 */
import type { Page } from '@playwright/test';
import { expect, type SandboxControls, test } from './app';

const MINUTE = 60_000;

/** Lets the app's time pass until it has joined exactly these channels, on one connection. */
async function expectJoined(page: Page, sandbox: SandboxControls, channels: string[]): Promise<void> {
  // Each try moves the page's clock by five seconds, which brings any waiting reconnect forward.
  const join = async () => {
    await page.clock.fastForward(5000);
    return sandbox.subscriptions();
  };
  // The outer list holds one entry per connection, so a leftover second connection fails even with
  // the right channels.
  await expect.poll(join, { timeout: 20_000, intervals: [500] }).toEqual([channels]);
}

test('five drops within an hour: the captain is reachable again each time', async ({ app, page, sandbox }) => {
  await app.startSignedIn();
  const channels = ['captain.881', 'captain.81', 'chat-channel'];
  await expectJoined(page, sandbox, channels);
  for (let drop = 1; drop <= 5; drop++) {
    // Five times twelve minutes make up the hour.
    await page.clock.fastForward(12 * MINUTE);
    await sandbox.send('drop-connection', { refuseFor: 1000 });
    expect(await sandbox.subscriptions()).toEqual([]);
    await expectJoined(page, sandbox, channels);
  }
});

test('two captains one after the other: the second hears nothing of the first', async ({ app, page, sandbox }) => {
  await app.startSignedIn();
  await expectJoined(page, sandbox, ['captain.881', 'captain.81', 'chat-channel']);

  await sandbox.intercept({ path: '/api/', status: 401 });
  await page.clock.fastForward(5000);
  await expect(app.entry('/signIn')).toBeVisible();
  await expect.poll(() => sandbox.subscriptions()).toEqual([]);

  // Lifts the 401 answers, which would otherwise meet the second captain's calls too.
  await sandbox.clear();
  await app.signIn('0790000002');
  await expectJoined(page, sandbox, ['captain.882', 'captain.82', 'chat-channel']);
});
