import type { GeoPoint } from '../map/geometry';
import type { Logger } from '../platform/logger';
import type { Session } from '../session/session';
import type { AppPreferences } from '../storage/app-preferences';
import type { Position, PositionSource } from './position-source';
import type { UpdateCaptainLocationUseCase } from './update-captain-location';

const UPLOAD_INTERVAL = 5000;
const UPLOAD_LIMIT = 4000;
const SEARCH_LIMIT = 3000;
/** Metres. */
const DISTANCE_FILTER = 2;

/** What lasts from a start to the next stop. Whoever waited meanwhile finds it ended. */
class Run {
  readonly end = new AbortController();
  timer?: ReturnType<typeof setInterval>;
  stopWatching?: () => void;
  isBusy = false;

  get hasEnded(): boolean {
    return this.end.signal.aborted;
  }

  stop(): void {
    this.end.abort();
    clearInterval(this.timer);
    this.stopWatching?.();
  }
}

/** Sends the captain's position every 5 seconds while he is online. Moves are only recorded; the clock sends. */
export class LocationUpdateService {
  private run?: Run;
  private updateInterval = UPLOAD_INTERVAL;

  constructor(
    private readonly positions: PositionSource,
    private readonly upload: UpdateCaptainLocationUseCase,
    private readonly preferences: AppPreferences,
    private readonly session: Session,
    private readonly logger: Logger,
  ) {}

  /** Where the captain is while he is reported; stored coordinates never count. */
  get lastFix(): Position | undefined {
    return this.run && this.positions.lastKnown;
  }

  get isRunning(): boolean {
    return this.run !== undefined;
  }

  /** Ends once the captain has answered whether he may be located. The first upload goes out by itself. */
  async startLocationUpdates(): Promise<void> {
    if (this.run || this.session.isEnding || !this.preferences.isLoggedInUser()) return;
    const run = new Run();
    this.run = run;
    this.session.whileSignedIn('location updates', () => this.stopLocationUpdates());
    await this.checkLocationPermissions();
    if (run.hasEnded) return;
    this.startTimer(run);
    void this.tick(run);
  }

  stopLocationUpdates(): void {
    this.run?.stop();
    this.run = undefined;
  }

  setUpdateInterval(milliseconds: number): void {
    if (milliseconds === this.updateInterval) return;
    this.updateInterval = milliseconds;
    if (this.run?.timer) this.startTimer(this.run);
  }

  private startTimer(run: Run): void {
    clearInterval(run.timer);
    run.timer = setInterval(() => void this.tick(run), this.updateInterval);
  }

  private async checkLocationPermissions(): Promise<void> {
    try {
      let permission = await this.positions.permission();
      if (permission === 'denied') permission = await this.positions.requestPermission();
      if (permission !== 'granted') this.logger.error(`❌ Location permissions ${permission}`);
    } catch (error) {
      this.logger.error('❌ Error checking location permissions: ', error);
    }
  }

  private async tick(run: Run): Promise<void> {
    if (run.isBusy) return;
    run.isBusy = true;
    try {
      await this.updateLocation(run);
    } catch (error) {
      this.logger.debug(`⚠️ Failed to process location update: ${error}`);
    } finally {
      run.isBusy = false;
    }
  }

  private async updateLocation(run: Run): Promise<void> {
    if (!this.preferences.isLoggedInUser()) {
      this.stopLocationUpdates(); // signed out in another window
      return;
    }
    // The captain may allow it in the browser's settings at any time, and also take it back.
    const isAllowed = (await this.positions.permission()) === 'granted';
    if (run.hasEnded || !isAllowed) return;
    run.stopWatching ??= this.positions.watch((position) => this.savePositionToPreferences(position), {
      distanceFilter: DISTANCE_FILTER,
    });

    const place = this.positions.lastKnown ?? this.storedPlace() ?? (await this.search());
    if (run.hasEnded || !place) return;
    await this.sendLocationToServer(place, run);
  }

  private savePositionToPreferences({ latitude, longitude }: Position): void {
    // What cannot be stored is only missing as a first guess after the next start.
    Promise.all([this.preferences.setDriverLatitude(latitude), this.preferences.setDriverLongitude(longitude)]).catch(
      (error) => this.logger.debug(`⚠️ The position could not be stored: ${error}`),
    );
  }

  private storedPlace(): GeoPoint | undefined {
    const latitude = this.preferences.getDriverLatitudeSync();
    const longitude = this.preferences.getDriverLongitudeSync();
    return latitude && longitude ? { latitude, longitude } : undefined;
  }

  private async search(): Promise<Position | undefined> {
    try {
      return await this.positions.current(SEARCH_LIMIT, 'medium');
    } catch (error) {
      this.logger.debug(`⚠️ ${error}`);
      return undefined;
    }
  }

  private async sendLocationToServer(place: GeoPoint, run: Run): Promise<void> {
    const limit = new AbortController();
    const timer = setTimeout(() => limit.abort(), UPLOAD_LIMIT);
    const result = await this.upload.call(place, AbortSignal.any([run.end.signal, limit.signal]));
    clearTimeout(timer);
    if (!result.ok && !run.hasEnded) {
      this.logger.error(`❌ Failed to update location on server: ${result.failure}`);
    }
  }
}
