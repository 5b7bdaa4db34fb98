/*
 * Stacks the map's buttons: two that open something, then a group of two switches and a group for
 * the zoom. The switches draw what the map cubit's state says and send presses back to it, so they
 * hold no state here. The zoom goes straight to the cubit's tracker, which counts it as the
 * captain's own move and stops following the car for a while.
 */
import { Flame, Minus, Plus, Siren, TrafficCone, TriangleAlert } from 'lucide-react';
import type { ReactNode } from 'react';
import { useCubitState } from '../../../core/cubit/use-cubit';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { radarRoute } from '../later-routes';
import type { MapCubit } from './map/map-cubit';
import { MapButton, RAISED } from './map-button';
import { sosDialog } from './sos-dialog';

const ICON = 'size-22';

/**
 * The clipping cuts the square corners of the buttons inside to the group's rounded outline.
 */
const Group = ({ children }: { children: ReactNode }) => (
  <div className={`overflow-hidden rounded-16 bg-surface ${RAISED}`}>{children}</div>
);

/** What changes the map or warns others, on the left in both languages, as the hand knows it. */
export function MapTools({ map }: { map: MapCubit }) {
  const t = useText();
  // The heatmap has three values: while it is loading, its button is disabled and shows a spinner;
  // only 'on' counts as pressed.
  const { traffic, heatmap } = useCubitState(map);
  // A className replaces MapButton's default rounding and shadow instead of adding to them, so
  // joined buttons leave both to their Group.
  const joined = 'rounded-none';
  return (
    <>
      <MapButton
        label={t('radar')}
        icon={<TriangleAlert className={ICON} aria-hidden />}
        onPress={() => void navigator.push(radarRoute, { openAddSheet: true })}
      />
      <MapButton
        label="SOS"
        tone="danger"
        icon={<Siren className={ICON} aria-hidden />}
        onPress={() => void navigator.push(sosDialog, undefined)}
      />
      <Group>
        <MapButton
          label={t('heatmap')}
          tone={heatmap === 'on' ? 'on' : 'plain'}
          isPressed={heatmap === 'on'}
          isLoading={heatmap === 'loading'}
          icon={<Flame className={ICON} aria-hidden />}
          onPress={() => void map.toggleHeatmap()}
          className={joined}
        />
        <MapButton
          label={t('traffic')}
          tone={traffic ? 'on' : 'plain'}
          isPressed={traffic}
          icon={<TrafficCone className={ICON} aria-hidden />}
          onPress={() => map.toggleTraffic()}
          className={joined}
        />
      </Group>
      <Group>
        <MapButton
          label={t('zoom_in')}
          icon={<Plus className={ICON} aria-hidden />}
          onPress={() => map.tracker.zoomBy(1)}
          className={joined}
        />
        <MapButton
          label={t('zoom_out')}
          icon={<Minus className={ICON} aria-hidden />}
          onPress={() => map.tracker.zoomBy(-1)}
          className={joined}
        />
      </Group>
    </>
  );
}
