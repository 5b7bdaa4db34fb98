import './engine.css';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { useText } from '../i18n/use-text';
import { logger } from '../platform/logger';
import { LiveMap } from './live-map';
import { MapCredits } from './map-credits';
import { MapPin } from './map-pin';
import type { MapArea, MapCircle, MapLine, MapMarker, MapPadding, MapViewProps } from './map-types';
import { useGround } from './use-ground';
import { useResting } from './use-resting';

// Kept outside, since a new list would be drawn anew at every rendering.
const NO_LINES: readonly MapLine[] = [];
const NO_CIRCLES: readonly MapCircle[] = [];
const NO_AREAS: readonly MapArea[] = [];
const NO_PADDING: MapPadding = {};

/** The part of a map that needs the engine; `MapView` loads it late. */
export function MapCanvas(props: MapViewProps) {
  const { lines = NO_LINES, circles = NO_CIRCLES, areas = NO_AREAS, padding = NO_PADDING, markers = [] } = props;
  const t = useText();
  const box = useRef<HTMLDivElement>(null);
  const ground = useGround(props.traffic ?? false);
  const resting = useResting() || props.hidden === true;
  const [map, setMap] = useState<LiveMap | 'refused'>();
  const [openId, setOpenId] = useState<string>();

  const events = useEffectEvent(() => ({
    ...props,
    onTap: (point: MapMarker['position']) => {
      setOpenId(undefined);
      props.onTap?.(point);
    },
  }));
  const begin = useEffectEvent((): LiveMap | undefined => {
    if (!box.current || !ground) return undefined;
    try {
      const { initial, limits, zoomLimits, still } = props;
      return new LiveMap(box.current, { initial, limits, zoomLimits, still, ground }, () => events());
    } catch (error) {
      logger.error('The map could not begin: ', error);
      return undefined;
    }
  });
  const ready = useEffectEvent((live: LiveMap) => props.onReady?.(live));

  const canBegin = ground !== undefined;
  useEffect(() => {
    if (!canBegin) return undefined;
    const live = begin();
    setMap(live ?? 'refused');
    return () => live?.close();
  }, [canBegin]);

  const live = map === 'refused' ? undefined : map;
  useEffect(() => live?.rest(resting), [live, resting]);
  useEffect(() => {
    if (ground) live?.showGround(ground);
  }, [live, ground]);
  useEffect(() => live?.draw({ lines, circles, areas }), [live, lines, circles, areas]);
  // By its values: with a new one the engine draws the whole map again.
  const { top, bottom } = padding;
  useEffect(() => live?.pad({ top: top ?? 0, bottom: bottom ?? 0 }), [live, top, bottom]);
  // After the markers are in place, so that the page can move them at once.
  useEffect(() => {
    if (live) ready(live);
  }, [live]);

  const tap = (marker: MapMarker) => {
    setOpenId(marker.info && marker.id);
    marker.onTap?.();
  };
  return (
    <>
      {/* The engine measures from the left in every language. */}
      <div ref={box} dir="ltr" className="absolute! inset-0" />
      {map === 'refused' && <p className="grid h-full place-items-center p-24 text-muted">{t('map_unavailable')}</p>}
      {live &&
        createPortal(
          markers.map((marker) => (
            <MapPin
              key={marker.id}
              marker={marker}
              pins={live.pins}
              isOpen={openId === marker.id}
              onTap={() => tap(marker)}
            />
          )),
          live.pins.layer,
        )}
      {live && <MapCredits map={live} bottom={padding.bottom ?? 0} />}
    </>
  );
}
