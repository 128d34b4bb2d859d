/*
 * Queries the demo's search through the real Algolia client libraries, so the tests also cover the
 * format of requests and responses. `searchForTest` starts a demo and points both clients at it;
 * `search` asks for one index, and `lite` sends several searches in one request. Expected results
 * are computed from the catalogue where possible, so they follow changes to its titles.
 */
import { algoliasearch, type SearchParamsObject } from 'algoliasearch';
import { liteClient } from 'algoliasearch/lite';
import { expect, test } from 'vitest';
import { environmentOf } from '../../config/environment';
import { videos } from '../catalogue/catalogue';
import { eventsStarting, liveEventsAt } from '../catalogue/events';
import { films, playlists, series } from '../catalogue/titles';
import { DAY } from '../core/clock';
import { demoSettings } from '../core/secrets';
import { realmDocument } from '../records/realmDocument';
import { REALM } from '../records/records';
import { demoForTest } from '../testing';

/**
 * Must equal the name that the search routes accept; any other index gets a 404.
 */
const indexName = `prod-${REALM}-livestreaming-events`;
const { applicationId, key, host } = environmentOf(demoSettings()).services.search;

/**
 * Starts a demo service, and returns its search with the settings of a client that was built for the
 * demo.
 */
async function searchForTest(searchKey = key) {
  const { address, world } = await demoForTest();
  // The client wants a host without a protocol. The configured `host` is appended to the demo's
  // own host and port.
  const url = `${new URL(address).host}${host}`;
  // Searches are POST requests, but the client treats them as reads, so a host that accepts only
  // reads is enough.
  const hosts = [{ url, protocol: 'http' as const, accept: 'read' as const }];
  const client = algoliasearch(applicationId, searchKey, { hosts });
  return {
    world,
    lite: liteClient(applicationId, searchKey, { hosts }),
    search: (searchParams: SearchParamsObject, index = indexName) =>
      // biome-ignore lint/suspicious/noExplicitAny: a test reads the fields that it expects
      client.searchSingleIndex<any>({ indexName: index, searchParams }),
  };
}

/**
 * The typing errors below need a long first word, so this looks for a title of two words whose
 * first has at least seven characters.
 */
const wanted = films.find(({ title }) => /^\w{7,} \w+$/.test(title)) ?? films[0];
const [first = '', second = ''] = wanted?.title.split(' ') ?? [];

// With the word "Lantern", the missing letter gives "Lanern" and the swap gives "Lanetrn". The
// accent is a separate combining character after the first A, E or O, since the pattern has no
// global flag.
test.each([
  ['its title', `${first} ${second}`],
  ['the beginnings of its words', `${second.slice(0, 3)} ${first.slice(0, 4)}`],
  ['other case and accents', `${first} ${second}`.toUpperCase().replace(/[AEO]/, '$&\u0301')],
  ['a missing letter', first.slice(0, 3) + first.slice(4)],
  ['two swapped letters', first.replace(/(...)(.)(.)/, '$1$3$2')],
])('a film is found by %s', async (_, query) => {
  const { search } = await searchForTest();
  const { hits } = await search({ query, filters: 'type:VOD_VIDEO' });
  expect(hits[0]).toMatchObject({
    id: wanted?.id,
    type: 'VOD_VIDEO',
    localisations: { en_US: { title: wanted?.title } },
  });
});

// Covers several languages and scripts, and queries with an article, such as "das Meer", which
// must find the same title as "Meer".
test.each([
  ['Krimi', 'The Corran Files'],
  ['Hafenstadt', 'The Long Tide'],
  ['روبوت', 'Button and Moss'],
  ['Meer', 'Salt Year'],
  ['mer', 'Salt Year'],
  ['das Meer', 'Salt Year'],
  ['la mer', 'Salt Year'],
  ['港町', 'The Long Tide'],
  ['船', 'The Long Tide'],
])('%s finds titles by their translated descriptions', async (query, title) => {
  const { search } = await searchForTest();
  // Only the presence of the title matters here, not its rank, so the page is large.
  const { hits } = await search({ query, hitsPerPage: 100 });
  expect(hits.map((hit: { title: string }) => hit.title)).toContain(title);
});

test('matches in the title come before matches in other texts', async () => {
  const { search } = await searchForTest();
  const [show] = series;
  const { hits } = await search({ query: show?.title, hitsPerPage: 50 });
  expect(hits[0]).toMatchObject({ type: 'VOD_SERIES', seasonsCount: show?.seasons.length });
  // The episode is found as well, but the series with the matching title has to come first.
  expect(hits.map(({ id }) => id)).toContain(show?.seasons[0]?.episodes[0]?.id);
});

