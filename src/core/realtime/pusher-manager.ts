import { isObject, type Json, parseObject } from '../format/json';
import type { Logger } from '../platform/logger';
import type { Session } from '../session/session';
import type { AppPreferences } from '../storage/app-preferences';
import type { RealtimeConnection } from './realtime-connection';

export type EventHandler = (data: Json) => void;
export type OpenConnection = (onEvent: (event: string, data: unknown) => void) => RealtimeConnection;

/**
 * The app's one realtime connection: the captain's channels, and one handler for each event name.
 * Handlers stay when the captain changes; connection and channels are his own and end with his session.
 */
export class PusherManager {
  private readonly handlers = new Map<string, EventHandler>();
  private connection?: RealtimeConnection;
  private readonly connectedListeners = new Set<() => void>();

  constructor(
    private readonly openConnection: OpenConnection,
    private readonly preferences: AppPreferences,
    private readonly session: Session,
    private readonly logger: Logger,
  ) {}

  get isInitialized(): boolean {
    return this.connection !== undefined;
  }

  get isConnected(): boolean {
    return this.connection?.isConnected ?? false;
  }

  /** Fails only when nobody is signed in. The connection itself may come later, and comes back by itself. */
  async initialize(): Promise<void> {
    if (this.connection || this.session.isEnding) return;
    const channels = this.captainChannels();
    const connection = this.openConnection((event, data) => this.handleEvent(event, data));
    this.connection = connection;
    this.session.whileSignedIn('realtime connection', () => this.disconnect());
    for (const channel of channels) connection.subscribe(channel);
    connection.onConnected = () => {
      for (const listener of this.connectedListeners) listener();
    };
    connection.start();
  }

  /** After each connection: events that came while there was none are lost, so what matters must be asked for. */
  onConnected(listener: () => void): void {
    this.connectedListeners.add(listener);
  }

  /** The backend speaks to the person on one channel and to his captain's profile on another. */
  private captainChannels(): string[] {
    const ids = [this.preferences.getUserId(), this.preferences.getCaptainProfileId()];
    const channels = ids.filter((id) => id !== undefined).map((id) => `captain.${id}`);
    if (channels.length === 0) throw new Error('User ID is required for Pusher initialization');
    return channels;
  }

  /** Without a connection there is no captain whom the channel could belong to. */
  subscribeToChannel(channel: string): void {
    if (this.connection) this.connection.subscribe(channel);
    else this.logger.error(`❌ Failed to subscribe to channel: ${channel} - not initialized`);
  }

  unsubscribeFromChannel(channel: string): void {
    this.connection?.unsubscribe(channel);
  }

  /** Replaces the event's earlier handler. Call the result to remove this one. */
  registerEventHandler(event: string, handler: EventHandler): () => void {
    this.handlers.set(event, handler);
    return () => {
      if (this.handlers.get(event) === handler) this.handlers.delete(event);
    };
  }

  async retryConnection(): Promise<void> {
    if (!this.connection) await this.initialize();
    else if (!this.isConnected) this.connection.restart();
  }

  disconnect(): void {
    this.connection?.close();
    this.connection = undefined;
  }

  private handleEvent(event: string, data: unknown): void {
    if (event.startsWith('pusher:')) return;
    const content = typeof data === 'string' ? parseObject(data) : data;
    if (!isObject(content) || Object.keys(content).length === 0) return;
    try {
      this.handlers.get(event)?.(content);
    } catch (error) {
      // Without the event's name: some events are named by the captain's e-mail address.
      this.logger.error('❌ Error processing event: ', error);
    }
  }
}
