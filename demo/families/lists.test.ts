/*
 * Checks the viewer's own lists, the lists of events and the popular titles through requests to a
 * demo server. Each test starts its own demo, so favourites and progress that one test changes
 * don't reach another. The personal lists are read with a `lastSeen` cursor and the public ones
 * with page numbers, and both ways are tested for titles that appear twice. Most expectations are
 * relative to a list that was read first, because the demo account already has titles.
 */
import { expect, test } from 'vitest';
import { films } from '../catalogue/titles';
import { DAY, MINUTE } from '../core/clock';
import { progressOf } from '../people/viewers';
import { demoForTest, readPages } from '../testing';

interface Title {
  id: number;
  type: string;
  watchedAt: number;
}

const idsOf = (titles: Title[]) => titles.map(({ id }) => id);

/**
 * Signs in and finds the progress of the same viewer through the token. Tests can then change what
 * was watched, and when, without sending heartbeats.
 */
async function viewer() {
  const client = await demoForTest();
  const { authorisationToken } = await client.signIn();
  const { world } = client;
  return {
    client,
    progress: progressOf({ world, viewer: world.tokens.verify(authorisationToken) }),
  };
}

test.each([
  ['v4/favourite/vods', 'content'],
  ['v4/customer/history/vod', 'vods'],
])('%s has titles for a demo account, and each appears on one page only', async (path, list) => {
  const { client } = await viewer();
  const pages = await readPages(client, path, { bpp: '1', rpp: '2' });
  const ids = idsOf(pages.flatMap((page) => page[list]));
  // With two titles on a page, five or more titles need at least three pages, so the cursor of a
  // later page is tested too.
  expect(ids.length).toBeGreaterThan(4);
  expect(new Set(ids).size).toBe(ids.length);
  // The response must have no type, because clients would treat it as a row of a section.
  expect(pages[0]).not.toHaveProperty('type');
});

test.each([
  ['a guest', undefined],
  ['a new account', 'sam@corvane.example'],
])(
  '%s has empty lists, and Home has a row to continue watching after the first heartbeat',
  async (_, email) => {
    const client = await demoForTest();
    await (email ? client.signIn(email) : client.signInAsGuest());
    // This is a function because Home is requested again after the heartbeat, when its rows must
    // have changed.
    const home = async () => (await client.get('v4/content/home?bpp=50')).body.buckets;
    const typesOf = (rows: Title[]) => rows.map(({ type }) => type);
    expect((await client.get('v4/customer/history/vod')).body.vods).toEqual([]);
    expect((await client.get('v4/favourite/vods')).body.content).toEqual([]);
    const { watchlists } = (await client.get('v3/user/watchlist')).body;
    // New accounts have an empty watchlist, because clients on televisions can't create one.
    expect(watchlists).toEqual(email ? [expect.objectContaining({ thumbnails: [] })] : []);
    expect(typesOf(await home())).not.toContain('VOD_RESUME');
    expect(typesOf(await home())).not.toContain('VOD_FAVOURITES');

    // The film has no licence and a rating below 16, so the same heartbeat suits a guest and a new
    // account. A rating that isn't a number gives NaN and is passed over.
    const video = films.find(({ licenceId, rating }) => !licenceId && Number(rating) < 16)?.id;
    const heartbeat = { cid: 'one', video: String(video), startedAt: 0, action: 2, progress: 60 };
    expect((await client.post(`${client.address}/beacon`, { body: [heartbeat] })).status).toBe(200);
    // `toMatchObject` also compares the lengths of arrays, so the row must contain this film and
    // nothing else.
    expect((await home())[0]).toMatchObject({ type: 'VOD_RESUME', contentList: [{ id: video }] });
  },
);

test('favourites can be added and removed, and the latest comes first', async () => {
  const { client } = await viewer();
  const favourites = async (query = {}) =>
    (await client.get('v4/favourite/vods', { query: { rpp: '50', ...query } })).body;
  // The lists are compared as a whole, so the account's favourites have to fit on one page of 50.
  const before = idsOf((await favourites()).content);
  const added = films.find(({ id }) => !before.includes(id))?.id ?? 0;

  expect((await client.put(`/favourite/vods/${added}`, { body: {} })).status).toBe(200);
  expect(idsOf((await favourites()).content)).toEqual([added, ...before]);
  expect((await client.get(`/vod/${added}`)).body.favourite).toBe(true);

  // A title is removed between two pages to check that the cursor still fits. If the list is
  // [added, a, b, c], the first page ends with a, and the next one must begin with b. A cursor
  // that counted positions would skip b, because the removal moves it forward.
  const { paging } = await favourites({ rpp: '2' });
  expect((await client.delete(`/favourite/vods/${added}`, { body: {} })).status).toBe(200);
  const rest = await favourites({ lastSeen: paging.lastSeen });
  expect(idsOf(rest.content)).toEqual(before.slice(1));
});

