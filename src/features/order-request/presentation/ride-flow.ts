import { mainNavigationRoute } from '#home';
import { translate } from '../../../core/i18n/translate';
import type { Entry, Navigator } from '../../../core/navigation/navigator';
import type { NotificationHelper } from '../../../core/notifications/notification-helper';
import type { AppRefreshHelper } from '../../../core/platform/app-refresh-helper';
import type { BackgroundServiceManager } from '../../../core/platform/background-service-manager';
import type { Session } from '../../../core/session/session';
import { showModernSnackBar } from '../../../core/widgets/snack-bars';
import { orderNavigationRoute, orderRequestSheet, requestErrorDialog, tripCancelledDialog } from '../order-request';
import type { OrderRequestCubit, OrderRequestState } from './request/order-request-cubit';
import type { RideIntake } from './request/ride-intake';
import type { RideWindow } from './ride-window';
import type { LayoutCubit } from './trip/layout-cubit';
import type { OrderNavigationCubit, OrderNavigationState } from './trip/order-navigation-cubit';

const isHome = ({ route }: Entry) => route.name === mainNavigationRoute.name;

/** Turns what happens to a ride into what the captain sees and hears, on whichever page he is. */
export class RideFlow {
  private isStarted = false;
  /** The request whose alert is up, by its booking. */
  private alertFor?: string;
  private isTold = false;

  constructor(
    private readonly requests: OrderRequestCubit,
    private readonly trip: OrderNavigationCubit,
    private readonly layout: LayoutCubit,
    private readonly intake: RideIntake,
    private readonly navigator: Navigator,
    private readonly alerts: NotificationHelper,
    private readonly tripService: BackgroundServiceManager,
    private readonly refresh: AppRefreshHelper,
    private readonly session: Session,
    private readonly window: RideWindow,
  ) {}

  /**
   * At each start of the main navigation. `goOn` looks for the ride in hand. Rides outlive the pages that show them, but
   * not their captain's session.
   */
  start(goOn: () => void): void {
    const release = () => {
      this.requests.stop();
      this.trip.suspend();
    };
    this.session.whileSignedIn('rides', release);
    this.window.start(release, goOn);
    if (!this.isStarted) {
      this.isStarted = true;
      this.requests.listen((state) => this.requestChanged(state));
      this.trip.listen((state) => this.tripChanged(state));
      // The captain looks at the road: he hears that the backend has taken his step.
      this.layout.listen(({ kind }) => kind === 'RideUpdateSuccess' && this.alerts.playSystemSoundAndVibrate());
      this.intake.start(goOn);
    }
    void this.intake.askPhoneAlert();
  }

  /** The trip that was under way when the app was closed. */
  resumeTrip(status: string): void {
    const { trip } = this.trip;
    if (!trip) return;
    void this.tripService.startTripService('🚗 رحلة نشطة', `الرحلة جارية للرقم ${trip.order.id}`, status);
    this.openTrip();
  }

  /** Brings the trip under way back on screen; there is one page for it. */
  openTrip(): void {
    if (this.trip.trip && !this.navigator.isOpen(orderNavigationRoute)) {
      void this.navigator.push(orderNavigationRoute, undefined);
    }
  }

  private requestChanged(state: OrderRequestState): void {
    if (state.kind === 'OrderRequestReceived') {
      if (this.alertFor !== state.order.id) this.raiseAlert(state.order.id);
      if (state.answer) this.alerts.stopSoundAndVibration();
      return;
    }
    this.removeAlert();
    switch (state.kind) {
      case 'OrderRequestAccepted':
        void this.tripService.onTripAccepted(state.order.clientName, state.order.pickupAddress);
        void this.trip.open(state.order);
        this.requests.completeCurrentOrder();
        this.openTrip();
        break;
      case 'OrderRequestCancelledByClient':
        this.alerts.playCancellationAlert();
        showModernSnackBar(translate('client_cancelled_request'), 'warning');
        break;
      case 'OrderRequestError':
        void this.navigator.push(requestErrorDialog, state.failure, { closesOnTapOutside: false });
    }
  }

  private raiseAlert(bookingId: string): void {
    this.alerts.playNewOrderAlert();
    if (this.alertFor === undefined) this.showAlert();
    this.alertFor = bookingId;
  }

  private showAlert(): void {
    void this.navigator.push(orderRequestSheet, undefined, { dismissible: false });
  }

  private removeAlert(): void {
    if (this.alertFor === undefined) return;
    this.alertFor = undefined;
    this.alerts.stopSoundAndVibration();
    const alert = this.navigator.open.find(({ route }) => route.name === orderRequestSheet.name);
    if (alert) this.navigator.close(alert.id);
  }

  private tripChanged(state: OrderNavigationState): void {
    switch (state.kind) {
      case 'NoTrip':
        if (this.navigator.isOpen(orderNavigationRoute)) this.navigator.popUntil(isHome);
        break;
      case 'TripRunning':
        if (state.trip.isUnsaved && !this.isTold) showModernSnackBar(translate('trip_not_saved'), 'warning');
        this.isTold = state.trip.isUnsaved ?? false;
        break;
      case 'TripCancelledByClient':
        this.alerts.playCancellationAlert();
        void this.leaveTrip(async () => {
          await this.navigator.push(tripCancelledDialog, { reason: state.reason }, { dismissible: false });
          this.alerts.stopSoundAndVibration();
        });
        break;
      case 'TripCancelled':
        showModernSnackBar(translate('success_trip_cancelled'), 'warning');
        void this.leaveTrip();
        break;
      case 'TripFinished':
        void this.leaveTrip();
    }
  }

  private async leaveTrip(farewell?: () => Promise<void>): Promise<void> {
    void this.tripService.stopTripService();
    await farewell?.();
    this.refresh.refreshCaptainOrderData();
    // Home has been waiting beneath, with its map; it need not be built again.
    if (this.navigator.isOpen(mainNavigationRoute)) this.navigator.popUntil(isHome);
    else await this.navigator.removeUntil(mainNavigationRoute, undefined);
    // The next request may have come while the last client was being rated.
    if (this.alertFor !== undefined && !this.navigator.isOpen(orderRequestSheet)) this.showAlert();
  }
}
