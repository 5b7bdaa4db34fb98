/**
 * Who takes the orders that arrive during the captain's shift. Another feature does; `src/app` registers it, since home
 * itself knows no rides.
 */
export abstract class OrderIntake {
  /** Begins to take orders, and goes on with the one that the captain had in hand when the app was closed. */
  abstract start(): Promise<void>;
}
