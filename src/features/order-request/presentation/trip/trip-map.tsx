/*
 * Shows the route, its target and the moving car, and steers the camera. The route's state comes
 * in on two paths: points, target and the estimate flag are selected and redraw the component,
 * while each car position goes through a listener to the smooth car, whose callbacks move the
 * marker and camera directly. The map's controller exists only after onReady, so calls before that
 * do nothing. Zoom and tilt sit in one ref that following, the zoom buttons and the mode button
 * share.
 */
import { LocateFixed, Minus, Navigation, Plus } from 'lucide-react';
import { type ReactNode, useMemo, useRef, useState } from 'react';
import carPicture from '../../../../../assets/images/gps.svg';
import { useCubit, useCubitListener, useCubitState } from '../../../../core/cubit/use-cubit';
import { locator } from '../../../../core/di/locator';
import { useText } from '../../../../core/i18n/use-text';
import { PositionSource } from '../../../../core/location/position-source';
import { clamp, pointAhead } from '../../../../core/map/geometry';
import { JordanZoneConfig } from '../../../../core/map/jordan-zone-config';
import type { MapCamera, MapController, MapMarker } from '../../../../core/map/map-types';
import { MapView } from '../../../../core/map/map-view';
import { type DrawnCar, easeInOut } from '../../../../core/map/smooth-car';
import { useSmoothCar } from '../../../../core/map/use-smooth-car';
import { zoomForSpeed } from '../../domain/route-following';
import { pickupOf, type Trip } from '../../domain/trip';
import { TripRouteCubit } from './trip-route-cubit';

/**
 * The marker in the list and the moveMarker call must use the same id, or the car would stay where
 * it was first drawn.
 */
const CAR = 'captain';
/** In driver mode the camera looks this far ahead, in metres, so that the road is in view. */
const LOOK_AHEAD = 120;
/**
 * Both the map's first camera and the shared view start from these values.
 */
const DRIVER = { zoom: 17.5, tilt: 50 };
const OVERVIEW = { zoom: 14, tilt: 0 };

