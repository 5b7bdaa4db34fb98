import { locationFeature } from '../location/location';
import { Feature } from '../navigation/feature';

/** The realtime connection. Features that hear `PusherCubit` name this in their `needs`. */
export const realtime = new Feature(
  'realtime',
  () => import('./realtime-module'),
  () => [locationFeature],
);
