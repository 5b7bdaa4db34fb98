import { firstOf, isYes, type Json, objectOf, textOf } from '../format/json';
import { openLink } from '../platform/links';
import type { Logger } from '../platform/logger';
import { settings } from '../platform/settings';
import type { AccessToken } from '../session/access-token';
import type { AppPreferences } from '../storage/app-preferences';
import type { GlobalOverlayService } from '../widgets/global-overlay-service';
import { HttpClient, type RequestOptions } from './http-client';
import { formOf } from './send';
import { TransportError } from './transport-error';
import { extractSemver, isVersionOlder } from './versions';

export interface AppVersionInfo {
  currentVersion: string;
  minimumVersion?: string;
  latestVersion?: string;
  force: boolean;
  available: boolean;
  title?: string;
  url: string;
  type: string;
}

const MINIMUM = [
  'min_version',
  'minimum_version',
  'minVersion',
  'min',
  'min_ver',
  'min_app_version',
  'minimum_app_version',
  'least_version',
];
const LATEST = [
  'latest_version',
  'version',
  'new_version',
  'latest',
  'latestVersion',
  'app_version',
  'latest_app_version',
];
const FORCE = ['force_update', 'is_force', 'is_mandatory', 'force'];
const MESSAGE = ['message', 'msg', 'description'];
const DOWNLOAD = ['download_url', 'store_url', 'url'];

/** The trimmed text; nothing for an empty one and for the word "null". */
function meant(value: unknown): string | undefined {
  const text = textOf(value)?.trim();
  return text && text.toLowerCase() !== 'null' ? text : undefined;
}

const payloadOf = (body: unknown): Json => objectOf(objectOf(body)?.data) ?? objectOf(body) ?? {};

/** Asks at the start whether the service is open and whether this version may still be used. */
export class AppVersionService {
  /** Its own client: the session has nothing to do with these two questions. */
  private readonly client = new HttpClient({
    baseUrl: settings.apiBaseUrl,
    timeout: 10_000,
    accepts: (status) => (status >= 200 && status <= 299) || status === 426,
  });
  private check?: Promise<AppVersionInfo | undefined>;

  constructor(
    private readonly version: { name: string; build: string },
    private readonly preferences: AppPreferences,
    private readonly token: AccessToken,
    private readonly overlays: GlobalOverlayService,
    private readonly logger: Logger,
  ) {}

  async checkAll(): Promise<void> {
    await this.checkMaintenance();
    await this.checkAppVersion();
  }

  /** Once per run; later and simultaneous callers get the same answer. */
  checkAppVersion(): Promise<AppVersionInfo | undefined> {
    this.check ??= this.performVersionCheck();
    return this.check;
  }

  private async headers(): Promise<Record<string, string>> {
    const token = await this.token.read();
    return {
      'Accept-Language': this.preferences.getLanguageCode().toLowerCase() === 'en' ? 'en' : 'ar',
      ...(token && { Authorization: `Bearer ${token}` }),
    };
  }

  private async checkMaintenance(): Promise<void> {
    try {
      const { body } = await this.client.request('GET', '/setting', { headers: await this.headers() });
      // The envelope's own "status": true means that the reply went well, not that the service is closed.
      const closed = objectOf(body)?.status === false || isYes(objectOf(objectOf(body)?.data)?.maintenance);
      if (closed) this.overlays.showMaintenanceOverlay();
    } catch (error) {
      this.logger.debug(`Maintenance could not be asked for: ${error}`);
    }
  }

  private async performVersionCheck(): Promise<AppVersionInfo | undefined> {
    try {
      const payload = payloadOf(await this.askForPolicy());
      const info = this.judge(payload);
      if (info.force) {
        this.overlays.showForceUpdateOverlay(info.url, meant(firstOf(payload, MESSAGE)), {
          platform: 'android',
          currentVersion: info.currentVersion,
          requiredVersion: info.latestVersion ?? info.minimumVersion,
        });
      } else {
        this.overlays.dismissForceUpdateOverlay();
      }
      return info;
    } catch (error) {
      this.logger.error('⚠️ [AppVersionService] Version check failed (non-blocking): ', error);
      return undefined;
    }
  }

  /** As a form, then as JSON, then as a query: backends differ in what they read. A refusal with a body is an answer. */
  private async askForPolicy(): Promise<unknown> {
    const fields = {
      type: 'captain',
      platform: 'android',
      app_version: this.version.name,
      build_number: this.version.build,
    };
    const headers = await this.headers();
    const ask = async (method: 'POST' | 'GET', options: RequestOptions) =>
      (await this.client.request(method, '/app-version', { headers, ...options })).body;
    const answerOr = (next: () => Promise<unknown>) => (error: unknown) => {
      if (!(error instanceof TransportError)) throw error;
      return error.reply?.body ?? next();
    };
    return ask('POST', { body: formOf(fields) }).catch(
      answerOr(() => ask('POST', { body: fields }).catch(answerOr(() => ask('GET', { query: fields })))),
    );
  }

  private judge(payload: Json): AppVersionInfo {
    const version = (keys: readonly string[]) => {
      const text = meant(firstOf(payload, keys));
      return text && extractSemver(text);
    };
    const currentVersion = this.version.name;
    const minimum = version(MINIMUM);
    const latestVersion = version(LATEST);
    const newer = isVersionOlder(currentVersion, latestVersion ?? '');
    const belowMinimum = isVersionOlder(currentVersion, minimum ?? '');
    return {
      currentVersion,
      minimumVersion: minimum ?? latestVersion,
      latestVersion,
      // The flag alone forces nothing, and a minimum version decides without it.
      force: minimum ? belowMinimum : newer && isYes(firstOf(payload, FORCE)),
      available: newer || belowMinimum,
      title: textOf(payload.title),
      url: meant(payload.android_url) ?? meant(firstOf(payload, DOWNLOAD)) ?? settings.appDownloadUrl,
      type: textOf(payload.type) ?? 'captain',
    };
  }

  /** Opens the page with the new version. A reply may name only a secure web address. */
  openStore(address: string | undefined): boolean {
    const named = meant(address);
    if (named?.startsWith('https://') && openLink(named)) return true;
    return openLink(settings.appDownloadUrl) || openLink(settings.appStoreListing);
  }
}
