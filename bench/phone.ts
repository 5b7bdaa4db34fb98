import type { BrowserContext, CDPSession, Page } from '@playwright/test';
import { App, expect, test as journey, type SandboxControls } from '../e2e/app';

/** The app at its own pace: no clock is moved, since time itself is measured. */
export class UnhurriedApp extends App {
  override async start(): Promise<void> {
    await this.page.goto('/');
  }

  /** From a fresh phone to the home map. */
  async reachHome(): Promise<void> {
    await this.startSignedIn();
    await expect(this.page.locator('canvas')).toBeVisible();
  }

  /** The app opened once more: no mouse has ever been over this page, as on a phone. */
  async reopen(sandbox: SandboxControls): Promise<UnhurriedApp> {
    const page = await this.page.context().newPage();
    await this.page.close();
    // Else a request may go to the page that has gone.
    await expect.poll(sandbox.subscriptions.bind(sandbox)).toEqual([]);
    const again = new UnhurriedApp(page, 'ar');
    await again.start();
    await expect(page.locator('canvas')).toBeVisible();
    return again;
  }
}

export const test = journey.extend<{ phone: UnhurriedApp }>({
  phone: async ({ page }, use) => use(new UnhurriedApp(page, 'ar')),
});

/** The build's files that pages and workers ask for from now on. */
export function filesAskedFor(context: BrowserContext): string[] {
  const paths: string[] = [];
  context.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (!/^\/(api|maps|sandbox|app)\//.test(pathname)) paths.push(pathname);
  });
  return paths;
}

/** Removes what the browser has kept of the app's files; the captain stays who he is. */
export async function forgetFiles(page: Page): Promise<void> {
  const protocol = await page.context().newCDPSession(page);
  const { origin } = new URL(page.url());
  await protocol.send('Storage.clearDataForOrigin', { origin, storageTypes: 'service_workers,cache_storage' });
  await protocol.send('Network.clearBrowserCache');
  await protocol.detach();
}

export const protocolOf = (page: Page): Promise<CDPSession> => page.context().newCDPSession(page);

/** Opens one of the pages that the app is measured against, and waits until it can be measured. */
export async function openReference(page: Page, name: string): Promise<void> {
  await page.goto(`/bench/references/${name}.html`);
  await expect(page.locator('body[data-ready]')).toBeAttached();
}
