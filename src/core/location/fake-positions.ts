/*
 * Lets a test play the phone underneath the real `PositionSource`, so that its sharing, filtering
 * and reopening of the watch run unchanged. A test sets the permission, the visibility and the
 * place on the fake device; `move` then tells the open watches at once, while a new watch or a
 * single question is answered in a microtask. While hidden, the device calls back nobody.
 */
import type { GeoPoint } from '../map/geometry';
import type { PositionPhone, RawPosition } from './position-phone';
import { PositionSource } from './position-source';

type Motion = Partial<Pick<RawPosition['coords'], 'accuracy' | 'speed' | 'heading'>>;
type Watch = Parameters<PositionPhone['watchPosition']>;

const DENIED = { code: 1 };
const TIMEOUT = { code: 3 };

/** A phone in the test's hand. */
class FakePhone implements PositionPhone {
  state: PermissionState = 'granted';
  /** What the captain says when he is asked. */
  answer: PermissionState = 'granted';
  hidden = false;
  position?: RawPosition;
  readonly watches = new Map<number, Watch>();
  private nextId = 1;

  query = async () => Object.assign(new EventTarget(), { name: 'geolocation', onchange: null, state: this.state });

  getCurrentPosition: PositionPhone['getCurrentPosition'] = (onPosition, onError) => {
    // Neither callback comes, so only the time limit in `PositionSource.current` can end such a
    // question.
    if (this.hidden) return;
    if (this.state === 'prompt') this.state = this.answer;
    queueMicrotask(() => {
      if (this.state !== 'granted') onError(DENIED);
      else if (this.position) onPosition(this.position);
      else onError(TIMEOUT);
    });
  };

  watchPosition(...watch: Watch): number {
    this.watches.set(this.nextId, watch);
    // Answers after the id has been returned, as `PositionSource` stores its way to close the
    // watch only then. Without a position a watch stays silent, where a single question gets a
    // timeout.
    queueMicrotask(() => this.tell(watch));
    return this.nextId++;
  }

  clearWatch(id: number): void {
    this.watches.delete(id);
  }

  tell([onPosition, onError]: Watch): void {
    if (this.hidden) return;
    if (this.state !== 'granted') onError(DENIED);
    else if (this.position) onPosition(this.position);
  }
}

/** For tests: the app's own source on a phone that goes where the test says. */
export class FakePositions extends PositionSource {
  readonly device: FakePhone;

  constructor(start?: GeoPoint) {
    const phone = new FakePhone();
    // One object serves as both geolocation and permissions, so a change of `state` shows in both.
    super(phone, phone);
    this.device = phone;
    if (start) this.move(start);
  }

  move(point: GeoPoint, motion: Motion = {}): void {
    const { latitude, longitude } = point;
    this.device.position = { coords: { latitude, longitude, accuracy: 5, speed: null, heading: null, ...motion } };
    // Goes through a copy, because a listener may close or open watches while it is told.
    for (const watch of [...this.device.watches.values()]) this.device.tell(watch);
  }

  /** Another app is in front: the phone stays silent until `show`. */
  hide(): void {
    this.device.hidden = true;
  }

  show(): void {
    this.device.hidden = false;
    document.dispatchEvent(new Event('visibilitychange'));
  }
}
