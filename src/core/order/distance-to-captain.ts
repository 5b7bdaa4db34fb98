import { distanceBetween, type GeoPoint } from '../map/geometry';
import type { Logger } from '../platform/logger';

/** Where the phone is. */
export interface PhonePosition {
  readonly lastKnown?: GeoPoint & { time: number };
  current(timeLimit: number, accuracy: 'high' | 'medium'): Promise<GeoPoint>;
}

const RECENT = 5 * 60 * 1000;
/** The request is held back until then, and the client does not wait long. */
const LONGEST_WAIT = 5000;
const FALLBACK = 3.5;

/** How far the phone is from where the backend believes the captain, in km. */
export class DistanceToCaptain {
  constructor(
    private readonly phone: PhonePosition,
    private readonly logger: Logger,
  ) {}

  async to({ latitude, longitude }: Partial<GeoPoint>): Promise<number> {
    if (latitude === undefined || longitude === undefined) return FALLBACK;
    try {
      return distanceBetween(await this.soon(this.position()), { latitude, longitude }) / 1000;
    } catch (error) {
      this.logger.error('❌ Failed to get location even with medium accuracy: ', error);
      return FALLBACK;
    }
  }

  private async soon(position: Promise<GeoPoint>): Promise<GeoPoint> {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const late = new Promise<never>((_, reject) => {
      timer = setTimeout(() => reject(new Error('The phone takes too long')), LONGEST_WAIT);
    });
    return Promise.race([position, late]).finally(() => clearTimeout(timer));
  }

  private async position(): Promise<GeoPoint> {
    const known = this.phone.lastKnown;
    if (known && Date.now() - known.time < RECENT) return known;
    return this.phone.current(10_000, 'high').catch(() => this.phone.current(15_000, 'medium'));
  }
}
