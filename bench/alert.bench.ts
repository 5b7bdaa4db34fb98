/*
 * Measures how much processor time passes between a ride request reaching the app and its alert
 * being on screen, against the same alert drawn by a bare reference page. The app gets its
 * requests through the sandbox's socket; `requestsIn` keeps the latest one, which is then posted
 * to the reference page, so both draw the same data. `noteAlerts` runs inside the pages and leaves
 * the mark at which `workFor` stops counting. The rounds alternate between the two pages, and the
 * medians are compared.
 */
import type { BrowserContext, Page } from '@playwright/test';
import { expect } from '../e2e/app';
import { median } from './median';
import { openReference, protocolOf, test } from './phone';
import { trace, workBetween } from './processor-time';
import { report } from './table';

const TIMES = 30;

/** The newest request, as the socket has brought it. */
function requestsIn(context: BrowserContext): { last?: unknown } {
  const requests: { last?: unknown } = {};
  // The frame is JSON whose `data` is itself a JSON string, hence the second parse. Frames of
  // other events leave `last` as it was.
  const hear = ({ payload }: { payload: string | Buffer }) => {
    const { event, data } = JSON.parse(String(payload));
    if (event === 'captain.assigned') requests.last = JSON.parse(data);
  };
  // A context announces just the pages opened after this call, so it has to come before `reopen`.
  context.on('page', (page) => page.on('websocket', (socket) => socket.on('framereceived', hear)));
  return requests;
}

/** Notes each alert as soon as the frame that shows it first is done. */
function noteAlerts(): void {
  let isShown = false;
  new MutationObserver(() => {
    const wasShown = isShown;
    isShown = document.querySelector('[role="timer"]') !== null;
    // An animation callback runs before its frame is painted; the timeout set in it runs after.
    // Marking on the change from hidden to shown gives one mark per alert, however often the
    // countdown changes the page.
    if (isShown && !wasShown) requestAnimationFrame(() => setTimeout(() => performance.mark('alert painted')));
  }).observe(document, { childList: true, subtree: true });
}

async function workFor(page: Page, from: string, raise: () => Promise<unknown>): Promise<number> {
  await page.bringToFront();
  const protocol = await protocolOf(page);
  await protocol.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const events = await trace(protocol, async () => {
    // Marks of earlier alerts would otherwise add up, and the poll below waits for exactly one.
    await page.evaluate(() => performance.clearMarks());
    await raise();
    await expect.poll(() => page.evaluate(() => performance.getEntriesByName('alert painted').length)).toBe(1);
  });
  await protocol.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await protocol.detach();
  return workBetween(events, from, 'alert painted');
}

test('from a request to its alert', async ({ phone, sandbox, context }) => {
  await context.addInitScript(noteAlerts);
  const requests = requestsIn(context);
  await phone.reachHome();
  const app = await phone.reopen(sandbox);
  const times = { app: [] as number[], alone: [] as number[] };
  const request = async () => {
    let id = 0;
    times.app.push(
      await workFor(app.page, 'WebSocketReceive', async () => {
        id = (await sandbox.offerRide()).id;
      }),
    );
    await sandbox.send(`ride/${id}/cancel`);
    // The alert must be gone before the next request, or the observer would see no change and set
    // no mark.
    await expect(app.page.locator('[role="timer"]')).toHaveCount(0);
  };
  const alone = await context.newPage();
  await openReference(alone, 'alert');
  // The first request fills `requests.last`, which the reference needs in its first round. Its
  // time counts too, so `times.app` ends with 31 values and `times.alone` with 30.
  await request();
  for (let time = 0; time < TIMES; time++) {
    times.alone.push(
      await workFor(alone, 'raised', () => alone.evaluate((request) => postMessage(request), requests.last)),
    );
    await alone.evaluate(() => postMessage(''));
    await request();
  }
  if (process.env.DEBUG) console.log(times);
  const [work, reference] = [median(times.app), median(times.alone)];
  report({
    what: 'processor time from a ride request to its alert, processor slowed four times',
    figure: `${work.toFixed(0)} ms`,
    reference: `the same alert rendered alone: ${reference.toFixed(0)} ms`,
    value: work / reference,
    atMost: 1.3,
  });
});
