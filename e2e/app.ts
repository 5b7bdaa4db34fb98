import { readFileSync } from 'node:fs';
import { type BrowserContext, test as base, expect, type Page } from '@playwright/test';
import type { Interception, LoggedCall } from '../sandbox/controls';
import type { Ride, Wanted } from '../sandbox/rides/ride';

export { expect };

type Texts = Record<string, string>;
const texts = (language: string): Texts =>
  JSON.parse(readFileSync(new URL(`../assets/translation/${language}.json`, import.meta.url), 'utf8'));
const TEXTS: Record<string, Texts> = { ar: texts('ar'), en: texts('en') };

const MAP = '**/assets/map-canvas*';

/** The sandbox's controls for this journey's own world. */
export class SandboxControls {
  constructor(private readonly context: BrowserContext) {}

  async send(path: string, data: object = {}): Promise<unknown> {
    const reply = await this.context.request.post(`/sandbox/${path}`, { data });
    const text = await reply.text();
    return text ? JSON.parse(text) : undefined;
  }

  intercept = (interception: Interception) => this.send('intercept', interception);
  clear = () => this.send('clear');

  /** The channels of each open realtime connection. */
  async subscriptions(): Promise<string[][]> {
    return (await this.context.request.get('/sandbox/subscriptions')).json();
  }

  /** A client nearby asks for a ride, once the captain can hear it. */
  async offerRide(wanted: Wanted = {}): Promise<Ride> {
    await expect.poll(async () => (await this.subscriptions()).flat()).toContain('captain.881');
    return (await this.context.request.post('/sandbox/ride', { data: wanted })).json();
  }

  /** A ride as the backend has it, with every call about it in its order. */
  async ride(id: number): Promise<Ride> {
    return (await this.context.request.get(`/sandbox/ride/${id}`)).json();
  }

  /** What the sandbox keeps for tests to look at. */
  async read(path: string): Promise<unknown> {
    return (await this.context.request.get(`/sandbox/${path}`)).json();
  }

  async calls(path = ''): Promise<LoggedCall[]> {
    return (await this.context.request.get('/sandbox/calls', { params: { path } })).json();
  }
}

/** The app as the captain holds it. Texts are found by their keys, in the language of the run. */
export class App {
  constructor(
    readonly page: Page,
    private readonly language: string,
  ) {}

  text(key: string, args: Record<string, string> = {}): string {
    const text = TEXTS[this.language]?.[key];
    if (text === undefined) throw new Error(`No text "${key}" in "${this.language}"`);
    return text.replace(/\{(\w+)\}/g, (place, name) => args[name] ?? place);
  }

  entry = (name: string) => this.page.locator(`[data-entry="${name}"]:not([data-leaving])`);
  button = (key: string) => this.page.getByRole('button', { name: this.text(key), exact: true });
  see = (key: string, args?: Record<string, string>) =>
    expect(this.page.getByText(this.text(key, args)).first()).toBeVisible();

  /** The captain taps as long as there is something to tap, until he sees that it is done. */
  async insist({ button, done }: { button: string; done: string }): Promise<void> {
    const target = this.button(button);
    await expect(async () => {
      if (await target.isEnabled({ timeout: 100 }).catch(() => false)) await target.click({ timeout: 1000 });
      await this.page.clock.runFor(3000);
      await expect(this.page.getByText(this.text(done)).first()).toBeVisible({ timeout: 1000 });
    }).toPass();
  }

  /** Without a graphics card the map takes most of the time: for journeys in which nothing depends on it. */
  withoutMap = () => this.page.route(MAP, (route) => route.abort());
  withMap = () => this.page.unroute(MAP);

  /** Opens the app and lets its fixed start-up waits pass at once. */
  async start(): Promise<void> {
    await this.page.clock.install();
    await this.page.goto('/');
    await this.passStartUp();
  }

  async reload(): Promise<void> {
    await this.page.reload();
    await this.passStartUp();
  }

  private async passStartUp(): Promise<void> {
    await expect(this.entry('/')).toBeVisible();
    await this.page.clock.runFor(3100);
    // With a second window this may take so long that the next page has come and gone.
    await expect(this.entry('/')).toHaveCount(0);
    // One line after the other, as each wait begins when the one before has ended.
    for (let step = 0; step < 14; step++) await this.page.clock.runFor(400);
    await expect(this.entry('/systemInitialization')).toHaveCount(0);
  }

  async skipOnboarding(): Promise<void> {
    await this.button('skip').click();
    await expect(this.entry('/signIn')).toBeVisible();
  }

  async signIn(phone = '0790000001', password = 'captain1'): Promise<void> {
    await this.page.getByLabel(this.text('email_phone_username')).fill(phone);
    await this.page.getByLabel(this.text('password'), { exact: true }).fill(password);
    await this.button('signIn').click();
  }

  /** From a fresh phone to the first page of a signed-in captain. */
  async startSignedIn(): Promise<void> {
    await this.start();
    await this.skipOnboarding();
    await this.signIn();
    await expect(this.entry('/mainNavigation')).toBeVisible();
  }
}

export const test = base.extend<{ app: App; sandbox: SandboxControls }>({
  // Each journey has a world of its own in the sandbox.
  context: async ({ context, baseURL }, use, info) => {
    await context.addCookies([{ name: 'sandbox', value: `${info.testId}-${info.retry}`, url: baseURL }]);
    await use(context);
  },
  sandbox: async ({ context }, use) => use(new SandboxControls(context)),
  app: async ({ page, locale }, use) => use(new App(page, locale?.startsWith('ar') ? 'ar' : 'en')),
});
