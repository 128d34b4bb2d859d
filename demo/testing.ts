import { expect, onTestFinished } from 'vitest';
import type { LiveEvent } from './catalogue/model';
import { demoSignIn } from './people/accounts';
import { broadcastersOf } from './records/access';
import { REALM } from './records/records';
import { startDemo } from './server';

interface RequestOptions {
  query?: Record<string, string>;
  headers?: Record<string, string>;
  body?: unknown;
}

/** Whether an event needs no plan, and this service is allowed to show it. */
export const isOpenToAll = (event: LiveEvent) =>
  !event.licenceId && broadcastersOf(event).length === 0;

/**
 * Returns the relative luminance of an RGB colour plus 0.05, as the contrast formula of WCAG needs it.
 */
export function luminanceOf(colour: number[]) {
  const [red = 0, green = 0, blue = 0] = colour.map((channel) =>
    channel > 10 ? ((channel / 255 + 0.055) / 1.055) ** 2.4 : channel / 255 / 12.92,
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05;
}

/**
 * Returns the contrast ratio of two colours. WCAG requires 4.5 for small texts and 3 for large ones.
 */
export function contrastOf(...colours: [number[], number[]]) {
  const [dark = 0, light = 0] = colours.map(luminanceOf).sort((one, other) => one - other);
  return light / dark;
}

/**
 * Starts a demo service for one test and returns a client with the headers of the real one. Paths
 * belong to version 2 of the API, unless they begin with another version: `get('/vod/1')`,
 * `get('v4/content/home')`.
 */
export async function demoForTest() {
  const demo = await startDemo();
  onTestFinished(demo.close);
  const { world, address } = demo;

  let token = '';
  const headers = {
    'x-api-key': world.secrets.apiKey,
    Realm: REALM,
    'x-app-var': '2.7.0 (1fd7575)',
    app: 'velmora',
    'Accept-Language': 'en-US',
  };

  const createRequest =
    (method: string) =>
    async (path: string, { query, headers: extraHeaders, body }: RequestOptions = {}) => {
      const apiPath = /^v\d\//.test(path) ? `/api/${path}` : `/api/v2${path}`;
      const url = new URL(path.startsWith('http') ? path : apiPath, address);
      for (const [name, value] of Object.entries(query ?? {})) url.searchParams.set(name, value);
      const response = await fetch(url, {
        method,
        headers: {
          ...headers,
          ...(token && { Authorization: `Bearer ${token}` }),
          ...extraHeaders,
        },
        ...(body !== undefined && { body: JSON.stringify(body) }),
      });
      const text = await response.text();
      const isJson = response.headers.get('content-type')?.startsWith('application/json');
      // biome-ignore lint/suspicious/noExplicitAny: a test reads the fields that it expects
      return { status: response.status, response, body: (isJson ? JSON.parse(text) : text) as any };
    };

  const client = {
    address,
    world,
    get: createRequest('GET'),
    post: createRequest('POST'),
    put: createRequest('PUT'),
    delete: createRequest('DELETE'),
    /** Sends the session token with all later requests. */
    signInWith(authorisationToken: string) {
      token = authorisationToken;
    },
    async signInAsGuest() {
      const { body } = await client.post('/login/guest/checkin');
      token = body.authorisationToken;
      return body as { authorisationToken: string; refreshToken: string };
    },
    async signIn(email = demoSignIn().email) {
      const { password } = world.secrets;
      const { status, body } = await client.post('/login', {
        body: { id: email, secret: password },
      });
      if (status !== 200) throw new Error(`Sign-in was answered with ${status}`);
      token = body.authorisationToken;
      return body as { authorisationToken: string; refreshToken: string };
    },
  };
  return client;
}

type Client = Awaited<ReturnType<typeof demoForTest>>;

/**
 * Loads all pages of a list and returns them. Fails if two pages have the same cursor, because clients
 * recognise a new page by it.
 */
export async function readPages(client: Client, path: string, query: Record<string, string> = {}) {
  // biome-ignore lint/suspicious/noExplicitAny: a test reads the fields that it expects
  const pages: any[] = [];
  const cursors = new Set<string>();
  for (let lastSeen = ''; ; ) {
    const { status, body } = await client.get(path, {
      query: { ...query, ...(lastSeen && { lastSeen }) },
    });
    expect(status).toBe(200);
    pages.push(body);
    lastSeen = body.paging.lastSeen;
    expect(lastSeen).toEqual(expect.any(String));
    expect(cursors).not.toContain(lastSeen);
    cursors.add(lastSeen);
    if (!body.paging.moreDataAvailable) return pages;
  }
}
