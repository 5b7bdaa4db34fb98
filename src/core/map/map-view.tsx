import { type ComponentType, useEffect, useState } from 'react';
import { logger } from '../platform/logger';
import type { MapViewProps } from './map-types';

const RETRY = 5000;

/**
 * A map that fills its place. The engine is heavier than the rest of the app, so it is loaded when the first map is
 * shown; until then, and as long as the network is away, the place stays empty.
 */
export function MapView(props: MapViewProps) {
  const Canvas = useCanvas();
  return <div className="relative isolate size-full overflow-hidden bg-field">{Canvas && <Canvas {...props} />}</div>;
}

/** The browser never asks again for a file that failed, unless its address is another. */
function importAgain(error: unknown): Promise<typeof import('./map-canvas')> {
  const address = /https?:\S+\.js/.exec(String(error))?.[0];
  if (!address) throw error;
  return import(/* @vite-ignore */ `${address}?${Date.now()}`);
}

let loaded: ComponentType<MapViewProps> | undefined;

function useCanvas(): ComponentType<MapViewProps> | undefined {
  const [canvas, setCanvas] = useState(() => loaded);
  useEffect(() => {
    if (loaded) return undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let gone = false;
    const load = async () => {
      try {
        const { MapCanvas } = await import('./map-canvas').catch(importAgain);
        loaded = MapCanvas;
        if (!gone) setCanvas(() => MapCanvas);
      } catch (error) {
        logger.error('The map could not be loaded: ', error);
        if (!gone) timer = setTimeout(load, RETRY);
      }
    };
    void load();
    return () => {
      gone = true;
      clearTimeout(timer);
    };
  }, []);
  return canvas;
}
