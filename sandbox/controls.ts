import type { Fields } from './body.ts';
import type { Call, Intervention, Sandbox } from './sandbox.ts';
import { perWorld } from './world.ts';

/** What a test or a developer asks for with POST "/sandbox/intercept": it happens to the calls that match. */
export interface Interception {
  /** A piece of the path. */
  path: string;
  method?: string;
  /** How often; without it, until the world is cleared. */
  times?: number;
  /** Milliseconds until the answer. */
  delay?: number;
  /** The connection breaks instead of an answer. */
  drop?: boolean;
  /** The call takes effect, but its answer never arrives. */
  loseAnswer?: boolean;
  /** The call arrives twice, as when a browser repeats it over a new connection; the second answer is heard. */
  twice?: boolean;
  /** Answered at once, but the answer travels for so many milliseconds. */
  late?: number;
  status?: number;
  body?: unknown;
  /** Sent as a page instead of JSON. */
  html?: string;
}

/** A call that has arrived. */
export interface LoggedCall {
  method: string;
  path: string;
  query: Record<string, string>;
  body: Fields;
  authorization?: string;
  language?: string;
}

const interceptionsOf = perWorld<Interception[]>(() => []);
const logOf = perWorld<LoggedCall[]>(() => []);

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

function firstMatch({ world, path, method }: Call): Interception | undefined {
  const list = interceptionsOf(world);
  const found = list.find((item) => path.includes(item.path) && (!item.method || item.method === method));
  if (found?.times !== undefined && --found.times <= 0) list.splice(list.indexOf(found), 1);
  return found;
}

async function intercept(call: Call): Promise<Intervention> {
  if (!call.path.startsWith('/api/') && !call.path.startsWith('/maps/')) return undefined;
  const found = firstMatch(call);
  if (found?.drop) return 'drop';
  logOf(call.world).push({
    method: call.method,
    path: call.path,
    query: call.query,
    body: call.body,
    authorization: call.headers.authorization,
    language: call.headers['accept-language'],
  });
  if (found?.delay) await wait(found.delay);
  if (found?.loseAnswer) return (answer) => answer().then(() => 'drop');
  if (found?.twice) return (answer) => answer().then(answer);
  if (found?.late) return (answer) => answer().then((reply) => wait(found.late ?? 0).then(() => reply));
  if (found?.html !== undefined) return { status: found.status, raw: { type: 'text/html', data: found.html } };
  return found?.status || found?.body ? { status: found.status, body: found.body } : undefined;
}

export function answerControls(sandbox: Sandbox): void {
  sandbox.guard(intercept);
  sandbox.on('POST', '/sandbox/intercept', ({ world, body }) => {
    interceptionsOf(world).push(body as unknown as Interception);
    return {};
  });
  sandbox.on('POST', '/sandbox/clear', ({ world }) => {
    interceptionsOf(world).length = 0;
    logOf(world).length = 0;
    return {};
  });
  sandbox.on('GET', '/sandbox/calls', ({ world, query }) => ({
    body: logOf(world).filter(({ path }) => path.includes(query.path ?? '')),
  }));
}
