import type { IncomingHttpHeaders } from 'node:http';
import type { Claims } from './tokens';
import type { World } from './world';

type ParamsOf<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? { [K in Name]: string } & ParamsOf<`/${Rest}`>
  : Path extends `${string}:${infer Name}`
    ? { [K in Name]: string }
    : unknown;

/** A request with everything that a route needs to answer it. */
export interface Call<Params = unknown, Viewer = Claims | undefined> {
  world: World;
  method: string;
  path: string;
  params: Params;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  /** The parsed JSON, or the text if it isn't JSON. Undefined if the request has no body. */
  body: unknown;
  /**
   * The claims of the session token. Undefined for routes that anyone can call, and for `forApp` routes
   * if the request has no valid token.
   */
  viewer: Viewer;
  /** The protocol, host and port of the service, with which its URLs in responses begin. */
  origin: string;
  /** Aborted when the connection is closed, so that long-polling requests end. */
  signal: AbortSignal;
}

/** A request with a valid session token. */
export type ViewerCall<Params = unknown> = Call<Params, Claims>;

/**
 * What a request needs so that a route accepts it: nothing, the headers of the client, or these headers
 * and a session token.
 */
export type Access = 'anyone' | 'app' | 'viewer';

export interface Route {
  access: Access;
  method: string;
  path: string;
  /**
   * Returns the data of a JSON response with status 200, nothing for a 204, or an `HttpResponse`.
   * Throws an `HttpError` to reject the request.
   */
  // biome-ignore lint/suspicious/noExplicitAny: each route knows its own parameters
  handle: (call: Call<any, any>) => unknown;
}

function createRouteFunctions<Viewer>(access: Access) {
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

export const forAnyone = createRouteFunctions<undefined>('anyone');
export const forApp = createRouteFunctions<Claims | undefined>('app');
export const forViewer = createRouteFunctions<Claims>('viewer');
