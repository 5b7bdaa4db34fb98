/*
 * Holds the switches for traffic and heatmap and owns the tracker that moves car and camera.
 * Traffic flips at once; the heatmap passes through 'loading' while the demand around the car is
 * fetched, then turns on only if there is some. The chosen reception distance flows from the
 * distance cubit into the tracker for as long as this cubit lives.
 */
import { Cubit } from '../../../../core/cubit/cubit';
import { translate } from '../../../../core/i18n/translate';
import type { PositionSource } from '../../../../core/location/position-source';
import type { GeoPoint } from '../../../../core/map/geometry';
import type { Session } from '../../../../core/session/session';
import type { AppPreferences } from '../../../../core/storage/app-preferences';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { cachedPlace } from '../../domain/cached-place';
import type { GetHeatmapUseCase } from '../../domain/home-use-cases';
import { isSignedIn } from '../../domain/signed-in';
import type { DistanceCubit } from '../distance-cubit';
import { CarTracker } from './car-tracker';

export interface MapState {
  traffic: boolean;
  heatmap: 'off' | 'loading' | 'on';
  /** Where people ask for rides; as they were when the heatmap was switched on. */
  demand: readonly GeoPoint[];
}

/** What the captain can switch on his home map, and the car on it. */
export class MapCubit extends Cubit<MapState> {
  readonly tracker: CarTracker;

  constructor(
    positions: PositionSource,
    private readonly distance: DistanceCubit,
    private readonly getHeatmap: GetHeatmapUseCase,
    private readonly session: Session,
    private readonly preferences: AppPreferences,
  ) {
    super({ traffic: false, heatmap: 'off', demand: [] });
    this.tracker = new CarTracker(positions, cachedPlace(preferences));
    this.own(() => this.tracker.close());
    // The tracker remembers each distance but moves the camera only while the reception area is in
    // focus.
    this.own(distance.listen((state) => this.tracker.setReceptionDistance(state.distance)));
  }

  toggleTraffic(): void {
    this.emit({ ...this.state, traffic: !this.state.traffic });
  }

  async toggleHeatmap(): Promise<void> {
    const { heatmap } = this.state;
    // A second press during the request is ignored, so two answers never compete for the state.
    if (heatmap === 'loading') return;
    if (heatmap === 'on') {
      this.emit({ ...this.state, heatmap: 'off', demand: [] });
      showModernSnackBar(translate('heatmap_disabled_msg'), 'info');
      return;
    }
    this.emit({ ...this.state, heatmap: 'loading' });
    const result = await this.getHeatmap.call(this.tracker.place);
    // During the wait the page may have closed or the captain signed out; the answer is then
    // dropped without a message.
    if (this.isClosed || !isSignedIn(this.session, this.preferences)) return;
    // A failure counts as no demand, so the switch goes back to 'off'; that is why the messages
    // below test for the failure before the empty list.
    const demand = result.ok ? result.value : [];
    this.emit({ ...this.state, heatmap: demand.length > 0 ? 'on' : 'off', demand });
    // The camera draws back to zoom 14 only when there is something to see.
    if (demand.length > 0) this.tracker.lookAround();
    if (!result.ok) showModernSnackBar(translate('failed_to_load_heatmap'), 'error');
    else if (demand.length === 0) showModernSnackBar(translate('heatmap_empty_msg'), 'info');
    else showModernSnackBar(translate('heatmap_active_msg', { count: demand.length }), 'success');
  }

  /** Call the result when the captain has chosen his distance. */
  showReceptionArea(): () => void {
    // Starts from the present distance; later changes arrive through the listener set up in the
    // constructor.
    this.tracker.focusOnReceptionArea(this.distance.state.distance);
    return () => this.tracker.resetFromReceptionArea();
  }
}
