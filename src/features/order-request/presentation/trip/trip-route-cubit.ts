import { Cubit } from '../../../../core/cubit/cubit';
import { translate } from '../../../../core/i18n/translate';
import type { Position, PositionSource } from '../../../../core/location/position-source';
import type { Directions } from '../../../../core/map/directions';
import { distanceBetween, type GeoPoint } from '../../../../core/map/geometry';
import { steadyClock } from '../../../../core/platform/steady-clock';
import type { TripStore } from '../../data/trip-store';
import { estimatedRoute, metresAhead, type Snapped, smoothBearing, snapToRoute } from '../../domain/route-following';
import { isOpenTrip, targetOf } from '../../domain/trip';
import type { OrderNavigationCubit } from './order-navigation-cubit';

export interface TripRoute {
  /** Where the route leads; nowhere in an open trip, whose line is the way that was driven. */
  target?: GeoPoint;
  points: readonly GeoPoint[];
  isEstimate: boolean;
  /** What is left of the way. */
  distance: string;
  time: string;
  /** As it is drawn: on the route, turning smoothly. Nothing before the first position. */
  car?: { position: GeoPoint; bearing: number; speed: number };
}

const UNKNOWN = '--';
/** A captain who has left his route gets a new one this often at most, in milliseconds. */
const REFRESH = 15_000;
/** From this speed on, in metres a second, the phone's heading is the car's. */
const MOVING = 0.3;
/** Points of a driven way lie this far apart, in metres. */
const DRIVEN_STEP = 2;
const EMPTY: TripRoute = { points: [], isEstimate: false, distance: UNKNOWN, time: UNKNOWN };

/** A whole route as it was found: the length of its line, and what the road takes. */
interface Whole {
  metres: number;
  kilometres: number;
  minutes: number;
}

/** The words for the part of a route that is still ahead, from 1 down to 0. */
function textsOf({ kilometres, minutes }: Whole, part = 1): Pick<TripRoute, 'distance' | 'time'> {
  return {
    distance: kilometres > 0 ? translate('distance_km', { distance: (kilometres * part).toFixed(1) }) : UNKNOWN,
    time: minutes > 0 ? translate('estimated_time_mins', { minutes: Math.max(1, Math.ceil(minutes * part)) }) : UNKNOWN,
  };
}

const samePoint = (a?: GeoPoint, b?: GeoPoint): boolean => a?.latitude === b?.latitude && a?.longitude === b?.longitude;

/** The way to the client, then to his destination, as the trip's page draws it. */
export class TripRouteCubit extends Cubit<TripRoute> {
  private position?: Position;
  private askedAt = Number.NEGATIVE_INFINITY;
  private whole?: Whole;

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
    this.whole = undefined;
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
    const { points, kilometres, minutes } = road
      ? { points: road.points, kilometres: (road.meters ?? 0) / 1000, minutes: (road.seconds ?? 0) / 60 }
      : estimatedRoute(from, target, new Date().getHours());
    const [start = from] = points;
    this.whole = { metres: metresAhead(points, start, 0), kilometres, minutes };
    const { distance, time } = textsOf(this.whole);
    this.emit({ ...this.state, points, isEstimate: !road, distance, time });
    this.store.saveRoute(points, time, distance).catch(() => undefined);
  }

  private moved(position: Position): void {
    const isFirst = this.position === undefined;
    this.position = position;
    const { points } = this.state;
    const { speed = 0, heading } = position;
    const turned = this.state.car?.bearing ?? 0;
    const snapped = snapToRoute({ point: position, speed, heading }, this.isDrivenWay ? [] : points, turned);
    const towards = speed > MOVING && heading !== undefined ? heading : snapped.bearing;
    const bearing = isFirst ? towards : smoothBearing(turned, towards);
    const car = { position: snapped.point, bearing, speed };
    if (this.isDrivenWay) {
      this.emit({ ...this.state, points: withStep(points, position), car });
      return;
    }
    const ahead = snapped.isOnRoute && snapped.segment > 0 ? points.slice(snapped.segment) : points;
    this.emit({ ...this.state, ...this.left(snapped), points: ahead, car });
    if (!snapped.isOnRoute && steadyClock.now() - this.askedAt >= REFRESH) void this.findRoute();
  }

  /** Off the route nobody knows the way back to it: the words stay until there is a new route. */
  private left({ isOnRoute, point, segment }: Snapped): Partial<TripRoute> {
    if (!isOnRoute || !this.whole?.metres) return {};
    return textsOf(this.whole, Math.min(1, metresAhead(this.state.points, point, segment) / this.whole.metres));
  }
}

function withStep(points: readonly GeoPoint[], next: GeoPoint): readonly GeoPoint[] {
  const last = points.at(-1);
  return last && distanceBetween(last, next) < DRIVEN_STEP ? points : [...points, next];
}
