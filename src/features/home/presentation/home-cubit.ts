import type { BookingEntity, GetAllBookingsUseCase } from '#booking';
import { Cubit } from '../../../core/cubit/cubit';
import { translate } from '../../../core/i18n/translate';
import type { LocationUpdateService } from '../../../core/location/location-update-service';
import { mapFailureToMessage } from '../../../core/network/typed-failures';
import type { IncomingOrderService } from '../../../core/notifications/incoming-order-service';
import type { Logger } from '../../../core/platform/logger';
import type { PusherCubit } from '../../../core/realtime/pusher-cubit';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import type { AppSecureStorage } from '../../../core/storage/app-secure-storage';
import { cachedPlace } from '../domain/cached-place';
import { isDebtTooHigh } from '../domain/debt';
import type { CaptainBookingDetails, Category, DriverLocation } from '../domain/home-entities';
import type {
  ChangeCategoryStatusUseCase,
  ChangeDriverStatusUseCase,
  GetCaptainBookingDetailsUseCase,
  GetCategoriesUseCase,
  GetCurrentLocationUseCase,
} from '../domain/home-use-cases';
import type { HomeState } from './home-state';

export interface HomeUseCases {
  changeDriverStatus: ChangeDriverStatusUseCase;
  getCurrentLocation: GetCurrentLocationUseCase;
  getCategories: GetCategoriesUseCase;
  changeCategoryStatus: ChangeCategoryStatusUseCase;
  getCaptainBookingDetails: GetCaptainBookingDetailsUseCase;
  getAllBookings: Pick<GetAllBookingsUseCase, 'call'>;
}

/** The connections that follow the captain's online switch. */
export interface HomeServices {
  location: Pick<LocationUpdateService, 'startLocationUpdates' | 'stopLocationUpdates'>;
  realtime: Pick<PusherCubit, 'initializePusher' | 'retryConnection'>;
  incomingOrders: Pick<IncomingOrderService, 'setDriverOnline'>;
}

/** How often the position is sent while the captain is online. */
const UPLOAD_SECONDS = 5;
const ACTIVE = ['accepted', 'in_progress', 'driver_arrived'];

/** Whether the captain is online, what follows from it, and what he sees of his day. */
export class HomeCubit extends Cubit<HomeState> {
  isOnline = false;
  captainBookingDetails?: CaptainBookingDetails;
  activeBooking?: BookingEntity;
  currentLocation?: DriverLocation;
  categories: readonly Category[] = [];

  private isInitialized = false;
  private readonly turns = new Map<string, number>();

  constructor(
    private readonly useCases: HomeUseCases,
    private readonly services: HomeServices,
    private readonly preferences: AppPreferences,
    private readonly secure: AppSecureStorage,
    private readonly logger: Logger,
  ) {
    super({ kind: 'HomeInitial' });
  }

  /** Every tap is answered, also when the refusal or the place is the same as before. */
  protected override same(before: HomeState, next: HomeState): boolean {
    return next.kind !== 'DriverStatusError' && next.kind !== 'LocationLoaded' && super.same(before, next);
  }

  /** Answers whether this is still the newest request for its subject. */
  private begin(subject: 'categories' | 'bookings' | 'details' | 'location'): () => boolean {
    const turn = (this.turns.get(subject) ?? 0) + 1;
    this.turns.set(subject, turn);
    return () => this.turns.get(subject) === turn;
  }

  /**
   * The start of the captain's shift, once for each visit of the main navigation. `whenConnected` runs as soon as he
   * can be found, before the loads that his page shows.
   */
  async initializeHomeScreen(whenConnected?: () => void): Promise<void> {
    if (this.isInitialized) return;
    this.isInitialized = true;
    this.emit({ kind: 'HomeLoading' });
    this.isOnline = (await this.secure.getDriverStatus()) ?? true;
    this.emit({ kind: 'DriverStatusInitialized', isOnline: this.isOnline });
    // The device side forgot it with the last session, and would not ring while the app is hidden.
    void this.services.incomingOrders.setDriverOnline(this.isOnline);

    // The backend first learns where the captain is, then he can be found.
    if (this.isOnline) await this.startLocationUpdates();
    if (this.isClosed) return; // signed out while the phone asked whether he may be located
    try {
      await this.services.realtime.initializePusher();
    } catch (error) {
      this.logger.error('❌ Failed to initialize Pusher in HomeCubit: ', error);
    }
    whenConnected?.();
    await Promise.all([
      this.getCaptainBookingDetails(),
      this.getCurrentLocation(),
      this.getCategories(),
      this.getActiveBooking(),
    ]);
  }

  toggleDriverStatus(): Promise<void> {
    return this.changeDriverStatus(!this.isOnline);
  }