test('filters find the titles for each row of the search screen', async () => {
  const { search, world } = await searchForTest();
  const now = world.clock.now();
  // Each row has a filter, the exact number of hits, and a condition that the hits must fulfil.
  const rows: [string, number, (hit: Record<string, unknown>) => boolean][] = [
    ['type:VOD_VIDEO', videos.length, (hit) => Number(hit.duration) > 0],
    ['type:LIVE_EVENT AND live:true', liveEventsAt(now).length, (hit) => hit.live === true],
    [
      `type:LIVE_EVENT AND startDate > ${now}`,
      eventsStarting(now + 1, now + 3 * DAY).length,
      (hit) => Number(hit.startDate) > now,
    ],
    ['type:VOD_PLAYLIST', playlists.length, (hit) => Number(hit.videosCount) > 0],
    ['type:VOD_SERIES', series.length, (hit) => Number(hit.seasonsCount) > 0],
  ];
  for (const [filters, count, fits] of rows) {
    const { hits, nbHits } = await search({ query: '', filters, facets: [], facetFilters: [] });
    expect(nbHits, filters).toBe(count);
    // `hits` has only the first page, 20 entries by default, whereas `nbHits` counts all matches.
    expect(hits.filter((hit) => !fits(hit))).toEqual([]);
  }
});

test("the tenant's parental filters leave all titles for children, and no others", async () => {
  const { search, world } = await searchForTest();
  // Takes the filters from the realm document that clients receive, so the test fails if the
  // document and the search stop agreeing.
  const { parentalRestrictionFacets } = realmDocument({ world, origin: '' });
  const forChildren = (type: string) =>
    search({
      query: '',
      hitsPerPage: 1000,
      filters: `type:${type}`,
      facetFilters: parentalRestrictionFacets,
    });
  const { hits } = await forChildren('VOD_VIDEO');
  const expected = videos.filter(({ rating }) => Number(rating) < 12);
  // Both lists of IDs are sorted because the order of the results doesn't matter here.
  expect(hits.map(({ id }) => id).toSorted()).toEqual(expected.map(({ id }) => id).toSorted());
  const events = (await forChildren('LIVE_EVENT')).hits.map(({ title }) => title);
  expect(events).toContain('Tumble');
  expect(events).not.toContain('Corner');
});

test('results are sent in pages, beginning with page 0', async () => {
  const { search } = await searchForTest();
  const question = { query: 'the', filters: 'type:VOD_VIDEO' };
  const whole = await search({ ...question, hitsPerPage: 12 });
  const pages = await Promise.all(
    [0, 1, 2].map((page) => search({ ...question, hitsPerPage: 5, page })),
  );
  // Three pages of 5 give up to 15 hits, which are cut to the 12 of the single large page.
  // Equality shows that pages neither overlap nor leave gaps.
  expect(pages.flatMap(({ hits }) => hits).slice(0, 12)).toEqual(whole.hits);
  expect(pages[1]).toMatchObject({ page: 1, hitsPerPage: 5, nbHits: whole.nbHits });
  expect(pages[1]?.nbPages).toBe(Math.ceil(Number(whole.nbHits) / 5));
});

test('one request can contain several searches', async () => {
  const { lite } = await searchForTest();
  const { results } = await lite.searchForHits({
    requests: [
      { indexName, query: first },
      { indexName, query: 'nothing is called this' },
    ],
  });
  // Results come in the order of the requests, and a search without hits still has its place in
  // the list.
  expect(results[0]?.hits[0]).toMatchObject({ id: wanted?.id });
  expect(results[1]?.nbHits).toBe(0);
});

test.each([
  ['a foreign key', {}, indexName, 'f'.repeat(32), 403],
  ['an unknown index', {}, 'dev-index', key, 404],
  ['a filter that cannot be read', { filters: 'type:' }, indexName, key, 400],
  ['an unknown parameter', { distinct: true }, indexName, key, 400],
])('%s is rejected', async (_, params, index, searchKey, status) => {
  const { search } = await searchForTest(searchKey);
  // The client library takes the message from the response, so any text with a word character
  // shows that the error has the expected format.
  const message = expect.stringMatching(/\w/);
  await expect(search(params, index)).rejects.toMatchObject({ status, message });
});
