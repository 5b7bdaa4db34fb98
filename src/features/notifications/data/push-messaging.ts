import type { Logger } from '../../../core/platform/logger';
import { settings } from '../../../core/platform/settings';

const CHECK_AGAIN = 12 * 60 * 60 * 1000;

const isConfigured = (): boolean => settings.pushApiKey !== '' && settings.pushAppId !== '';

/**
 * The push service, asked for this phone's token only: the messages come to the app's own worker.
 * Without push settings there is no token, and the service's code is never loaded.
 */
export class PushMessaging {
  private client?: Promise<() => Promise<string>>;
  private token?: string;

  constructor(private readonly logger: Logger) {}

  async requestPermission(): Promise<void> {
    if ('Notification' in globalThis && Notification.permission === 'default') await Notification.requestPermission();
  }

  async getToken(): Promise<string | undefined> {
    if (!isConfigured()) return undefined;
    this.client ??= connect().catch((error) => {
      this.client = undefined;
      throw error;
    });
    const readToken = await this.client;
    this.token = await readToken();
    return this.token;
  }

  /** The service tells nobody that it has changed a token, so an app that stays open for days asks now and then. */
  onTokenRefresh(listener: (token: string) => void): () => void {
    const check = async () => {
      const before = this.token;
      const token = await this.getToken();
      if (token && token !== before) listener(token);
    };
    const timer = setInterval(
      () => check().catch((error) => this.logger.debug(`ℹ️ FCM token not checked: ${error}`)),
      CHECK_AGAIN,
    );
    return () => clearInterval(timer);
  }
}

async function connect(): Promise<() => Promise<string>> {
  const [{ initializeApp }, { getMessaging, getToken }, serviceWorkerRegistration] = await Promise.all([
    import('firebase/app'),
    import('firebase/messaging'),
    navigator.serviceWorker.ready,
  ]);
  const app = initializeApp({
    apiKey: settings.pushApiKey,
    appId: settings.pushAppId,
    messagingSenderId: settings.pushSenderId,
    projectId: settings.pushProjectId,
    storageBucket: settings.pushStorageBucket,
  });
  const messaging = getMessaging(app);
  return () => getToken(messaging, { vapidKey: settings.pushVapidKey || undefined, serviceWorkerRegistration });
}
