/*
 * Checks the programme guide: the programmes of channels within a period, the paging of channels,
 * the ways to list channels in a query, favourite channels, and the tables of sports events.
 * Periods are computed from the start of the current UTC day, so the tests work on any date
 * without fixed programmes. Channel ids come from the catalogue, and the first channel serves as
 * the example in most tests.
 */
import { expect, test } from 'vitest';
import { eventsStarting } from '../catalogue/events';
import { guideTableOf } from '../catalogue/schedules';
import { channels } from '../catalogue/titles';
import { DAY, HOUR, MINUTE } from '../core/clock';
import { demoForTest } from '../testing';

/**
 * `live` is a text, LIVE or NOT_LIVE, so it can't be tested for truthiness.
 */
interface Programme {
  startDate: string;
  endDate: string;
  programme: string;
  live: string;
}

async function guideReader() {
  const client = await demoForTest();
  await client.signInAsGuest();
  return client;
}

const iso = (time: number) => new Date(time).toISOString();
const idsOf = (list: { channelId: number }[]) => list.map(({ channelId }) => channelId);
/**
 * The start of the current day in UTC. It is computed once, when the tests are loaded, so that
 * they share the same day.
 */
const midnight = Math.floor(Date.now() / DAY) * DAY;
const [firstId, secondId] = channels.map(({ id }) => id);

// The periods cover a change of day, a past day that ends one millisecond before midnight, and
// five minutes that can lie within a single programme.
test.each([
  ['across midnight', midnight + 23 * HOUR, midnight + 25 * HOUR],
  ['yesterday', midnight - DAY, midnight - 1],
  ['next week', midnight + 7 * DAY + 15 * MINUTE, midnight + 7 * DAY + 20 * MINUTE],
])('the programmes of a channel %s', async (_, from, to) => {
  const client = await guideReader();
  const query = { from: iso(from), to: iso(to), channel: String(firstId) };
  const { body } = await client.get('v4/epg', { query });
  expect(idsOf(body.channels)).toEqual([firstId]);
  expect(body.programmePagingResponse).toEqual({ from: iso(from), to: iso(to) });

  const programmes: Programme[] = body.channels[0].programmes;
  // `slice(1)` shifts the positions by one, so `index` refers to the preceding programme: the
  // second programme is compared with the end of `programmes[0]`. This rules out gaps and
  // overlaps.
  for (const [index, { startDate }] of programmes.slice(1).entries()) {
    expect(startDate).toBe(programmes[index]?.endDate);
  }
  // The outer programmes may extend beyond the period. If the list is empty, the empty text parses
  // to `NaN`, and the comparison fails instead of passing unnoticed.
  expect(Date.parse(programmes[0]?.startDate ?? '')).toBeLessThanOrEqual(from);
  expect(Date.parse(programmes.at(-1)?.endDate ?? '')).toBeGreaterThanOrEqual(to);
});

test('without a time, the guide starts with the current programme', async () => {
  const client = await guideReader();
  const { body } = await client.get(`v4/epg?channel=${firstId}`);
  const { startDate, endDate }: Programme = body.channels[0].programmes[0];
  expect(Date.parse(startDate)).toBeLessThanOrEqual(client.world.clock.now());
  expect(Date.parse(endDate)).toBeGreaterThan(client.world.clock.now());
});

test('only live broadcasts are marked as live, whenever they begin', async () => {
  const client = await guideReader();
  const query = { from: iso(midnight), to: iso(midnight + DAY), channel: String(firstId) };
  const { body } = await client.get('v4/epg', { query });
  const programmes: Programme[] = body.channels[0].programmes;
  const titlesWith = (live: string) =>
    new Set(programmes.filter((one) => one.live === live).map(({ programme }) => programme));
  expect(titlesWith('LIVE')).toEqual(new Set(['The Open House', 'The Bulletin']));
  expect(titlesWith('NOT_LIVE')).toContain('The Big Picture');
});

