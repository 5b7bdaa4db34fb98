import type { ComponentType } from 'react';

/**
 * Who takes the orders that arrive during the captain's shift. Another feature does; `src/app` registers it, since home
 * itself knows no rides.
 */
export abstract class OrderIntake {
  /** Hears every order from now on. It comes before the connection that brings them. */
  abstract listen(): Promise<void>;
  /** Goes on with the order that the captain had in hand when the app was closed. */
  abstract restore(): Promise<void>;
  /** Leads back to the order in hand; it shows itself only while there is one. */
  abstract readonly ReturnButton: ComponentType;
}
