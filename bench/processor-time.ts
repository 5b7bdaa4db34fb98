import type { CDPSession } from '@playwright/test';

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Microseconds. */
  ts: number;
  dur?: number;
  /** What the thread has really worked of it: on a busy machine less than has passed. */
  tdur?: number;
  args?: { name?: string };
}

/** Everything that the browser does meanwhile. */
export async function trace(protocol: CDPSession, run: () => Promise<void>): Promise<TraceEvent[]> {
  const events: TraceEvent[] = [];
  const collect = ({ value }: { value: object[] }) => events.push(...(value as TraceEvent[]));
  protocol.on('Tracing.dataCollected', collect);
  const included = ['toplevel', 'devtools.timeline', 'disabled-by-default-devtools.timeline', 'blink.user_timing'];
  await protocol.send('Tracing.start', { transferMode: 'ReportEvents', traceConfig: { includedCategories: included } });
  await run();
  const complete = new Promise((resolve) => protocol.once('Tracing.tracingComplete', resolve));
  await protocol.send('Tracing.end');
  await complete;
  protocol.off('Tracing.dataCollected', collect);
  return events;
}

/**
 * Milliseconds that the page's own thread has worked from one event to another, with the whole of the tasks in which
 * both lie.
 */
export function workBetween(events: readonly TraceEvent[], from: string, to: string): number {
  const end = events.findLast(({ name }) => name === to);
  const isBefore = ({ ts, pid, tid }: TraceEvent) => end && pid === end.pid && tid === end.tid && ts <= end.ts;
  const start = events.find((event) => event.name === from && isBefore(event));
  if (!start || !end) throw new Error(`The browser has told no ${start ? to : from}`);
  const tasks = events.filter(
    (event) => event.name === 'RunTask' && isBefore(event) && event.ts + (event.dur ?? 0) >= start.ts,
  );
  return tasks.reduce((sum, { tdur = 0 }) => sum + tdur, 0) / 1000;
}