test('the pages of the guide contain all channels', async () => {
  const client = await guideReader();
  const read: number[] = [];
  let query: Record<string, string> = { rpp: '5' };
  // The first request has no `lastSeen`. Each later one continues after the last channel of the
  // preceding response, until no more are announced.
  for (let hasMore = true; hasMore; ) {
    const { body } = await client.get('v4/epg', { query });
    read.push(...idsOf(body.channels));
    hasMore = body.pagingResponse.moreDataAvailable;
    query = { rpp: '5', lastSeen: body.pagingResponse.lastSeen };
  }
  expect(read).toEqual(channels.map(({ id }) => id));
});

// Channels can be listed under two names, and an id under both counts once. In
// `categorisedChannelId`, a prefix such as `3.` is not part of the channel's id. An empty value
// selects no channels instead of all.
test.each([
  ['repeated names', `channelId=${firstId}&channelId=${secondId}`, [firstId, secondId]],
  [
    'commas',
    `channelId=${firstId},${secondId}&categorisedChannelId=${firstId},${secondId}`,
    [firstId, secondId],
  ],
  ['brackets', `channelId%5B%5D=${firstId}&channelId%5B%5D=${secondId}`, [firstId, secondId]],
  ['one value', `categorisedChannelId=3.${secondId}`, [secondId]],
  ['an empty value', 'channelId=', []],
])('the query can list channels with %s', async (_, query, expected) => {
  const client = await guideReader();
  const window = `from=${iso(midnight)}&to=${iso(midnight + 2 * HOUR)}`;
  const { body } = await client.get(`v4/epg/content/programmes?${query}&${window}`);
  // The keys of an object are texts, hence the conversion. Both lists are sorted because their
  // order doesn't matter here.
  expect(Object.keys(body.channels).map(Number).sort()).toEqual(expected.sort());
});

test('channels can be added to the favourites and removed', async () => {
  const client = await guideReader();
  const isFavourite = async () =>
    (await client.get(`v4/epg?channel=${firstId}`)).body.channels[0].favourite;
  const body = { channels: [firstId] };
  expect((await client.post('/epg/favourite/channel/add', { body })).status).toBe(204);
  expect(await isFavourite()).toBe(true);
  await client.post('/epg/favourite/channel/remove', { body });
  expect(await isFavourite()).toBe(false);
  // No channel has the id 0, so the request fails instead of storing an unknown favourite.
  const unknown = await client.post('/epg/favourite/channel/add', { body: { channels: [0] } });
  expect(unknown.status).toBe(404);
});

test('the guide has a table with the events of each sport', async () => {
  const client = await guideReader();
  const [event] = eventsStarting(midnight + 12 * HOUR, midnight + DAY);
  // Stops with a clear message if the catalogue has no event to look for.
  if (!event) throw new Error('No event begins this afternoon');
  // The table is chosen by the event itself, and the period begins exactly at its start, which
  // must be included.
  const query = `epgId=${guideTableOf(event)}&fromTs=${event.start}&toTs=${event.start + HOUR}`;
  const { body } = await client.get(`v3/external-table/epg?${query}`);
  // Start times are in milliseconds but durations in seconds: an event of two hours has 7,200,000
  // / 1000 = 7200.
  expect(body.epg).toContainEqual(
    expect.objectContaining({
      videoID: event.id,
      startTime: event.start,
      duration: (event.end - event.start) / 1000,
    }),
  );
  expect(body.pagingResponse.moreDataAvailable).toBe(false);
});

// Times that can't be parsed, an end before the start and a period of 2000 years get 400. Unknown
// categories and tables get 404.
test.each([
  ['v4/epg?from=now', 400],
  ['v4/epg?from=2026-01-02T00:00:00Z&to=2026-01-01T00:00:00Z', 400],
  ['v4/epg?from=1000-01-01T00:00:00Z&to=3000-01-01T00:00:00Z', 400],
  ['v4/epg/content/category/0/channels', 404],
  ['v3/external-table/epg?epgId=0', 404],
])('%s is rejected', async (path, status) => {
  const client = await guideReader();
  expect((await client.get(path)).status).toBe(status);
});
