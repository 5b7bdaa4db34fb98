import { Feature } from '../navigation/feature';

/** The captain's position. Features that follow it name this in their `needs`. */
export const locationFeature = new Feature('location', () => import('./location-module'));