test('the history begins with the video that was watched last', async () => {
  const { client, progress } = await viewer();
  const history = async () =>
    (await client.get('v4/customer/history/vod', { query: { rpp: '100' } })).body.vods as Title[];
  const before = await history();
  // The times are compared with a sorted copy, which leaves the order of the response untouched.
  expect(before.map(({ watchedAt }) => watchedAt)).toEqual(
    before.map(({ watchedAt }) => watchedAt).toSorted((one, other) => other - one),
  );

  // The title at the end of the history gets the current time, so it must move to the front while
  // the others keep their order.
  const earlier = before.at(-1);
  progress.set(earlier?.id ?? 0, { seconds: 600, watchedAt: client.world.clock.now() });
  const [latest, ...others] = await history();
  expect(latest).toMatchObject({ id: earlier?.id, watchProgress: 600 });
  expect(idsOf(others)).toEqual(idsOf(before.slice(0, -1)));
});

test('live events have started, and upcoming events have not', async () => {
  const { client } = await viewer();
  const { body: live } = await client.get('/event/live', { query: { p: '1', rpp: '100' } });
  const { body: upcoming } = await client.get('/event/upcoming', {
    query: { p: '1', rpp: '25', displayGeoblockedLive: 'true' },
  });
  const now = client.world.clock.now();
  // The total equals the number of events received only while all live events fit on one page of
  // 100.
  expect(live.totalResults).toBe(live.events.length);
  for (const event of live.events) {
    expect(event).toMatchObject({ type: 'LIVE', live: true });
    expect(event.startDate).toBeLessThanOrEqual(now);
    expect(event.endDate).toBeGreaterThan(now);
    // Channels without an end would fail here, as would events that last for days.
    expect(event.endDate).toBeLessThan(now + DAY);
  }
  for (const event of upcoming.events) {
    expect(event.live).toBe(false);
    // `now` is read after the response, so an event that was still upcoming then may have started
    // by this time. The minute allows for that.
    expect(event.startDate).toBeGreaterThan(now - MINUTE);
  }
  expect(upcoming.events).toHaveLength(25);
});

test('events that only other broadcasters may show have their names, or are hidden', async () => {
  const { client } = await viewer();
  const blocked = async (displayGeoblockedLive: string) => {
    const query = { displayGeoblockedLive, rpp: '100' };
    const { body } = await client.get('/event/upcoming', { query });
    return body.events.filter(
      ({ accessLevel }: { accessLevel: string }) => accessLevel === 'GEOBLOCKED',
    );
  };
  // The list of broadcasters must include both kinds that clients can meet: one with a logo that
  // loads, at its start, and one with only a name, at its end.
  const [event] = await blocked('true');
  expect(event.localBroadcasters.at(-1)).toEqual({ name: expect.any(String) });
  const { status, response } = await client.get(event.localBroadcasters[0].logo);
  expect([status, response.headers.get('content-type')]).toEqual([200, 'image/png']);
  expect(await blocked('false')).toEqual([]);
});

test.each([
  ['/event/live', 'events'],
  ['/event/upcoming', 'events'],
  ['/popular/events', 'events'],
  ['/popular/vods', 'vods'],
])('the pages of %s contain each title once', async (path, list) => {
  const { client } = await viewer();
  const ids: number[] = [];
  // One page is assumed until the first response tells the real number.
  let total = 1;
  for (let page = 1; page <= total; page++) {
    const { body } = await client.get(path, { query: { p: String(page), rpp: '10' } });
    expect(body.page).toBe(page);
    total = body.totalPages;
    ids.push(...idsOf(body[list]));
  }
  // With a single page, the check for repeated titles would say nothing about paging.
  expect(total).toBeGreaterThan(1);
  expect(new Set(ids).size).toBe(ids.length);
});

test('the response with all popular lists has their first pages', async () => {
  const { client } = await viewer();
  const { body } = await client.get('/popular');
  // Only the request for videos names the page, so the first page must also be the default.
  const events = await client.get('/popular/events', { query: { bucketId: 'popularEvents' } });
  const vods = await client.get('/popular/vods', { query: { bucketId: 'popularVods', p: '1' } });
  expect(idsOf(body.popularEvents.events)).toEqual(idsOf(events.body.events));
  expect(idsOf(body.popularVods.vods)).toEqual(idsOf(vods.body.vods));
});

test.each([
  ['GET', 'v4/favourite/vods?lastSeen=elsewhere', 400],
  ['GET', 'v4/customer/history/vod?rpp=many', 400],
  ['PUT', '/favourite/vods/0', 404],
  ['DELETE', '/favourite/vods/0', 404],
] as const)('%s %s is rejected', async (method, path, status) => {
  const { client } = await viewer();
  // The method is called without its client, which works only as long as these methods don't use
  // `this`.
  const request = { GET: client.get, PUT: client.put, DELETE: client.delete }[method];
  expect((await request(path)).status).toBe(status);
});
