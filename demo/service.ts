import type { IncomingMessage, ServerResponse } from 'node:http';
import { isIP } from 'node:net';
import { Readable } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';
import { HttpError, HttpResponse } from './core/http';
import type { Call, Route } from './core/routes';
import { World } from './core/world';
import { routes } from './routes';

const appHeaders = ['x-api-key', 'realm', 'x-app-var', 'app'] as const;
const corsHeaders = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Headers': '*, Authorization',
  // Let players read the service's time from the `Date` header, because the device's clock can be
  // wrong.
  'Access-Control-Expose-Headers': 'Date',
  'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
};
const isControl = (path: string) => path.startsWith('/control/');

/**
 * Returns the headers that let pages of all origins read a response. Responses of `/control/` have
 * none, because they contain the requests of other clients.
 */
const corsHeadersFor = (path: string) => (isControl(path) ? {} : corsHeaders);

/**
 * Whether a host name can only mean this machine, by the rules of Vite's development server. Any website
 * can let a name of its own point to this machine, and could then read responses without CORS headers.
 * It can't do so with "localhost" or an IP address.
 */
const isSafeHost = (hostname: string) =>
  /^(.+\.)?localhost$/.test(hostname) || isIP(hostname.replace(/^\[|\]$/g, '')) > 0;

const segmentsOf = (path: string) => path.split('/');

/**
 * Groups the routes by method and number of path segments. Routes with parameters come last, so that
 * `/profile/pin` isn't handled by `/profile/:id`.
 */
function createRouteTable(routes: Route[]) {
  const table = new Map<string, { route: Route; segments: string[] }[]>();
  for (const route of routes) {
    const segments = segmentsOf(route.path);
    const key = `${route.method} ${segments.length}`;
    const rows = table.get(key) ?? [];
    rows.push({ route, segments });
    rows.sort((a, b) => Number(a.route.path.includes(':')) - Number(b.route.path.includes(':')));
    table.set(key, rows);
  }
  return table;
}

async function readBody(request: IncomingMessage): Promise<unknown> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  const text = Buffer.concat(chunks).toString();
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    // Return the text: crash reports and HTML forms aren't JSON. Their routes parse it themselves.
    return text;
  }
}

const table = createRouteTable(routes);

function findRoute(method: string, path: string) {
  const segments = segmentsOf(path);
  for (const { route, segments: expected } of table.get(`${method} ${segments.length}`) ?? []) {
    const params: Record<string, string> = {};
    const isMatch = expected.every((name, index) => {
      const actual = segments[index] ?? '';
      if (!name.startsWith(':')) return name === actual;
      params[name.slice(1)] = decodeSegment(actual);
      return actual !== '';
    });
    if (isMatch) return { route, params };
  }
  return undefined;
}

/** Creates the error response for a request in which a test has injected a fault. */
function faultResponse(status: number, body: unknown) {
  if (typeof body === 'string') return HttpResponse.page(status, body);
  return body === undefined
    ? new HttpError(status, 'A test has injected this error').response
    : HttpResponse.json(status, body);
}

/**
 * Paths whose responses can leave out default values. In the tenant's settings and labels, false or an
 * empty text can differ from a missing value. Paths outside `/api` belong to other providers, whose SDKs
 * need all fields.
 */
const pathsWithDefaults = /^\/api\/(?!v2\/(realm-settings|label)\b)/;

/** A replacer for `JSON.stringify` that leaves out fields that are false, 0, null or empty. */
function omitDefaultValue(this: unknown, key: string, value: unknown) {
  const isField = key !== '' && !Array.isArray(this);
  const isDefault = !value || (Array.isArray(value) && value.length === 0);
  return isField && isDefault ? undefined : value;
}

const rootSegments = new Set(routes.map(({ path }) => segmentsOf(path)[1]));

/**
 * The demo streaming service. `handle` returns false for paths that don't belong to the service, such
 * as the client's own files, so that the web server can handle them.
 */
export class DemoService {
  /**
   * `omitsDefaultValues` leaves out the fields of responses that are false, 0, null or empty, as many
   * services do.
   */
  constructor(
    readonly world = new World(),
    private readonly omitsDefaultValues = false,
  ) {}

