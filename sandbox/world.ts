/**
 * One small world in memory. A browser with the cookie "sandbox" has a world of its own, so that journeys run side by
 * side without seeing each other; everyone else shares the default one.
 */
export class World {
  constructor(readonly name: string) {}
}

/** What a feature keeps in each world, made at its first use. */
export function perWorld<T>(make: (world: World) => T): (world: World) => T {
  const kept = new WeakMap<World, T>();
  return (world) => {
    const known = kept.get(world);
    if (known !== undefined) return known;
    const made = make(world);
    kept.set(world, made);
    return made;
  };
}
