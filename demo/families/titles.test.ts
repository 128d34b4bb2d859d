import { expect, test } from 'vitest';
import { videos } from '../catalogue/catalogue';
import { plans } from '../catalogue/plans';
import { channels, films, playlists, series } from '../catalogue/titles';
import { demoForTest, readPages } from '../testing';

const idsOf = (titles: { id: number }[]) => titles.map(({ id }) => id);

async function guest() {
  const client = await demoForTest();
  await client.signInAsGuest();
  return client;
}

test('a locked film has all plans that unlock it and can be bought', async () => {
  const client = await guest();
  const film = films.find(({ licenceId }) => licenceId === plans.cinema.id);
  const { body } = await client.get(`/vod/${film?.id}`);
  const ids = [plans.cinema.id, plans.cinemaPlus.id];
  expect(body).toMatchObject({
    type: 'VOD',
    accessLevel: 'DENIED',
    licenceIds: ids,
    availablePurchases: ids.map((id) => ({ id })),
  });
});

test("the URL for a title's streams can be requested", async () => {
  const client = await guest();
  const film = films.find(({ licenceId, rating }) => !licenceId && Number(rating) < 16);
  const path = `/vod/${film?.id}`;
  expect((await client.get(path)).body).not.toHaveProperty('playerUrlCallback');
  const { body } = await client.get(path, { query: { includePlaybackDetails: 'URL' } });
  expect((await client.get(body.playerUrlCallback)).status).toBe(200);
});

test('the event of a channel is live as long as its programme', async () => {
  const client = await guest();
  const [channel] = channels;
  const { body } = await client.get(`/event/${channel?.eventId}`);
  const { currentProgramme, nextProgramme } = body.programmingInfo;
  expect(body).toMatchObject({
    type: 'LIVE',
    live: true,
    programmingInfo: { channelId: channel?.id },
  });
  expect(body.startDate).toBe(Date.parse(currentProgramme.startDate));
  expect(body.endDate).toBe(Date.parse(currentProgramme.endDate));
  expect(nextProgramme.startDate).toBe(currentProgramme.endDate);
});

test('the pages of a playlist contain all its videos', async () => {
  const client = await guest();
  const [playlist] = playlists.toSorted((one, other) => other.videos.length - one.videos.length);
  const pages = await readPages(client, `v4/playlist/${playlist?.id}`, { rpp: '5' });
  expect(idsOf(pages.flatMap(({ vods }) => vods))).toEqual(idsOf(playlist?.videos ?? []));
  expect(pages[0]).toMatchObject({ id: playlist?.id, coverUrl: expect.any(String) });
  // The response must have no type, because clients would treat it as a row of a section.
  expect(pages[0]).not.toHaveProperty('type');
});

test('the videos before and after another one can be requested, in playlists and series', async () => {
  const client = await guest();
  const [playlist] = playlists;
  const [first, second, third] = playlist?.videos ?? [];
  const inPlaylist = await client.get(
    `v4/playlist/${playlist?.id}/adjacentTo/${second?.id}?size=1`,
  );
  expect(idsOf(inPlaylist.body.precedingVods)).toEqual([first?.id]);
  expect(idsOf(inPlaylist.body.followingVods)).toEqual([third?.id]);

  const [season, next] = series.find(({ seasons }) => seasons.length > 1)?.seasons ?? [];
  const last = season?.episodes.at(-1);
  const alone = await client.get(`v4/vod/${last?.id}/adjacent`, { query: { size: '2' } });
  expect(idsOf(alone.body.followingVods)).toEqual(idsOf(next?.episodes.slice(0, 2) ?? []));
});

test('videos can be requested by tag, and by an event to which they are related', async () => {
  const client = await guest();
  const tag = films.find(({ tags }) => tags?.length)?.tags?.[0] ?? '';
  const tagged = await readPages(client, 'v3/tagged/vod', { tag, rpp: '2' });
  expect(idsOf(tagged.flatMap(({ contentItems }) => contentItems))).toEqual(
    idsOf(videos.filter(({ tags }) => tags?.includes(tag))),
  );
  const { body } = await client.get('/event/upcoming');
  const around = await client.get(`v4/vods/live/${body.events[0].id}`);
  expect(around.body.contentItems).toHaveLength(5);
});

test.each([
  ['/vod/0', 404],
  ['/event/-1', 404],
  ['v4/vods/live/-1', 404],
  ['v4/playlist/0', 404],
  [`v4/playlist/${playlists[0]?.id}/adjacentTo/0`, 404],
  [`v4/playlist/${playlists[0]?.id}?lastSeen=elsewhere`, 400],
  ['v4/vod/0/adjacent', 404],
  [`/vod/${films[0]?.id}?includePlaybackDetails=SOME`, 400],
  ['v3/tagged/vod', 400],
])('%s gets status %i', async (path, status) => {
  const client = await guest();
  expect((await client.get(path)).status).toBe(status);
});
