import { distanceBetween, type GeoPoint } from '../map/geometry';
import { onLifecycleChange } from '../platform/app-lifecycle';
import { PositionError, type PositionPhone, type RawPosition } from './position-phone';

export interface Position extends GeoPoint {
  /** When the app got it, in milliseconds by the phone's clock. */
  time: number;
  /** Metres. */
  accuracy: number;
  /** Metres a second; absent when the phone can't tell. */
  speed?: number;
  /** Degrees clockwise from north; absent when the phone can't tell, as while it stands. */
  heading?: number;
}

/**
 * `denied` can still be asked for, `deniedForever` can't. A phone whose location is switched off says `denied` too:
 * asking then leads to its switch.
 */
export type LocationPermission = 'granted' | 'denied' | 'deniedForever';

interface WatchOptions {
  /** Metres from the last told position within which no new one is told. */
  distanceFilter?: number;
  onError?: (error: PositionError) => void;
}

interface Watcher extends WatchOptions {
  listener: (position: Position) => void;
  last?: Position;
}

/**
 * The one source of positions: everyone who follows the captain shares one watch of the phone.
 * While the app is hidden the phone tells nothing. Whoever measures must not take that silence for standing still.
 */
export class PositionSource {
  private readonly watchers = new Set<Watcher>();
  private closeWatch?: () => void;
  /** What the open watch told last. */
  private watched?: Position;
  private newest?: Position;

  constructor(
    private readonly phone: PositionPhone = navigator.geolocation,
    private readonly permissions: Pick<Permissions, 'query'> = navigator.permissions,
  ) {}

  /** The newest position that anyone was told since the app was opened. */
  get lastKnown(): Position | undefined {
    return this.newest;
  }

  async permission(): Promise<LocationPermission> {
    // When the captain takes it back, the phone ends the watch. The browser keeps each answer as long as the page lives.
    if (this.watched) return 'granted';
    const { state } = await this.permissions.query({ name: 'geolocation' });
    if (state === 'granted') this.open(); // a watch that had been refused goes on
    return state === 'granted' ? 'granted' : state === 'denied' ? 'deniedForever' : 'denied';
  }

  /** Shows the phone's own question, where it may still be asked. */
  async requestPermission(): Promise<LocationPermission> {
    await new Promise<void>((answered) => {
      // With no time left for a position, either callback only says that the captain has answered.
      this.phone.getCurrentPosition(
        () => answered(),
        () => answered(),
        { timeout: 0, maximumAge: Number.POSITIVE_INFINITY },
      );
    });
    return this.permission();
  }

  /** Where the phone is now, or a `PositionError`. */
  current(timeLimit: number, accuracy: 'high' | 'medium' = 'high'): Promise<Position> {
    // A hidden page gets no answer at all, not even that the time is over.
    if (document.visibilityState === 'hidden') return Promise.reject(new PositionError('unavailable'));
    return new Promise((resolve, reject) => {
      // Nor does one that is hidden meanwhile.
      const timer = setTimeout(() => reject(new PositionError('timeout')), timeLimit);
      this.phone.getCurrentPosition(
        (raw) => {
          clearTimeout(timer);
          resolve(this.take(raw));
        },
        ({ code }) => {
          clearTimeout(timer);
          reject(PositionError.of(code));
        },
        { enableHighAccuracy: accuracy === 'high', timeout: timeLimit },
      );
    });
  }

  /** Follows the captain until the returned function is called. A watch that is already open tells its latest first. */
  watch(listener: (position: Position) => void, options: WatchOptions = {}): () => void {
    const watcher: Watcher = { ...options, listener };
    this.watchers.add(watcher);
    this.open();
    queueMicrotask(() => this.watched && this.tell(watcher, this.watched));
    return () => {
      this.watchers.delete(watcher);
      if (this.watchers.size === 0) this.close();
    };
  }

  private open(): void {
    if (this.closeWatch || this.watchers.size === 0) return;
    const id = this.phone.watchPosition(
      (raw) => {
        this.watched = this.take(raw);
        for (const watcher of [...this.watchers]) this.tell(watcher, this.watched);
      },
      ({ code }) => {
        const error = PositionError.of(code);
        if (error.kind === 'denied') this.close(); // the phone has ended it
        for (const { onError } of [...this.watchers]) onError?.(error);
      },
      { enableHighAccuracy: true },
    );
    // A watch that slept may stay silent until the captain has moved; a new one tells where he is at once.
    const stopListening = onLifecycleChange((state) => {
      if (state === 'paused') return;
      this.close();
      this.open();
    });
    this.closeWatch = () => {
      this.phone.clearWatch(id);
      stopListening();
    };
  }

  private close(): void {
    this.closeWatch?.();
    this.closeWatch = undefined;
    this.watched = undefined;
  }

  private tell(watcher: Watcher, position: Position): void {
    const { last, distanceFilter = 0 } = watcher;
    if (!this.watchers.has(watcher) || last === position) return;
    if (last && distanceBetween(last, position) < distanceFilter) return;
    watcher.last = position;
    try {
      watcher.listener(position);
    } catch (error) {
      reportError(error);
    }
  }

  private take({ coords }: RawPosition): Position {
    const { latitude, longitude, accuracy, speed, heading } = coords;
    this.newest = {
      latitude,
      longitude,
      accuracy,
      // The satellites' time may differ from the phone's, by which everything else is measured.
      time: Date.now(),
      speed: known(speed),
      heading: known(heading),
    };
    return this.newest;
  }
}

const known = (value: number | null): number | undefined => (value === null || Number.isNaN(value) ? undefined : value);