  async handle(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const origin = `http://${request.headers.host ?? 'localhost'}`;
    if (!URL.canParse(request.url ?? '/', origin)) {
      send(new HttpError(400, 'The URL is not valid').response, request, response);
      return true;
    }
    const url = new URL(request.url ?? '/', origin);
    if (!rootSegments.has(segmentsOf(url.pathname)[1])) return false;
    if (isControl(url.pathname) && !isSafeHost(url.hostname)) {
      send(new HttpError(403, 'Use "localhost" as the host name').response, request, response);
      return true;
    }

    if (request.method === 'OPTIONS') {
      response.writeHead(204, corsHeadersFor(url.pathname)).end();
      return true;
    }
    const httpResponse = await this.respond(request, response, url, origin);
    if (httpResponse) send(httpResponse, request, response, corsHeadersFor(url.pathname));
    return true;
  }

  private async respond(
    request: IncomingMessage,
    response: ServerResponse,
    url: URL,
    origin: string,
  ): Promise<HttpResponse | undefined> {
    const { world } = this;
    const method = request.method ?? 'GET';
    const path = url.pathname;
    let body: unknown;
    try {
      body = await readBody(request);
    } catch {
      // Send no response: the client closed the connection before the whole body had arrived.
      return undefined;
    }
    const query = url.searchParams;
    const entry = {
      at: world.clock.now(),
      method,
      path,
      query: Object.fromEntries(query),
      headers: request.headers,
      body,
      status: undefined as number | undefined,
    };
    if (!isControl(path)) world.log.add(entry);

    // Let tests remove a fault that matches all paths.
    const fault = isControl(path) ? undefined : world.faults.take(method, path);
    if (fault?.delay) await wait(fault.delay);
    if (fault?.drop) {
      request.socket.destroy();
      return undefined;
    }
    let httpResponse: HttpResponse;
    if (fault?.status) {
      httpResponse = faultResponse(fault.status, fault.body);
    } else {
      const connectionClosed = new AbortController();
      response.on('close', () => connectionClosed.abort());
      httpResponse = await this.route(method, path, {
        world,
        method,
        path,
        query,
        headers: request.headers,
        body,
        origin,
        signal: connectionClosed.signal,
      });
    }
    entry.status = httpResponse.status;
    return httpResponse;
  }

  private async route(
    method: string,
    path: string,
    call: Omit<Call, 'params' | 'viewer'>,
  ): Promise<HttpResponse> {
    try {
      const match = findRoute(method === 'HEAD' ? 'GET' : method, path);
      if (!match) throw new HttpError(404, `There is no endpoint ${method} ${path}`);
      const viewer = this.authorise(match.route, call);
      const result = await match.route.handle({ ...call, params: match.params, viewer });
      if (result instanceof HttpResponse) return result;
      if (result === undefined) return new HttpResponse(204);
      const omitsDefaults = this.omitsDefaultValues && pathsWithDefaults.test(path);
      return HttpResponse.json(200, result, omitsDefaults ? omitDefaultValue : undefined);
    } catch (error) {
      if (error instanceof HttpError) return error.response;
      console.error(`The demo service failed at ${method} ${path}:`, error);
      return new HttpError(500, 'The demo service failed: its console shows the error').response;
    }
  }

  /**
   * Rejects requests without the headers or the session token that the route requires. Returns the
   * claims of a valid token, except for routes that anyone can call.
   */
  private authorise(route: Route, { headers }: Pick<Call, 'headers'>) {
    if (route.access === 'anyone') return undefined;
    const missing = appHeaders.find((name) => !headers[name]);
    if (missing) throw new HttpError(400, `The header "${missing}" is missing`);
    if (headers['x-api-key'] !== this.world.secrets.apiKey) {
      throw new HttpError(403, 'The API key is not known');
    }
    const token = headers.authorization?.replace(/^Bearer /, '');
    if (route.access === 'viewer') return this.world.tokens.verify(token);
    try {
      return this.world.tokens.verify(token);
    } catch {
      // Ignore an old or missing token: signing in and refreshing the session work without one.
      return undefined;
    }
  }
}

function decodeSegment(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    throw new HttpError(400, 'The URL is not encoded correctly');
  }
}

function send(
  { status, body, headers }: HttpResponse,
  request: IncomingMessage,
  response: ServerResponse,
  commonHeaders: Record<string, string> = {},
) {
  response.writeHead(status, { 'Cache-Control': 'no-store', ...commonHeaders, ...headers });
  if (request.method === 'HEAD') response.end();
  else if (body instanceof Readable) {
    body.on('error', () => response.destroy());
    body.pipe(response);
  } else response.end(body);
}
