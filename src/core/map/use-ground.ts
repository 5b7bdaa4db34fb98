import type { StyleSpecification } from 'maplibre-gl';
import { useEffect, useMemo, useState } from 'react';
import { useLanguage } from '../i18n/use-text';
import { logger } from '../platform/logger';
import { useIsDark } from '../theme/use-is-dark';
import { googleTiles } from './google-tiles';
import { MapThemeHelper, type StyleRule } from './map-theme-helper';
import { streetStyle } from './street-style';

/** What lies under the app's own drawings, in the colors of the theme; nothing until they are loaded. */
export function useGround(traffic: boolean): StyleSpecification | undefined {
  const theme = useIsDark() ? 'dark' : 'light';
  const language = useLanguage();
  const [rules, setRules] = useState<readonly StyleRule[]>();
  useEffect(() => {
    let current = true;
    MapThemeHelper.getMapTheme(theme).then(
      (loaded) => current && setRules(loaded),
      (error) => {
        logger.error('Failed to load map style: ', error);
        // An unstyled map is better than none.
        if (current) setRules((known) => known ?? []);
      },
    );
    return () => {
      current = false;
    };
  }, [theme]);
  return useMemo(() => {
    const options = { language, traffic };
    return rules && (googleTiles?.style(rules, options) ?? streetStyle(rules, options));
  }, [rules, language, traffic]);
}
