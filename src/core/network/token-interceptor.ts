import type { AccessToken } from '../session/access-token';
import type { AppPreferences } from '../storage/app-preferences';
import type { HttpReply, HttpRequest, Interceptor } from './http-client';
import type { TransportError } from './transport-error';

/** Paths that need no token, and whose 401 means a wrong password, not the end of a session. */
const TOKEN_FREE = [
  '/login',
  '/register',
  '/verification',
  '/forgot-password',
  '/getdatabyphone',
  '/allcities',
  '/get_car',
  '/get_color_model_car',
  '/get_manufacture_years',
];

const isTokenFree = (path: string): boolean => TOKEN_FREE.some((fragment) => path.toLowerCase().includes(fragment));

/** Ends the session when the backend no longer accepts its token. */
export interface UnauthorizedHandler {
  handleUnauthorized(): Promise<void>;
}

/** Adds the language and the captain's token, and notices a session that the backend has ended. */
export class TokenInterceptor implements Interceptor {
  /** The token that each request went out with. */
  private readonly sentWith = new WeakMap<HttpRequest, string | undefined>();

  constructor(
    private readonly preferences: AppPreferences,
    private readonly token: AccessToken,
    private readonly session: () => UnauthorizedHandler,
  ) {}

  async onRequest(request: HttpRequest): Promise<void> {
    request.headers['Accept-Language'] = this.preferences.getLanguageCode().toLowerCase() === 'ar' ? 'ar' : 'en';
    if (isTokenFree(request.path)) return;
    const token = await this.token.read();
    this.sentWith.set(request, token);
    if (token) request.headers.Authorization = `Bearer ${token}`;
  }

  onResponse({ request, status }: HttpReply): void {
    if (status === 401) void this.refused(request);
  }

  async onError({ request, reply }: TransportError): Promise<void> {
    if (reply?.status === 401) await this.refused(request);
  }

  private async refused(request: HttpRequest): Promise<void> {
    if (isTokenFree(request.path)) return;
    // A late answer to an earlier captain's token says nothing about the session of today.
    if (this.sentWith.get(request) !== (await this.token.read())) return;
    await this.session().handleUnauthorized();
  }
}
