declare global {
  interface Window {
    /** Lets so many milliseconds pass at once. Each timer that falls due meanwhile fires once. */
    moveClock: (milliseconds: number) => void;
  }
}

interface Timer {
  due: number;
  every?: number;
  run: () => void;
}

/** Put into a page before its own scripts: its clock goes on by itself, and can also be moved. */
export function installMovableClock(): void {
  const [later, cancel] = [window.setTimeout.bind(window), window.clearTimeout.bind(window)];
  const [tick, RealDate] = [performance.now.bind(performance), Date];
  let moved = 0;
  performance.now = () => tick() + moved;
  Date.now = new Proxy(Date.now, { apply: (now) => now.call(RealDate) + moved });
  window.Date = new Proxy(RealDate, {
    construct: (target, args) => Reflect.construct(target, args.length > 0 ? args : [Date.now()]),
  });

  const timers = new Map<number, Timer>();
  let lastId = 0;
  /** The browser's own timer, for whichever of these falls due first. */
  let next = 0;
  const schedule = () => {
    cancel(next);
    const due = Math.min(...[...timers.values()].map((timer) => timer.due));
    if (timers.size > 0) next = later(fire, due - performance.now());
  };
  const fire = () => {
    const now = performance.now();
    const due = [...timers].filter(([, timer]) => timer.due <= now).sort(([, a], [, b]) => a.due - b.due);
    for (const [id, timer] of due) {
      if (!timers.has(id)) continue;
      if (timer.every === undefined) timers.delete(id);
      else timer.due = now + timer.every;
      timer.run();
    }
    schedule();
  };
  const add = (run: TimerHandler, delay = 0, args: unknown[], every?: number): number => {
    const id = ++lastId;
    timers.set(id, { due: performance.now() + delay, every, run: () => typeof run === 'function' && run(...args) });
    schedule();
    return id;
  };
  const remove = (id?: number) => void timers.delete(Number(id));
  Object.assign(window, {
    setTimeout: (run: TimerHandler, delay?: number, ...args: unknown[]) => add(run, delay, args),
    setInterval: (run: TimerHandler, delay = 0, ...args: unknown[]) => add(run, delay, args, delay),
    clearTimeout: remove,
    clearInterval: remove,
    moveClock: (milliseconds: number) => {
      moved += milliseconds;
      fire();
    },
  });
}
