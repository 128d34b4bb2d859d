import { expect, test } from 'vitest';
import { liveEventsAt } from '../catalogue/events';
import type { Video } from '../catalogue/model';
import { films, playlists, series } from '../catalogue/titles';
import { progressOf } from '../people/viewers';
import { demoForTest, isOpenToAll } from '../testing';

interface PageElement {
  $type: string;
  $zone?: string;
  // biome-ignore lint/suspicious/noExplicitAny: each type has attributes of its own
  attributes: any;
}

async function pageReader() {
  const client = await demoForTest();
  const { authorisationToken } = await client.signInAsGuest();
  const { world } = client;
  const progress = progressOf({ world, viewer: world.tokens.verify(authorisationToken) });
  progress.clear();
  return {
    client,
    watch: (video: Video, minutes: number) =>
      progress.set(video.id, { seconds: minutes * 60, watchedAt: world.clock.now() }),
    async open(type: string, id: number | undefined, headers = {}): Promise<PageElement[]> {
      const { status, body } = await client.get(`v1/view?type=${type}&id=${id}`, { headers });
      expect(status).toBe(200);
      return body.elements;
    },
  };
}

const find = (page: PageElement[], type: string) =>
  page.find(({ $type }) => $type === type)?.attributes;
const buttonsOf = (page: PageElement[]): PageElement['attributes'][] =>
  find(page, 'hero').actions.map(({ attributes }: PageElement) => attributes);
const actionsOf = (page: PageElement[]) => buttonsOf(page).map(({ action }) => action.type);

const free = films.find((film) => !film.licenceId);
const locked = films.find((film) => film.licenceId);
const show = series.find(
  ({ seasons }) => seasons.length > 1 && !seasons[0]?.episodes[0]?.licenceId,
);
const [playlist] = playlists;

test.each([
  ['vod', free, ['play', 'watchlist'], []],
  ['vod', locked, ['purchase', 'watchlist'], []],
  ['playlist', playlist, ['play', 'watchlist'], ['bucket']],
  ['season', show?.seasons[1], ['play', 'watchlist'], ['series', 'bucket']],
  ['series', show, ['play', 'watchlist'], ['series', 'bucket']],
])('the page of a %s', async (type, title, actions, rows) => {
  const { open } = await pageReader();
  const page = await open(type, title?.id);
  expect(page[0]).toMatchObject({ $type: 'hero', $zone: 'A' });
  expect(actionsOf(page)).toEqual(actions);
  expect(page.map(({ $type }) => $type)).toEqual(expect.arrayContaining(rows));
});

test('the row on the page of a film does not contain the film itself', async () => {
  const { open } = await pageReader();
  for (const film of films) {
    const row = find(await open('vod', film.id), 'bucket');
    // Clients load the videos of the row from the playlist itself.
    const { videos = [] } = playlists.find(({ id }) => id === row?.id) ?? {};
    expect(videos, film.title).not.toContain(film);
  }
  expect(find(await open('vod', playlist?.videos[0]?.id), 'bucket')).toBeDefined();
});

test.each([
  ['en-US', '1h 52m'],
  ['de-DE', '1 h 52 min'],
  ['ja-JP', '1時間 52分'],
])('a duration in %s is written like the remaining time', async (language, duration) => {
  const { open } = await pageReader();
  const film = films.find(({ minutes }) => minutes === 112);
  const { content } = find(await open('vod', film?.id, { 'Accept-Language': language }), 'hero');
  expect(content[0].attributes.tags[1].attributes.text).toBe(duration);
});

test('a tenant without watchlists has favourites', async () => {
  const { client, open } = await pageReader();
  await client.post(`${client.address}/control/realm-settings`, {
    body: { watchlistsEnabled: false },
  });
  expect(actionsOf(await open('vod', free?.id))).toEqual(['play', 'favourites']);
});

test('the tabs begin with the selected season, and its other episodes can be loaded', async () => {
  const { client, open } = await pageReader();
  const [, second] = show?.seasons ?? [];
  const page = await open('season', second?.id);
  expect(find(page, 'series').seasons.items[0].id).toBe(second?.id);

  const { id, items, paging } = find(page, 'bucket');
  const rest = await client.get(`v4/season/${id}?rpp=20&lastSeen=${paging.lastSeen}`);
  expect(items.length + rest.body.episodes.length).toBe(second?.episodes.length);
});

test('the buttons of a page continue what the viewer has watched', async () => {
  const { open, watch } = await pageReader();
  if (!free || !show) throw new Error('The catalogue has no such titles');
  watch(free, 10);
  const page = await open('vod', free.id);
  expect(actionsOf(page)).toEqual(['play', 'play', 'watchlist']);
  expect(buttonsOf(page).map(({ action }) => action.data.progress)).toEqual([600, 0, undefined]);

  const [season] = show.seasons;
  const [first, second] = season?.episodes ?? [];
  if (first) watch(first, first.minutes);
  expect(buttonsOf(await open('season', season?.id))[0]).toMatchObject({
    icon: 'resume',
    action: { data: { videoId: second?.id, id: season?.id } },
  });
});

test("a live event has a page in the viewer's language", async () => {
  const { client, open } = await pageReader();
  const event = liveEventsAt(client.world.clock.now()).find(isOpenToAll);
  const page = await open('vod', event?.id, { 'Accept-Language': 'fr-CA' });
  expect(buttonsOf(page)[0]).toMatchObject({ text: 'Voir le direct' });
  const content: PageElement[] = page[0]?.attributes.content;
  expect(content.map(({ $type }) => $type)).toEqual([
    'tagList',
    'liveIndicator',
    'progressBar',
    'textblock',
  ]);
});

test.each([
  ['de-DE', ['Staffel 2', 'Folgen: 8', 'Krimi', 'Drama']],
  ['fr-FR', ['Saison 2', 'Épisodes\u202f: 8', 'Policier', 'Drame']],
  ['ar-AE', ['الموسم 2', 'الحلقات: 8', 'جريمة', 'دراما']],
  ['ja-JP', ['シーズン2', 'エピソード：8', '犯罪', 'ドラマ']],
])('pages of titles are translated for %s', async (language, tags) => {
  const { open } = await pageReader();
  const headers = { 'Accept-Language': language };
  const contentOf = async (type: string, id?: number) =>
    find(await open(type, id, headers), 'hero').content.map(
      ({ attributes }: PageElement) => attributes,
    );

  const season = series.find(({ title }) => title === 'The Corran Files')?.seasons[1];
  const [tagList] = await contentOf('season', season?.id);
  expect(tagList.tags.map(({ attributes }: PageElement) => attributes.text)).toEqual(tags);
  const [tab] = find(await open('season', season?.id, headers), 'series').seasons.items;
  expect(tab.title).toBe(tags[0]);

  for (const { kind, id, title, description } of [...films, ...series]) {
    const content = await contentOf(kind === 'video' ? 'vod' : kind, id);
    expect(content.at(-1).text, title).not.toBe(description.en_US);
  }
});

test.each([
  ['type=vod&id=0', 404],
  ['type=season&id=', 404],
  ['type=poster&id=1', 400],
])('%s has no page', async (query, status) => {
  const { client } = await pageReader();
  expect((await client.get(`v1/view?${query}`)).status).toBe(status);
});
