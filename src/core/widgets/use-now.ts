import { useEffect, useState } from 'react';
import { steadyClock } from '../platform/steady-clock';

/** The time in milliseconds, told every second. Clocks compute from it, so a phone that slept shows the right one. */
export function useNow(): number {
  const [now, setNow] = useState(() => steadyClock.now());
  useEffect(() => {
    const timer = setInterval(() => setNow(steadyClock.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  return now;
}
