/*
 * Takes the sandbox's HTTP requests: it matches each to a registered route, gathers it into a
 * Call, lets the guards step in and sends the Reply. Other modules register with on and guard, and
 * handle then serves a request in the world that its cookie names. Errors on the way go to next,
 * as in a chain of middleware.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { type Fields, readBody } from './body.ts';
import { World } from './world.ts';

export interface Call {
  world: World;
  method: string;
  path: string;
  params: Record<string, string>;
  query: Record<string, string>;
  headers: Record<string, string | undefined>;
  /** JSON and forms alike; a form's files are `File`s. */
  body: Fields;
}

export interface Reply {
  status?: number;
  body?: unknown;
  /** Sent instead of JSON. */
  raw?: { type: string; data: string | Uint8Array };
}

export type Answer = (call: Call) => Reply | Promise<Reply>;

/** What is sent, or nothing when the connection breaks instead. */
type Outcome = Reply | 'drop';

/** An answer in place of the usual one, or what becomes of that one. */
export type Intervention = Outcome | ((answer: () => Promise<Reply>) => Promise<Outcome>) | undefined;

/** Sees a call before its answer is made. */
export type Guard = (call: Call) => Promise<Intervention> | Intervention;

interface Route {
  method: string;
  pattern: RegExp;
  answer: Answer;
}

export class Sandbox {
  private readonly worlds = new Map<string, World>();
  /**
   * The first match wins, so of two overlapping paths the one registered earlier answers.
   */
  private readonly routes: Route[] = [];
  private readonly guards: Guard[] = [];

  /** Registers an answer. A path's ":name" becomes a parameter. */
  on(method: string, path: string, answer: Answer): void {
    // A ":id" becomes a named group that takes one path segment: '/sandbox/uploads/7' gives
    // params.id '7', while '/sandbox/uploads/7/8' does not match.
    const pattern = new RegExp(`^${path.replace(/:(\w+)/g, '(?<$1>[^/]+)')}$`);
    this.routes.push({ method, pattern, answer });
  }

  guard(guard: Guard): void {
    this.guards.push(guard);
  }

  worldOf(request: IncomingMessage): World {
    // 'a=1; sandbox=blue' gives 'blue'. The start or semicolon in front keeps a cookie such as
    // 'mysandbox' from matching. Without the cookie the name is undefined, and world falls back to
    // 'default'.
    const name = /(?:^|;\s*)sandbox=([^;]+)/.exec(request.headers.cookie ?? '')?.[1];
    return this.world(name);
  }

  /** Without a name the one that everybody shares. */
  world(name = 'default'): World {
    const world = this.worlds.get(name) ?? new World(name);
    this.worlds.set(name, world);
    return world;
  }

  async handle(request: IncomingMessage, response: ServerResponse, next: (error?: unknown) => void): Promise<void> {
    const url = new URL(request.url ?? '/', 'http://sandbox');
    const method = request.method ?? 'GET';
    const route = this.routes.find((known) => known.method === method && known.pattern.test(url.pathname));
    // A path that is neither registered nor under these prefixes belongs to the next handler. This
    // comes before readBody, so that handler still finds the body unread. An unknown path under a
    // prefix goes on and ends in a 404, unless a guard steps in.
    if (!route && !/^\/(api|sandbox|maps)\//.test(url.pathname)) {
      next();
      return;
    }
    try {
      const call: Call = {
        world: this.worldOf(request),
        method,
        path: url.pathname,
        params: { ...route?.pattern.exec(url.pathname)?.groups },
        query: Object.fromEntries(url.searchParams),
        headers: request.headers as Record<string, string | undefined>,
        body: await readBody(request),
      };
      const reply = await this.answer(call, route?.answer);
      if (reply === 'drop') request.socket.destroy();
      else send(response, reply);
    } catch (error) {
      next(error);
    }
  }

  private async answer(call: Call, answer?: Answer): Promise<Outcome> {
    // Wrapped in a function so that a guard decides whether and when the route's answer runs. If
    // the guard never calls it, its effects, such as a changed balance, do not happen.
    const usual = async (): Promise<Reply> =>
      answer?.(call) ?? { status: 404, body: { status: false, message: `No such path: ${call.path}` } };
    // Guards are asked in the order of their registration, and the first that intervenes ends the
    // round.
    for (const guard of this.guards) {
      const intervention = await guard(call);
      if (intervention) return typeof intervention === 'function' ? intervention(usual) : intervention;
    }
    return usual();
  }
}

function send(response: ServerResponse, { status = 200, body, raw }: Reply): void {
  response.statusCode = status;
  response.setHeader('Content-Type', raw?.type ?? 'application/json; charset=utf-8');
  response.setHeader('Cache-Control', 'no-store');
  // raw goes out as it is, an undefined body as an empty one, and the rest as JSON.
  response.end(raw ? raw.data : body === undefined ? '' : JSON.stringify(body));
}

/** The envelope of a reply that went well. */
export const good = (data: unknown, message = 'OK'): Reply => ({ body: { status: true, message, data } });

/**
 * By default a refusal goes out with HTTP 200, and only the false status in the body tells of the
 * failure.
 */
export const refused = (message: string, status = 200, more: object = {}): Reply => ({
  status,
  body: { status: false, message, ...more },
});
