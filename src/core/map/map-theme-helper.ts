import type { ThemeMode } from '../theme/theme-cubit';

/** One rule of a map style: which features and elements it covers, and how they look. */
export interface StyleRule {
  featureType?: string;
  elementType?: string;
  stylers: Record<string, unknown>[];
}

const FILES = {
  dark: () => import('../../../assets/map_style/dark_map.json'),
  light: () => import('../../../assets/map_style/light_map.json'),
};

export const MapThemeHelper = {
  /** The dark style for the dark mode, the light one for any other. */
  async getMapTheme(mode: ThemeMode): Promise<readonly StyleRule[]> {
    return (await FILES[mode === 'dark' ? 'dark' : 'light']()).default;
  },

  async preload(): Promise<void> {
    await Promise.all([FILES.dark(), FILES.light()]);
  },
};
