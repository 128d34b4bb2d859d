import type { IncomingMessage, ServerResponse } from 'node:http';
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
  // Sets whose clock is wrong take the time from there.
  'Access-Control-Expose-Headers': 'Date',
  'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
};
/** Pages from anywhere may use the service, but not read what others sent to it. */
const corsHeadersFor = (path: string) => (path.startsWith('/control/') ? {} : corsHeaders);

const segmentsOf = (path: string) => path.split('/');

/** The routes by method and number of segments; fixed segments go before named ones. */
function tableOf(routes: Route[]) {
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

async function bodyOf(request: IncomingMessage): Promise<unknown> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  const text = Buffer.concat(chunks).toString();
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    // Crash reports and form fields are no JSON; the route that takes them reads the text.
    return text;
  }
}

const table = tableOf(routes);

function findRoute(method: string, path: string) {
  const segments = segmentsOf(path);
  for (const { route, segments: wanted } of table.get(`${method} ${segments.length}`) ?? []) {
    const params: Record<string, string> = {};
    const fits = wanted.every((name, index) => {
      const given = segments[index] ?? '';
      if (!name.startsWith(':')) return name === given;
      params[name.slice(1)] = decoded(given);
      return given !== '';
    });
    if (fits) return { route, params };
  }
  return undefined;
}

/** The answer to a request that meets a fault. */
function answerOf(status: number, body: unknown) {
  if (typeof body === 'string') return HttpResponse.page(status, body);
  return body
    ? HttpResponse.json(status, body)
    : new HttpError(status, 'Refused on purpose').answer;
}

const ownRoots = new Set(routes.map(({ path }) => segmentsOf(path)[1]));

/**
 * The streaming service on one machine. `handle` answers what belongs to it and says whether it
 * did; everything else (the client's own files) is left to the server around it.
 */
export class DemoService {
  constructor(readonly world = new World()) {}

  async handle(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const origin = `http://${request.headers.host ?? 'localhost'}`;
    if (!URL.canParse(request.url ?? '/', origin)) {
      send(new HttpError(400, 'This is no address').answer, request, response);
      return true;
    }
    const url = new URL(request.url ?? '/', origin);
    if (!ownRoots.has(segmentsOf(url.pathname)[1])) return false;

    if (request.method === 'OPTIONS') {
      response.writeHead(204, corsHeadersFor(url.pathname)).end();
      return true;
    }
    const answer = await this.answer(request, response, url, origin);
    if (answer) send(answer, request, response, corsHeadersFor(url.pathname));
    return true;
  }

  private async answer(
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
      body = await bodyOf(request);
    } catch {
      // The caller hung up in the middle of its question.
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
    if (!path.startsWith('/control/')) world.log.add(entry);

    const fault = world.faults.take(method, path);
    if (fault?.delay) await wait(fault.delay);
    if (fault?.drop) {
      request.socket.destroy();
      return undefined;
    }
    let answer: HttpResponse;
    if (fault?.status) {
      answer = answerOf(fault.status, fault.body);
    } else {
      const hangUp = new AbortController();
      response.on('close', () => hangUp.abort());
      answer = await this.route(method, path, {
        world,
        method,
        path,
        query,
        headers: request.headers,
        body,
        origin,
        signal: hangUp.signal,
      });
    }
    entry.status = answer.status;
    return answer;
  }

  private async route(
    method: string,
    path: string,
    call: Omit<Call, 'params' | 'viewer'>,
  ): Promise<HttpResponse> {
    try {
      const match = findRoute(method === 'HEAD' ? 'GET' : method, path);
      if (!match) throw new HttpError(404, `Nothing answers ${method} ${path}`);
      const viewer = this.admit(match.route, call);
      const result = await match.route.handle({ ...call, params: match.params, viewer });
      if (result instanceof HttpResponse) return result;
      return result === undefined ? new HttpResponse(204) : HttpResponse.json(200, result);
    } catch (error) {
      if (error instanceof HttpError) return error.answer;
      console.error(`The demo service failed at ${method} ${path}:`, error);
      return new HttpError(500, 'The service made a mistake').answer;
    }
  }

  /** Refuses callers without the right headers; gives the claims of the session, if one is needed or sent. */
  private admit(route: Route, { headers }: Pick<Call, 'headers'>) {
    if (route.access === 'anyone') return undefined;
    const missing = appHeaders.find((name) => !headers[name]);
    if (missing) throw new HttpError(400, `The header "${missing}" is missing`);
    if (headers['x-api-key'] !== this.world.secrets.apiKey) {
      throw new HttpError(403, 'The API key is not known');
    }
    const token = headers.authorization?.replace(/^Bearer /, '');
    if (route.access === 'viewer') return this.world.tokens.check(token);
    try {
      return this.world.tokens.check(token);
    } catch {
      // Signing in and refreshing are asked for with a token that is old or missing.
      return undefined;
    }
  }
}

function decoded(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    throw new HttpError(400, 'The address is not encoded properly');
  }
}

function send(
  { status, body, headers }: HttpResponse,
  request: IncomingMessage,
  response: ServerResponse,
  common: Record<string, string> = {},
) {
  response.writeHead(status, { 'Cache-Control': 'no-store', ...common, ...headers });
  if (request.method === 'HEAD') response.end();
  else if (body instanceof Readable) {
    body.on('error', () => response.destroy());
    body.pipe(response);
  } else response.end(body);
}
