import { useEffect, useMemo } from 'react';
import carPicture from '../../../../../assets/images/gps.svg';
import { useCubitListener, useCubitState } from '../../../../core/cubit/use-cubit';
import { useText } from '../../../../core/i18n/use-text';
import type { GeoPoint } from '../../../../core/map/geometry';
import { JordanZoneConfig } from '../../../../core/map/jordan-zone-config';
import type { MapCircle, MapMarker, MapPadding } from '../../../../core/map/map-types';
import { MapView } from '../../../../core/map/map-view';
import { useResting } from '../../../../core/map/use-resting';
import type { HomeCubit } from '../home-cubit';
import { CAR, HALO } from './car-tracker';
import { DemandMarker } from './demand-marker';
import type { MapCubit } from './map-cubit';
import { OUT_OF_ZONE } from './service-zone';

const NO_MARKERS: readonly MapMarker[] = [];

/** From the wide glow to the hot middle: a size on the screen, held between two sizes on the ground. */
const GLOW = [
  { pixels: 55, atLeast: 50, atMost: 1200, fill: '#ffb30014' },
  { pixels: 34, atLeast: 30, atMost: 750, fill: '#ff8c0029' },
  { pixels: 18, atLeast: 16, atMost: 380, fill: '#ff3d0047' },
  { pixels: 8, atLeast: 8, atMost: 160, fill: '#ffc10780' },
] as const;

const glowOf = (center: GeoPoint, index: number): MapCircle[] =>
  GLOW.map(({ fill, ...radius }, layer) => ({ id: `hm_layer${layer + 1}_${index}`, center, radius, fill }));

interface Props {
  cubit: MapCubit;
  home: HomeCubit;
  /** Nobody sees the map although its page is on top. */
  hidden: boolean;
  /** What the map's edges lie under. */
  padding: MapPadding;
  /** Drawn above the map's own. Keep the same list while nothing in it changes. */
  extraMarkers?: readonly MapMarker[];
}

/** The streets around the captain, with his car in them. */
export function HomeMap({ cubit, home, hidden, padding, extraMarkers = NO_MARKERS }: Props) {
  const t = useText();
  const { tracker } = cubit;
  const { traffic, demand } = useCubitState(cubit);
  const resting = useResting() || hidden;
  useEffect(() => tracker.rest(resting), [tracker, resting]);

  useCubitListener(home, (state) => {
    // By then the captain has said whether he may be located.
    if (state.kind === 'DriverStatusInitialized') void tracker.startGpsTracking();
    if (state.kind === 'LocationLoaded') tracker.recenter(state.location);
  });

  const circles = useMemo(() => demand.flatMap(glowOf), [demand]);
  const markers = useMemo(() => {
    const { place } = tracker;
    const own: MapMarker[] = [
      { id: HALO, position: place, content: <Halo />, size: 200, anchor: [0.5, 0.5] },
      {
        id: CAR,
        position: place,
        picture: carPicture,
        anchor: [0.5, 0.5],
        info: { title: 'Varno VIP Captain', text: 'Active' },
      },
    ];
    const clients = demand.map((position, index) => ({
      id: `customer_demand_${index}`,
      position,
      content: <DemandMarker />,
      size: 26,
      anchor: [0.5, 0.5] as const,
      info: { title: t('active_client_demand'), text: t('high_demand_zone') },
    }));
    return [...own, ...clients, ...extraMarkers];
  }, [tracker, demand, extraMarkers, t]);

  return (
    <MapView
      initial={tracker.start}
      markers={markers}
      circles={circles}
      areas={OUT_OF_ZONE}
      traffic={traffic}
      limits={JordanZoneConfig.jordanBounds}
      zoomLimits={[5, 20]}
      padding={padding}
      hidden={hidden}
      onReady={(map) => tracker.attach(map)}
      onGestureStart={() => tracker.touch()}
      onRest={() => tracker.rested()}
    />
  );
}

/** Lies on the ground, so the camera's tilt flattens it a little. */
function Halo() {
  return <span className="block size-full scale-y-95 rounded-full border-1 border-accent bg-accent/20" aria-hidden />;
}
