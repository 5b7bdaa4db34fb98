/**
 * In development the page gets its positions from the sandbox: a car that stands in central Amman, cruises while the
 * captain is online, and drives his rides. Open the app with "?real-position" for those of your own device. Journeys
 * set their positions themselves.
 */
import type { Fix } from './car.ts';

type Watch = PositionCallback;

class SimulatedPhone implements Geolocation {
  private readonly watches = new Map<number, Watch>();
  private readonly waiting: Watch[] = [];
  private nextId = 1;
  private last?: GeolocationPosition;

  getCurrentPosition(onPosition: PositionCallback): void {
    const { last } = this;
    if (last) queueMicrotask(() => onPosition(last));
    else this.waiting.push(onPosition);
  }

  watchPosition(onPosition: PositionCallback): number {
    this.watches.set(this.nextId, onPosition);
    return this.nextId++;
  }

  clearWatch(id: number): void {
    this.watches.delete(id);
  }

  /** A hidden page gets no positions, as on a phone. */
  move(fix: Fix): void {
    if (document.hidden) return;
    const coords = { ...fix, accuracy: 5, altitude: null, altitudeAccuracy: null };
    const position = { coords: { ...coords, toJSON: () => coords }, timestamp: Date.now(), toJSON: () => ({ coords }) };
    this.last = position;
    for (const tell of [...this.waiting.splice(0), ...this.watches.values()]) tell(position);
  }
}

const isJourney = /(^|;\s*)sandbox=/.test(document.cookie);
if (import.meta.hot && !isJourney && !new URLSearchParams(location.search).has('real-position')) {
  const phone = new SimulatedPhone();
  Object.defineProperty(navigator, 'geolocation', { value: phone });
  const query = navigator.permissions.query.bind(navigator.permissions);
  navigator.permissions.query = async (permission) =>
    permission.name === 'geolocation'
      ? Object.assign(new EventTarget(), { name: permission.name, state: 'granted' as const, onchange: null })
      : query(permission);
  import.meta.hot.on('sandbox:position', (fix: Fix) => phone.move(fix));
}
