import type { GeoBounds } from './geometry';

/** The service area. */
export const JordanZoneConfig: { jordanBounds: GeoBounds } = {
  jordanBounds: {
    southWest: { latitude: 29.185, longitude: 34.959 },
    northEast: { latitude: 33.374, longitude: 39.301 },
  },
};
