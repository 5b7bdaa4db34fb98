import { type Route, route } from '../navigation/route';

/** A route whose page is still to come. It takes what the page will take. */
export const comingSoon = <A = void>(name: string): Route<A, void> =>
  route<A>(name, async () => (await import('./coming-soon')).ComingSoonPage);
