import { Cubit } from '../../../core/cubit/cubit';
import { failureMessage } from '../../../core/network/typed-failures';
import type { Session } from '../../../core/session/session';
import type { GetCaptainDistanceUseCase, StoreCaptainDistanceUseCase } from '../domain/home-use-cases';

export interface DistanceState {
  /** Kilometres. */
  distance: number;
  isLoading: boolean;
  isUpdating: boolean;
  /** Why the last load or save failed; only the state that brings the news has it. */
  error?: string;
}

const START: DistanceState = { distance: 10, isLoading: false, isUpdating: false };
const STEP = 0.5;
const SMALLEST = 0.5;
const LARGEST = 100;
/** Several taps make one save. */
const SAVE_DELAY = 1000;

/** How far from his car the captain takes requests. One for the whole app. */
export class DistanceCubit extends Cubit<DistanceState> {
  private cancelSave?: () => void;
  /** Until the backend has told a distance, the one shown is a guess. */
  private isKnown = false;
  /** Steps and ended saves: a load that one of them overtook tells an old distance. */
  private changes = 0;
  /** One for each captain, so that a late answer to the last one is dropped. */
  private shift = {};

  constructor(
    private readonly getDistance: GetCaptainDistanceUseCase,
    private readonly storeDistance: StoreCaptainDistanceUseCase,
    private readonly session: Session,
  ) {
    super(START);
  }

  private update(change: Partial<DistanceState>): void {
    this.emit({ ...this.state, error: undefined, ...change });
  }

  private get isUnsaved(): boolean {
    return this.cancelSave !== undefined || this.state.isUpdating;
  }

  /** For a captain who is about to change it: what could not be loaded before is asked for again. */
  async ensureDistance(): Promise<void> {
    if (!this.isKnown && !this.state.isLoading) await this.loadDistance();
  }

  async loadDistance(): Promise<void> {
    this.endWithSession();
    const { shift, changes, isUnsaved } = this;
    this.update({ isLoading: true });
    const result = await this.getDistance.call();
    if (shift !== this.shift) return;
    if (!result.ok) {
      this.update({ isLoading: false, error: failureMessage(result.failure) });
      return;
    }
    this.isKnown = true;
    const isOld = isUnsaved || changes !== this.changes;
    const distance = isOld ? this.state.distance : (result.value?.rangeKm ?? this.state.distance);
    this.update({ isLoading: false, distance });
  }

  incrementDistance(): void {
    if (this.state.distance < LARGEST) this.step(STEP);
  }

  decrementDistance(): void {
    if (this.state.distance > SMALLEST) this.step(-STEP);
  }

  private step(by: number): void {
    this.endWithSession();
    this.changes++;
    this.update({ distance: this.state.distance + by });
    this.cancelSave?.();
    this.cancelSave = this.after(SAVE_DELAY, () => {
      this.cancelSave = undefined;
      void this.saveDistance();
    });
  }

  async saveDistance(): Promise<void> {
    // One at a time: two saves on a weak network may arrive in the wrong order.
    if (this.state.isUpdating) return;
    const { shift } = this;
    const { distance } = this.state;
    this.update({ isUpdating: true });
    const result = await this.storeDistance.call(distance);
    if (shift !== this.shift) return;
    this.changes++;
    this.update({ isUpdating: false, error: result.ok ? undefined : failureMessage(result.failure) });
    if (this.state.distance !== distance && !this.cancelSave) await this.saveDistance();
  }

  /** The next captain has his own distance, and must not send this one's. */
  private endWithSession(): void {
    this.session.whileSignedIn('reception distance', () => {
      this.cancelSave?.();
      this.cancelSave = undefined;
      this.shift = {};
      this.isKnown = false;
      this.emit(START);
    });
  }
}
