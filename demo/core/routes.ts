import type { IncomingHttpHeaders } from 'node:http';
import type { Claims } from './tokens';
import type { World } from './world';

type ParamsOf<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? { [K in Name]: string } & ParamsOf<`/${Rest}`>
  : Path extends `${string}:${infer Name}`
    ? { [K in Name]: string }
    : unknown;

/** One request, as a route sees it. */
export interface Call<Params = unknown, Viewer = Claims | undefined> {
  world: World;
  method: string;
  path: string;
  params: Params;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  /** The parsed JSON; nothing without a body. */
  body: unknown;
  /** The claims of the session token. */
  viewer: Viewer;
  /** Where this service was reached: the beginning of every address in an answer. */
  origin: string;
  /** Aborted when the caller hangs up. */
  signal: AbortSignal;
}

/** A request with a session. */
export type ViewerCall<Params = unknown> = Call<Params, Claims>;

/** Who may call: anybody, a client that names itself by its headers, or one with a session. */
export type Access = 'anyone' | 'app' | 'viewer';

export interface Route {
  access: Access;
  method: string;
  path: string;
  /** Gives the JSON of a 200, an `Answer` for anything else, or throws a `Refusal`. */
  // biome-ignore lint/suspicious/noExplicitAny: each route knows its own parameters
  handle: (call: Call<any, any>) => unknown;
}

function routesFor<Viewer>(access: Access) {
  const route =
    (method: string) =>
    <const Path extends string>(
      path: Path,
      handle: (call: Call<ParamsOf<Path>, Viewer>) => unknown,
    ): Route => ({ access, method, path, handle });
  return {
    get: route('GET'),
    post: route('POST'),
    put: route('PUT'),
    delete: route('DELETE'),
  };
}

export const forAnyone = routesFor<undefined>('anyone');
export const forApp = routesFor<Claims | undefined>('app');
export const forViewer = routesFor<Claims>('viewer');
