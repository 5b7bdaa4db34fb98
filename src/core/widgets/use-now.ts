import { useEffect, useState } from 'react';

/** The time in milliseconds, told every second. Clocks compute from it, so a phone that slept shows the right one. */
export function useNow(): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  return now;
}
