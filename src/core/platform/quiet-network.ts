/** Well below the 5 seconds after which a captain who is online sends his next position. */
const QUIET = 3000;
/** A captain who drives keeps loading streets. */
const LONGEST_WAIT = 60_000;

/** Ends when the page has downloaded nothing for a while: what can wait begins then. */
export function quietNetwork(): Promise<void> {
  return new Promise((resolve) => {
    const end = () => {
      observer.disconnect();
      clearTimeout(timer);
      clearTimeout(limit);
      resolve();
    };
    const limit = setTimeout(end, LONGEST_WAIT);
    let timer = setTimeout(end, QUIET);
    const observer = new PerformanceObserver(() => {
      clearTimeout(timer);
      timer = setTimeout(end, QUIET);
    });
    observer.observe({ type: 'resource' });
  });
}
