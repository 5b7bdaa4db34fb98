import { type Captain, signedIn } from './auth.ts';
import { type Call, good, type Reply, refused, type Sandbox } from './sandbox.ts';
import { perWorld, type World } from './world.ts';

export interface KnownPosition {
  latitude: number;
  longitude: number;
  /** Milliseconds since 1970, by the sandbox's clock. */
  time: number;
}

const positionsOf = perWorld<Map<number, KnownPosition>>(() => new Map());

/** Where the captain said last that he is. */
export const positionOf = (world: World, captainId: number): KnownPosition | undefined =>
  positionsOf(world).get(captainId);

/** The degrees that a query names, or nothing when there are no such degrees. */
function degrees(text: string | undefined, limit: number): number | undefined {
  const value = text ? Number(text) : Number.NaN;
  return Math.abs(value) <= limit ? value : undefined;
}

function updateLocation({ world, params, query }: Call, captain: Captain): Reply {
  if (![captain.id, captain.profileId].includes(Number(params.id))) return refused('This is not your account.', 403);
  const latitude = degrees(query.latitude, 90);
  const longitude = degrees(query.longitude, 180);
  if (latitude === undefined || longitude === undefined) return refused('The coordinates are invalid.', 422);
  positionsOf(world).set(captain.id, { latitude, longitude, time: Date.now() });
  return good(null, 'Location updated');
}

export function answerLocation(sandbox: Sandbox): void {
  sandbox.on('GET', '/api/captains/update_location/:id', signedIn(updateLocation));
}
