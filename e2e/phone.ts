import type { Page, Worker } from '@playwright/test';

/** Asked for its notifications while it is showing one, the browser forgets that one: here they take turns. */
function showInTurn(): void {
  const { prototype } = ServiceWorkerRegistration;
  const show = prototype.showNotification;
  prototype.showNotification = function (...args) {
    return navigator.locks.request('notifications', () => show.apply(this, args));
  };
}

/** The phone around the app: it receives push messages, shows notifications and lets the captain tap them. */
export class Phone {
  private constructor(
    private readonly worker: Worker,
    private readonly deliver: (message: object) => Promise<unknown>,
  ) {}

  static async around(page: Page, { allowsNotifications = true } = {}): Promise<Phone> {
    const context = page.context();
    const { origin } = new URL(page.url());
    if (allowsNotifications) await context.grantPermissions(['geolocation', 'notifications']);
    const worker = context.serviceWorkers()[0] ?? (await context.waitForEvent('serviceworker'));
    await Promise.all([worker.evaluate(showInTurn), page.evaluate(showInTurn)]);
    // The line to the browser hangs on a page that stays open when the app is closed.
    const line = await context.newCDPSession(await context.newPage());
    const registered = new Promise<string>((resolve) => {
      line.on('ServiceWorker.workerRegistrationUpdated', ({ registrations }) => {
        const [registration] = registrations;
        if (registration) resolve(registration.registrationId);
      });
    });
    await line.send('ServiceWorker.enable');
    const registrationId = await registered;
    return new Phone(worker, (message) =>
      line.send('ServiceWorker.deliverPushMessage', { origin, registrationId, data: JSON.stringify(message) }),
    );
  }

  push = (data: object, notification?: object) =>
    this.deliver({ from: '1', fcmMessageId: '1', data, ...(notification && { notification }) });

  notifications = () =>
    this.worker.evaluate(async () => {
      const { registration } = self as unknown as ServiceWorkerGlobalScope;
      const shown = await navigator.locks.request('notifications', () => registration.getNotifications());
      return shown.map(({ title, body, tag }) => ({ title, body, tag }));
    });

  /** Presses a button of the newest notification; without a name, the notification itself. */
  press = (action = '') =>
    this.worker.evaluate(async (action) => {
      const { registration } = self as unknown as ServiceWorkerGlobalScope;
      const notification = (await registration.getNotifications()).at(-1);
      if (!notification) throw new Error('There is no notification');
      // The browser brings a page to the front only after a real tap.
      WindowClient.prototype.focus = async function () {
        return this;
      };
      self.dispatchEvent(new NotificationEvent('notificationclick', { notification, action }));
    }, action);

  /** Puts another app in front, as the worker sees it: the browser of the tests hides no page. */
  hideApp = () =>
    this.worker.evaluate(() => {
      Object.defineProperty(WindowClient.prototype, 'visibilityState', { get: () => 'hidden' });
    });

  /** Moves the worker's clock, which then stands still. */
  pass = (milliseconds: number) =>
    this.worker.evaluate((milliseconds) => {
      const then = Date.now() + milliseconds;
      Date.now = () => then;
    }, milliseconds);
}
