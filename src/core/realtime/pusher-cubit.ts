import { Cubit } from '../cubit/cubit';
import type { Json } from '../format/json';
import { textOfError } from '../network/attempt';
import type { DistanceToCaptain } from '../order/distance-to-captain';
import type { Logger } from '../platform/logger';
import type { Session } from '../session/session';
import type { AppPreferences } from '../storage/app-preferences';
import type { EventHandler, PusherManager } from './pusher-manager';
import type { PusherState } from './pusher-state';
import { stateOfAssignment, stateOfCancellation, stateOfNewOrder, stateOfTripStatus } from './ride-events';

/** These happen: the same again is news again. */
const EVENTS: readonly PusherState['kind'][] = [
  'OrderRequestReceivedState',
  'OrderCancelledByClientState',
  'NewMessageState',
];

/** Tells the app what arrives over the realtime connection. One for the whole run. */
export class PusherCubit extends Cubit<PusherState> {
  /** Removes the handlers of the events that are named after the captain. */
  private removeOwnNames: readonly (() => void)[] = [];
  /** Grows when a captain's session ends: what was begun for him ends in silence. */
  private turn = 0;

  private readonly handleChatMessage = (data: Json): void => this.emit({ kind: 'NewMessageState', data });

  constructor(
    private readonly manager: PusherManager,
    private readonly distance: DistanceToCaptain,
    private readonly preferences: AppPreferences,
    private readonly session: Session,
    private readonly logger: Logger,
  ) {
    super({ kind: 'PusherInitial' });
    const handlers: Record<string, EventHandler> = {
      'captain.assigned': (data) => void this.handleCaptainAssigned(data),
      'captain.cancelled': (data) => this.emit(stateOfCancellation(data, 'order_cancelled')),
      'new.order.request': (data) => this.handleNewOrderRequest(data),
      new_order: (data) => this.handleNewOrderRequest(data),
      'order.cancelled': (data) => this.emit(stateOfCancellation(data, 'client_cancelled_order')),
      trip_status: (data) => this.emit(stateOfTripStatus(data)),
      new_message: this.handleChatMessage,
    };
    for (const [event, handler] of Object.entries(handlers)) manager.registerEventHandler(event, handler);
  }

  get isConnected(): boolean {
    return this.manager.isConnected;
  }

  async initializePusher(): Promise<void> {
    if (!this.manager.isInitialized) this.emit({ kind: 'PusherConnecting' });
    await this.join(() => this.manager.initialize());
  }

  async retryConnection(): Promise<void> {
    this.emit({ kind: 'PusherConnecting' });
    await this.join(() => this.manager.retryConnection());
  }

  subscribeToTripChannel(bookingId: string): void {
    this.manager.subscribeToChannel(`trip.${bookingId}`);
  }

  protected override same(before: PusherState, next: PusherState): boolean {
    return !EVENTS.includes(next.kind) && super.same(before, next);
  }

  private async join(start: () => Promise<void>): Promise<void> {
    const turn = this.turn;
    try {
      await start();
      // Nothing starts while a session ends, and what was begun for its captain is not the next one's.
      if (turn !== this.turn || !this.manager.isInitialized) return;
      this.session.whileSignedIn('realtime events', () => this.forgetCaptain());
      this.listenToOwnNames();
      this.manager.subscribeToChannel('chat-channel');
      this.emit({ kind: 'PusherConnectedState' });
    } catch (error) {
      this.logger.error('❌ Failed to initialize Pusher: ', error);
      this.emit({ kind: 'PusherConnectionFailedState', message: textOfError(error), showAlert: true });
    }
  }

  private forgetCaptain(): void {
    this.turn++;
    this.ignoreOwnNames();
    this.emit({ kind: 'PusherInitial' });
  }

  private ignoreOwnNames(): void {
    for (const remove of this.removeOwnNames) remove();
  }

  /** Chat messages also come as events named by the captain's id or e-mail address. */
  private listenToOwnNames(): void {
    this.ignoreOwnNames();
    const names = [this.preferences.getCaptainUserId(), this.preferences.getUserEmail()];
    this.removeOwnNames = names
      .map((name) => String(name ?? ''))
      .filter((name) => name !== '')
      .map((name) => this.manager.registerEventHandler(name, this.handleChatMessage));
  }

  private handleNewOrderRequest(data: Json): void {
    try {
      const state = stateOfNewOrder(data);
      if (state) this.emit(state);
      if (state?.kind === 'OrderCancelledByClientState') return;
    } catch (error) {
      this.logger.error('❌ Error handling new order request event: ', error);
    }
    this.emit({ kind: 'MainGetRequestStates' });
  }

  /** May wait for the phone's position, so states of later events can come first. */
  private async handleCaptainAssigned(data: Json): Promise<void> {
    const turn = this.turn;
    try {
      const state = await stateOfAssignment(data, this.distance);
      if (turn !== this.turn) return;
      if (state) this.emit(state);
    } catch (error) {
      this.logger.error('❌ Error handling captain assigned event: ', error);
    }
    this.emit({ kind: 'MainGetRequestStates' });
  }
}
