import { Cubit } from '../../../../core/cubit/cubit';
import { translate } from '../../../../core/i18n/translate';
import type { Position, PositionSource } from '../../../../core/location/position-source';
import type { Directions } from '../../../../core/map/directions';
import { distanceBetween, type GeoPoint } from '../../../../core/map/geometry';
import { steadyClock } from '../../../../core/platform/steady-clock';
import type { TripStore } from '../../data/trip-store';
import { estimatedRoute, smoothBearing, snapToRoute } from '../../domain/route-following';
import { isOpenTrip, targetOf } from '../../domain/trip';
import type { OrderNavigationCubit } from './order-navigation-cubit';

export interface TripRoute {
  /** Where the route leads; nowhere in an open trip, whose line is the way that was driven. */
  target?: GeoPoint;
  points: readonly GeoPoint[];
  isEstimate: boolean;
  distance: string;
  time: string;
  /** As it is drawn: on the route, turning smoothly. Nothing before the first position. */
  car?: { position: GeoPoint; bearing: number; speed: number };
}

const UNKNOWN = '--';
/** A captain who has left his route gets a new one this often at most, in milliseconds. */
const REFRESH = 15_000;
/** Points of a driven way lie this far apart, in metres. */
const DRIVEN_STEP = 2;
const EMPTY: TripRoute = { points: [], isEstimate: false, distance: UNKNOWN, time: UNKNOWN };

const samePoint = (a?: GeoPoint, b?: GeoPoint): boolean => a?.latitude === b?.latitude && a?.longitude === b?.longitude;

/** The way to the client, then to his destination, as the trip's page draws it. */
export class TripRouteCubit extends Cubit<TripRoute> {
  private position?: Position;
  private askedAt = Number.NEGATIVE_INFINITY;

  constructor(
    private readonly trip: OrderNavigationCubit,
    private readonly positions: Pick<PositionSource, 'watch'>,
    private readonly directions: Pick<Directions, 'route'>,
    private readonly store: TripStore,
  ) {
    super(EMPTY);
  }

  start(): void {
    this.own(this.trip.listen(() => this.followTarget()));
    this.own(this.positions.watch((position) => this.moved(position)));
    this.followTarget();
  }

  private get isDrivenWay(): boolean {
    const { trip } = this.trip;
    return trip?.stage === 'driving' && isOpenTrip(trip.order);
  }

  private followTarget(): void {
    const target = this.trip.trip && targetOf(this.trip.trip);
    if (samePoint(target, this.state.target)) return;
    this.emit({ ...EMPTY, target, car: this.state.car });
    this.askedAt = Number.NEGATIVE_INFINITY;
    void this.findRoute();
  }

  /** An answer for a place that is no longer the target is dropped. */
  private async findRoute(): Promise<void> {
    const { target } = this.state;
    const from = this.position;
    if (!from || !target) return;
    this.askedAt = steadyClock.now();
    const road = await this.directions.route(from, target);
    if (this.isClosed || !samePoint(target, this.state.target)) return;
    const route = road
      ? { points: road.points, kilometres: (road.meters ?? 0) / 1000, minutes: Math.ceil((road.seconds ?? 0) / 60) }
      : estimatedRoute(from, target, new Date().getHours());
    const { points, kilometres, minutes } = route;
    const distance = kilometres > 0 ? translate('distance_km', { distance: kilometres.toFixed(1) }) : UNKNOWN;
    const time = minutes > 0 ? translate('estimated_time_mins', { minutes }) : UNKNOWN;
    this.draw({ points, isEstimate: !road, distance, time });
  }

  private draw(route: Pick<TripRoute, 'points' | 'isEstimate' | 'distance' | 'time'>): void {
    this.emit({ ...this.state, ...route });
    this.store.saveRoute(route.points, route.time, route.distance).catch(() => undefined);
  }

  private moved(position: Position): void {
    const isFirst = this.position === undefined;
    this.position = position;
    const { car, points } = this.state;
    const { speed = 0, heading } = position;
    if (this.isDrivenWay) {
      const bearing = smoothBearing(
        car?.bearing ?? 0,
        speed > 0.3 && heading !== undefined ? heading : (car?.bearing ?? 0),
      );
      this.emit({ ...this.state, points: withStep(points, position), car: { position, bearing, speed } });
      return;
    }
    const snapped = snapToRoute({ point: position, speed, heading }, points, car?.bearing ?? 0);
    const bearing = isFirst ? snapped.bearing : smoothBearing(car?.bearing ?? 0, snapped.bearing);
    const ahead = snapped.isOnRoute && snapped.segment > 0 ? points.slice(snapped.segment) : points;
    this.emit({ ...this.state, points: ahead, car: { position: snapped.point, bearing, speed } });
    if (!snapped.isOnRoute && steadyClock.now() - this.askedAt >= REFRESH) void this.findRoute();
  }
}

function withStep(points: readonly GeoPoint[], next: GeoPoint): readonly GeoPoint[] {
  const last = points.at(-1);
  return last && distanceBetween(last, next) < DRIVEN_STEP ? points : [...points, next];
}