  async changeDriverStatus(isOnline: boolean): Promise<void> {
    if (isOnline && isDebtTooHigh(this.preferences)) {
      this.emit({ kind: 'DriverStatusError', message: translate('debt_limit_reached') });
      return;
    }
    this.emit({ kind: 'DriverStatusLoading' });
    const captain = this.preferences.getUserId();
    const result = await this.useCases.changeDriverStatus.call({ isOnline });
    if (!result.ok) {
      this.emit({ kind: 'DriverStatusError', message: mapFailureToMessage(result.failure) });
      return;
    }
    // A late answer must not put the next captain online.
    if (captain !== this.preferences.getUserId()) return;
    this.isOnline = isOnline;
    await this.secure
      .setDriverStatus(isOnline)
      .catch((error) => this.logger.error('The online status could not be kept: ', error));
    // Nobody waits for the device side: it may take seconds to wake.
    void this.services.incomingOrders.setDriverOnline(isOnline);
    if (isOnline) await this.startLocationUpdates();
    else this.stopLocationUpdates();
    // Meanwhile the captain may have switched again.
    this.emit({ kind: 'DriverStatusChanged', isOnline: this.isOnline });
  }

  async startLocationUpdates(): Promise<void> {
    this.emit({ kind: 'LocationUpdateServiceStarting' });
    try {
      await this.services.location.startLocationUpdates();
      this.emit({ kind: 'LocationUpdateServiceStarted', intervalSeconds: UPLOAD_SECONDS });
    } catch (error) {
      this.locationFailed(`Failed to start location updates: ${error}`);
    }
  }

  stopLocationUpdates(): void {
    try {
      this.services.location.stopLocationUpdates();
      this.emit({ kind: 'LocationUpdateServiceStopped' });
    } catch (error) {
      this.locationFailed(`Failed to stop location updates: ${error}`);
    }
  }

  private locationFailed(message: string): void {
    this.emit({ kind: 'LocationUpdateServiceError', message });
    this.logger.error(`❌ ${message}`);
  }

  /** Tells the place that is known already, then the one that the phone finds. */
  async getCurrentLocation(): Promise<void> {
    const isNewest = this.begin('location');
    this.currentLocation = cachedPlace(this.preferences) ?? this.currentLocation;
    this.emit(
      this.currentLocation ? { kind: 'LocationLoaded', location: this.currentLocation } : { kind: 'LocationLoading' },
    );
    const result = await this.useCases.getCurrentLocation.call();
    if (!isNewest()) return;
    if (result.ok) {
      this.currentLocation = result.value;
      this.emit({ kind: 'LocationLoaded', location: result.value });
    } else if (!this.currentLocation) {
      this.emit({ kind: 'LocationError', message: mapFailureToMessage(result.failure) });
    }
  }

  async getActiveBooking(): Promise<void> {
    const isNewest = this.begin('bookings');
    const result = await this.useCases.getAllBookings.call();
    if (!isNewest()) return;
    if (!result.ok) {
      this.emit({ kind: 'ActiveBookingError', message: mapFailureToMessage(result.failure) });
      return;
    }
    this.activeBooking = result.value.find(({ booking }) => ACTIVE.includes(booking.statusBook))?.booking;
    if (this.activeBooking) this.emit({ kind: 'ActiveBookingLoaded', booking: this.activeBooking });
  }

  async getCategories(): Promise<void> {
    const isNewest = this.begin('categories');
    this.emit({ kind: 'CategoriesLoading' });
    const result = await this.useCases.getCategories.call();
    if (!isNewest()) return;
    if (result.ok) this.categories = result.value;
    this.emit(
      result.ok
        ? { kind: 'CategoriesLoaded', categories: result.value }
        : { kind: 'CategoriesError', message: mapFailureToMessage(result.failure) },
    );
  }

  async changeCategoryStatus(categoryId: number, status: boolean): Promise<void> {
    this.emit({ kind: 'CategoryStatusChanging', categoryId });
    const result = await this.useCases.changeCategoryStatus.call({ categoryId, status });
    const response = result.ok ? result.value : { status: false, message: mapFailureToMessage(result.failure) };
    if (!response.status) {
      const message = response.message || translate('service_switch_refused');
      this.emit({ kind: 'CategoryStatusChangeError', message, categoryId });
      return;
    }
    // A list that was asked for before the switch would show the old status.
    this.begin('categories');
    this.categories = this.categories.map((category) =>
      category.id === categoryId
        ? { ...category, pivot: { captainId: 0, categoryId, ...category.pivot, status } }
        : category,
    );
    this.emit({ kind: 'CategoryStatusChanged', response });
    this.emit({ kind: 'CategoriesLoaded', categories: this.categories });
  }

  async getCaptainBookingDetails(): Promise<void> {
    const isNewest = this.begin('details');
    this.emit({ kind: 'CaptainBookingDetailsLoading' });
    const result = await this.useCases.getCaptainBookingDetails.call();
    if (!isNewest()) return;
    if (result.ok) this.captainBookingDetails = result.value;
    this.emit(
      result.ok
        ? { kind: 'CaptainBookingDetailsLoaded', details: result.value }
        : { kind: 'CaptainBookingDetailsError', message: mapFailureToMessage(result.failure) },
    );
  }

  async retryPusherConnection(): Promise<void> {
    try {
      await this.services.realtime.retryConnection();
    } catch (error) {
      this.logger.error('❌ Failed to retry Pusher connection: ', error);
    }
  }
}
