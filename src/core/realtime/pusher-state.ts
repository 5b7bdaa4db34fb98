import type { Json } from '../format/json';
import type { OrderRequest } from '../order/order-request';

export type PusherState =
  | { kind: 'PusherInitial' }
  | { kind: 'PusherConnecting' }
  /** The start is done. Whether the line is up at this moment, `isConnected` tells. */
  | { kind: 'PusherConnectedState' }
  | { kind: 'PusherConnectionFailedState'; message: string; showAlert: boolean }
  | { kind: 'OrderRequestReceivedState'; orderRequest: OrderRequest }
  /** The id is "unknown" when the event names none: then it concerns the order in hand. */
  | { kind: 'OrderCancelledByClientState'; id: string; reason: string }
  | { kind: 'TripStatusUpdatedState'; bookingId: string; status: string; booking: Json }
  /** A chat message as it came. */
  | { kind: 'NewMessageState'; data: Json }
  /** Nothing new; it follows each ride request. */
  | { kind: 'MainGetRequestStates' };
