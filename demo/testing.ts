import { expect, onTestFinished } from 'vitest';
import type { LiveEvent } from './catalogue/model';
import { demoSignIn } from './people/accounts';
import { broadcastersOf } from './records/access';
import { REALM } from './records/records';
import { startDemo } from './server';

interface Asked {
  query?: Record<string, string>;
  headers?: Record<string, string>;
  body?: unknown;
}

/** What is on depends on the hour, and some of it needs a plan or is shown by others. */
export const isOpenToAll = (event: LiveEvent) =>
  !event.licenceId && broadcastersOf(event).length === 0;

/** How much light a colour gives, for the eye. */
export function lightOf(colour: number[]) {
  const [red = 0, green = 0, blue = 0] = colour.map((channel) =>
    channel > 10 ? ((channel / 255 + 0.055) / 1.055) ** 2.4 : channel / 255 / 12.92,
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05;
}

/** How far the light of two colours is apart: small texts need 4.5, large ones 3. */
export function contrastOf(...colours: [number[], number[]]) {
  const [dark = 0, light = 0] = colours.map(lightOf).sort((one, other) => one - other);
  return light / dark;
}

/**
 * A service for one test and a client that speaks to it as the built one does. `get('/content/home')`
 * goes to version 2 of the API; another version stands in front: `get('v4/content/home')`.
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

  const ask =
    (method: string) =>
    async (path: string, { query, headers: more, body }: Asked = {}) => {
      const place = /^v\d\//.test(path) ? `/api/${path}` : `/api/v2${path}`;
      const url = new URL(path.startsWith('http') ? path : place, address);
      for (const [name, value] of Object.entries(query ?? {})) url.searchParams.set(name, value);
      const response = await fetch(url, {
        method,
        headers: { ...headers, ...(token && { Authorization: `Bearer ${token}` }), ...more },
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
    get: ask('GET'),
    post: ask('POST'),
    put: ask('PUT'),
    delete: ask('DELETE'),
    /** Sends this session token with every later request. */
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
 * Reads a list by its cursor to the end, as clients do, and gives the answers. They tell a new page
 * by its cursor, so each must have one of its own.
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
