import type { Logger } from '../platform/logger';
import type { ChannelAuthorizer } from './channel-authorizer';
import { loadRealtimeClient, type MakeClient, type RealtimeClient } from './realtime-client';

const FIRST_PAUSE = 5000;
const LONGEST_PAUSE = 30_000;

/** One captain's connection, from his start to the end of his session. Until then it never gives up. */
export class RealtimeConnection {
  private readonly joined = new Set<string>();
  private readonly end = new AbortController();
  private client?: RealtimeClient;
  private retry?: ReturnType<typeof setTimeout>;
  private failures = 0;
  private connected = false;
  /** Told each time the line is up again: what happened meanwhile was not heard. */
  onConnected: () => void = () => undefined;

  constructor(
    private readonly onEvent: (event: string, data: unknown) => void,
    private readonly authorizer: ChannelAuthorizer,
    private readonly logger: Logger,
    private readonly loadClient = loadRealtimeClient,
  ) {}

  get isConnected(): boolean {
    return this.connected;
  }

  start(): void {
    // A connection that was open when the network went is dead, though nobody has noticed it yet.
    // A moment later, so that the client's own answer to the same news does not break off this one.
    const restart = () => setTimeout(() => this.whileOpen(() => this.restart()));
    window.addEventListener('online', restart, { signal: this.end.signal });
    void this.connect();
  }

  /** Tries at once instead of after the pause. */
  restart(): void {
    this.failures = 0;
    void this.connect();
  }

  close(): void {
    this.end.abort();
    clearTimeout(this.retry);
    this.connected = false;
    this.client?.disconnect();
  }

  subscribe(channel: string): void {
    if (this.joined.has(channel)) return;
    this.joined.add(channel);
    this.client?.subscribe(channel);
  }

  unsubscribe(channel: string): void {
    if (this.joined.delete(channel)) this.client?.unsubscribe(channel);
  }

  private async connect(): Promise<void> {
    clearTimeout(this.retry);
    if (this.client) {
      this.client.disconnect();
      this.client.connect();
      clearTimeout(this.retry); // set by that disconnection
      return;
    }
    try {
      const makeClient = await this.loadClient();
      if (!this.client && !this.end.signal.aborted) this.client = this.open(makeClient);
    } catch (error) {
      this.logger.error('❌ Realtime client could not be loaded: ', error);
      this.handleDisconnection();
    }
  }

  private open(makeClient: MakeClient): RealtimeClient {
    const client = makeClient(({ socketId, channelName }, answer) => {
      this.authorizer.authorize(socketId, channelName, this.end.signal).then(
        (authorization) => this.whileOpen(() => answer(null, authorization)),
        (error) => this.whileOpen(() => answer(error, null)),
      );
    });
    client.connection.bind('state_change', ({ current }) =>
      this.whileOpen(() => this.handleConnectionStateChange(current)),
    );
    client.bind_global((event, data) => this.whileOpen(() => this.onEvent(event, data)));
    for (const channel of this.joined) client.subscribe(channel);
    client.connect();
    return client;
  }

  /** What comes after the session's end is not for whoever holds the phone now. */
  private whileOpen(run: () => void): void {
    if (!this.end.signal.aborted) run();
  }

  private handleConnectionStateChange(state: string): void {
    this.logger.debug(`📡 Pusher connection state: ${state}`);
    this.connected = state === 'connected';
    if (this.connected) {
      this.failures = 0;
      clearTimeout(this.retry);
      this.onConnected();
    }
    // The client itself stops for good when the service turns it away, and waits long when it gets no answer.
    if (state === 'disconnected' || state === 'unavailable') this.handleDisconnection();
  }

  private handleDisconnection(): void {
    if (this.end.signal.aborted) return;
    clearTimeout(this.retry);
    const pause = Math.min(FIRST_PAUSE * 2 ** this.failures, LONGEST_PAUSE);
    this.retry = setTimeout(() => {
      this.failures++;
      void this.connect();
    }, pause);
  }
}
