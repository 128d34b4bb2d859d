import { expect, test } from 'vitest';
import { seasons } from '../catalogue/catalogue';
import { series } from '../catalogue/titles';
import { demoForTest } from '../testing';

const longest = <T>(all: T[], sizeOf: (one: T) => number): T => {
  const [first] = all.toSorted((one, other) => sizeOf(other) - sizeOf(one));
  if (!first) throw new Error('The catalogue is empty');
  return first;
};
const show = longest(series, (one) => one.seasons.length);
const season = longest(seasons, (one) => one.episodes.length);

const idsOf = (records: { id: number }[]) => records.map(({ id }) => id);

test.each([
  [`v4/series/${show.id}`, 'seasons', idsOf(show.seasons)],
  [`v4/season/${season.id}`, 'episodes', idsOf(season.episodes)],
])('the pages of %s contain everything in order', async (path, list, expected) => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const read: number[] = [];
  let query: Record<string, string> = { rpp: '2' };
  for (let hasMore = true; hasMore; ) {
    const { status, body } = await client.get(path, { query });
    expect(status).toBe(200);
    read.push(...idsOf(body[list]));
    hasMore = body.paging.moreDataAvailable;
    query = { rpp: '2', lastSeen: body.paging.lastSeen };
  }
  expect(read).toEqual(expected);
});

test('the previous and next seasons can be requested', async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const ids = idsOf(show.seasons);
  for (const [index, id] of ids.entries()) {
    const { body } = await client.get(`v4/series/${show.id}/adjacentTo/${id}?size=1`);
    expect(idsOf(body.precedingSeasons)).toEqual(ids.slice(Math.max(index - 1, 0), index));
    expect(idsOf(body.followingSeasons)).toEqual(ids.slice(index + 1, index + 2));
  }
});

test.each(['series/0', 'season/0', `series/${show.id}/adjacentTo/0`])(
  'there is no %s',
  async (path) => {
    const client = await demoForTest();
    await client.signInAsGuest();
    expect((await client.get(`v4/${path}`)).status).toBe(404);
  },
);
