import type { Ride, Wanted } from '../sandbox/rides/ride';
import type { GeoPoint } from '../src/core/map/geometry';
import { type App, expect, type SandboxControls } from './app';

/** A ride in the sandbox, as the captain drives it and as the backend sees it. */
export class TestRide {
  private constructor(
    private readonly app: App,
    private readonly sandbox: SandboxControls,
    readonly ride: Ride,
  ) {}

  /** A client asks the signed-in captain. */
  static async ask(app: App, sandbox: SandboxControls, wanted: Wanted = {}): Promise<TestRide> {
    return new TestRide(app, sandbox, await sandbox.offerRide(wanted));
  }

  async accept(): Promise<void> {
    await this.app.button('accept').click();
    await expect(this.app.entry('/orderNavigation')).toBeVisible();
  }

  /** The phone tells a new position; the app's clock goes on meanwhile. */
  async driveTo({ latitude, longitude }: GeoPoint, seconds = 2): Promise<void> {
    await this.app.page.context().setGeolocation({ latitude, longitude });
    await this.app.page.clock.runFor(seconds * 1000);
  }

  async arriveAndStart(): Promise<void> {
    await this.driveTo(this.ride.from.point);
    await this.app.button('i_arrived').click();
    await this.app.button('start_trip').click();
    await expect(this.app.button('end_trip')).toBeVisible();
  }

  /** From the destination to the rating. */
  async endAndPay(): Promise<void> {
    await this.app.button('end_trip').click();
    await this.app.button('action_complete_trip').click();
    await this.app.button('confirm_payment_action').click();
  }

  async rate(): Promise<void> {
    const { app } = this;
    await app.page.getByRole('button', { name: app.text('stars_count', { count: '5' }) }).click();
    await app.button('submit_rating').click();
  }

  /** What the backend has, read anew. */
  seenByBackend = (): Promise<Ride> => this.sandbox.ride(this.ride.id);

  cancelByClient = () => this.sandbox.send(`ride/${this.ride.id}/cancel`);
  event = (event: string, data: object = {}) => this.sandbox.send(`ride/${this.ride.id}/event`, { event, data });
}
