/*
 * Makes one SmoothCar for the component's lifetime, passes on whether the page is resting, and
 * closes it on unmount.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { GeoPoint } from './geometry';
import { SmoothCar, type SmoothCarOptions } from './smooth-car';
import { useResting } from './use-resting';

/** The page's own car: it rests with the page and ends with it. */
export function useSmoothCar(start: GeoPoint, options: SmoothCarOptions): SmoothCar {
  const resting = useResting();
  const onMove = useEffectEvent(options.onMove);
  const onFollow = useEffectEvent(options.onFollow);
  // The initializer runs once, so later values of start and options are ignored; only the two
  // callbacks stay current.
  const [car] = useState(
    () => new SmoothCar(start, { ...options, onMove: (drawn) => onMove(drawn), onFollow: (drawn) => onFollow(drawn) }),
  );
  useEffect(() => car.rest(resting), [car, resting]);
  useEffect(() => () => car.close(), [car]);
  return car;
}
