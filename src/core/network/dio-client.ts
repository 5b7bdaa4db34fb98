import { HttpClient, type Interceptor } from './http-client';

const TIMEOUT = 30_000;

/** The one client through which every call to the backend goes. The order of its interceptors is fixed. */
export class DioClient {
  readonly client: HttpClient;

  constructor(baseUrl: string, interceptors: readonly Interceptor[]) {
    this.client = new HttpClient({ baseUrl, interceptors, timeout: TIMEOUT });
  }
}