/** The way to the target, the captain's car on it, and a camera that follows as a navigator does. */
export function TripMap({ trip, isSheetOpen }: { trip: Trip; isSheetOpen: boolean }) {
  const t = useText();
  const cubit = useCubit(TripRouteCubit);
  // One by one: the car's own moves reach the map without drawing this page.
  const points = useCubitState(cubit, (route) => route.points);
  const target = useCubitState(cubit, (route) => route.target);
  const isEstimate = useCubitState(cubit, (route) => route.isEstimate);
  // Reduced to a yes or no, so that a new position does not count as a change. It enables the two
  // buttons that need to know where the car is.
  const hasPosition = useCubitState(cubit, ({ car }) => car !== undefined);
  // Worked out once, from the best place known: the route's car, then the last known position,
  // then the pickup. It keeps its identity between draws, which the memoised markers depend on.
  const [start] = useState(
    () => cubit.state.car?.position ?? locator.get(PositionSource).lastKnown ?? pickupOf(trip.order),
  );
  // Until the first position the car may stand at the pickup, so that position makes it jump;
  // later ones make it glide.
  const isPlaced = useRef(false);
  const map = useRef<MapController>(undefined);
  // A copy, because the zoom is changed in place and would otherwise alter DRIVER itself.
  const view = useRef({ ...DRIVER });
  const [isDriverMode, setDriverMode] = useState(true);

  // Driver mode turns the map with the car and aims ahead of it; the other mode keeps north up and
  // the car in the middle. The mode can be passed in because toggleMode needs the new one before
  // React has drawn it.
  const cameraOn = ({ position, bearing }: DrawnCar, driverMode = isDriverMode): Partial<MapCamera> => ({
    target: driverMode ? pointAhead(position, bearing, LOOK_AHEAD) : position,
    bearing: driverMode ? bearing : 0,
    ...view.current,
  });
  const car = useSmoothCar(start, {
    milliseconds: 800,
    ease: easeInOut,
    onMove: ({ position, bearing }) => map.current?.moveMarker(CAR, position, bearing),
    onFollow: (drawn) => map.current?.move(cameraOn(drawn)),
  });
  useCubitListener(cubit, (state) => {
    if (!state.car) return;
    const { position, bearing, speed } = state.car;
    // Closes a tenth of the gap with each update, so the zoom drifts instead of leaping: from 17.5
    // towards 16 it goes to 17.35, then 17.215.
    view.current.zoom += (zoomForSpeed(speed) - view.current.zoom) * 0.1;
    if (isPlaced.current) car.driveTo(position, bearing);
    else car.jumpTo(position, bearing);
    isPlaced.current = true;
  });

  const setZoom = (step: number) => {
    // Stored in the shared view as well as sent to the map, or the next following move would undo
    // it. The range holds at its ends: 19.5 and a step of 1 give 20.
    view.current.zoom = clamp(view.current.zoom + step, 3, 20);
    map.current?.animate({ zoom: view.current.zoom });
  };
  const toggleMode = () => {
    if (!map.current) return;
    const next = !isDriverMode;
    // Must come before cameraOn, which reads zoom and tilt from this ref.
    view.current = { ...(next ? DRIVER : OVERVIEW) };
    setDriverMode(next);
    // Leaving driver mode fits car and target into view together; without a target the camera only
    // goes to the car.
    if (next || !target) map.current.animate(cameraOn(car.drawn, next));
    else map.current.fit([car.drawn.position, target], 100);
  };

  const isDriving = trip.stage === 'driving';
  const markers = useMemo<MapMarker[]>(() => {
    const own: MapMarker = { id: CAR, position: start, picture: carPicture, size: 52, anchor: [0.5, 0.5], flat: true };
    const goal: MapMarker | undefined = target && {
      id: isDriving ? 'destination' : 'client',
      position: target,
      hue: isDriving ? 0 : 25,
      info: isDriving
        ? { title: t('destination'), text: trip.order.destinationAddress }
        : { title: trip.order.clientName, text: trip.order.pickupAddress },
    };
    return [own, ...(goal ? [goal] : [])];
  }, [start, target, isDriving, trip.order, t]);
  // A line needs two points; with fewer, none is drawn. Dashes tell an estimate from a real road.
  const lines = useMemo(
    () => (points.length > 1 ? [{ id: 'route', points, color: '#ffbc07', width: 7, dashed: isEstimate }] : []),
    [points, isEstimate],
  );

  return (
    <>
      <MapView
        initial={{ target: start, ...DRIVER }}
        markers={markers}
        lines={lines}
        limits={JordanZoneConfig.jordanBounds}
        padding={{ top: 120, bottom: isSheetOpen ? 320 : 160 }}
        onReady={(controller) => {
          // The car may have moved before the map was ready, so the camera is brought to where it
          // is drawn now.
          map.current = controller;
          controller.move(cameraOn(car.drawn));
        }}
      />
      <div
        className={`absolute end-12 flex flex-col gap-6 rounded-16 bg-surface p-5 shadow-float transition-[bottom] duration-300 ${isSheetOpen ? 'bottom-400' : 'bottom-190'}`}
      >
        <MapButton label={t('driver_mode')} isActive={isDriverMode} onPress={hasPosition ? toggleMode : undefined}>
          <Navigation className="size-21" aria-hidden />
        </MapButton>
        <MapButton label={t('zoom_in')} onPress={() => setZoom(1)}>
          <Plus className="size-21" aria-hidden />
        </MapButton>
        <MapButton label={t('zoom_out')} onPress={() => setZoom(-1)}>
          <Minus className="size-21" aria-hidden />
        </MapButton>
        <MapButton
          label={t('my_location')}
          onPress={hasPosition ? () => map.current?.animate(cameraOn(car.drawn)) : undefined}
        >
          <LocateFixed className="size-21" aria-hidden />
        </MapButton>
      </div>
    </>
  );
}

interface ButtonProps {
  label: string;
  isActive?: boolean;
  /**
   * Left out, the button is disabled.
   */
  onPress?: () => void;
  children: ReactNode;
}

function MapButton({ label, isActive = false, onPress, children }: ButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      aria-pressed={isActive}
      disabled={!onPress}
      onClick={onPress}
      className={`grid size-44 place-items-center rounded-12 transition-colors active:scale-95 ${isActive ? 'bg-accent text-on-accent' : 'bg-field text-ink'}`}
    >
      {children}
    </button>
  );
}
