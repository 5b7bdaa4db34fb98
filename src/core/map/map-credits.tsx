import { useEffect, useState } from 'react';
import { useText } from '../i18n/use-text';
import { googleTiles } from './google-tiles';
import type { LiveMap } from './live-map';

const ASK_EVERY = 60_000;

/** Whose map it is. The pictures' owners change with the region, so they are asked now and then. */
export function MapCredits({ map, bottom }: { map: LiveMap; bottom: number }) {
  const t = useText();
  const [owners, setOwners] = useState<string>();
  useEffect(() => {
    const ask = () => {
      const { view } = map;
      if (!view || document.hidden) return;
      // Without an answer the last owners stay.
      googleTiles?.copyright(view, map.camera.zoom).then(setOwners, () => undefined);
    };
    ask();
    const timer = setInterval(ask, ASK_EVERY);
    return () => clearInterval(timer);
  }, [map]);
  return (
    <p
      style={{ bottom: bottom + 4 }}
      className="pointer-events-none absolute inset-x-72 truncate text-center text-11 text-ink/70 [text-shadow:0_0_2px_var(--surface),0_0_4px_var(--surface)]"
    >
      {googleTiles ? <bdi dir="ltr">{`Google Maps${owners ? ` · ${owners}` : ''}`}</bdi> : t('map_sketch')}
    </p>
  );
}
