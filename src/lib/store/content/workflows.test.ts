import { setTimeout } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { $tokens } from '../../../foundation/tokens';
import { serviceForTest, storeForTest } from '../testing';
import { ContentActions } from './actions';
import { defaultSectionLoadProps } from './loadProps';
import type { ContentItem } from './model';
import { waitForFavouriteChanges } from './personalRows';
import { contentReducer } from './reducer';
import { ContentSelectors } from './selectors';
import { Endpoints } from './vocabulary';
import { contentSagas } from './workflows';

/** A store with the demo service behind it. */
async function library() {
  const platform = await serviceForTest();
  const store = storeForTest({ reducers: { content: contentReducer }, workflows: contentSagas });
  const home = () => ContentSelectors.getSection(store.state(), 'home');
  const openHome = async () => {
    // A test has no screen that would say how many cards fit.
    const sectionProps = { ...defaultSectionLoadProps(), resultPerPage: 8 };
    store.dispatch(ContentActions.fetchContentRequest({ section: 'home', sectionProps }));
    await store.next(ContentActions.fetchContentSuccess);
  };
  return { ...platform, ...store, home, openHome };
}

test('Home is asked for once, and its rows and titles stand in the store', async () => {
  const { requestLog, home, openHome, state } = await library();
  await openHome();
  expect(requestLog()).toEqual([
    'GET /api/v4/content/home?bpp=4&rpp=8&displaySectionLinkBuckets=SHOW&displayEpgBuckets=HIDE&displayEmptyBucketShortcuts=SHOW&displayGeoblocked=SHOW&bspp=20',
  ]);
  const rows = ContentSelectors.getSectionBucketsDenormalized(state(), 'home');
  expect(rows).toHaveLength(4);
  expect(home().bucketIds).toEqual(rows.map(({ bucketId }) => bucketId));
  expect(rows.flatMap(({ contentList }) => contentList).every(({ title }) => title)).toBe(true);
});

test('the end of a row brings its next page by its own cursor, each title once', async () => {
  const { requestLog, dispatch, home, next, openHome, state } = await library();
  await openHome();
  const bucketId = home().bucketIds.find((id) =>
    ContentSelectors.getBucketCanPaginate(state(), id),
  );
  if (!bucketId) throw new Error('No row goes on');
  const before = ContentSelectors.getBucketById(state(), bucketId);
  dispatch(
    ContentActions.fetchContentNextPageRequest({
      section: 'home',
      bucketId,
      sectionProps: { resultPerPage: 8, lastSeen: 'not this' },
    }),
  );
  await next(ContentActions.fetchContentSuccess);
  const lastSeen = encodeURIComponent(before?.paging?.lastSeen ?? '');
  expect(requestLog().at(-1)).toBe(
    `GET /api/v4/content/home/bucket/${bucketId}?rpp=8&lastSeen=${lastSeen}`,
  );
  const after = ContentSelectors.getBucketById(state(), bucketId)?.contentList ?? [];
  expect(after.length).toBeGreaterThan(before?.contentList.length ?? 0);
  expect(new Set(after).size).toBe(after.length);
});

test.each([
  ['without properties', 'browse', {}, /content\/browse\?bpp=5&rpp=5&.*bspp=20$/],
  ['the schedule with its zone', 'schedule', {}, /content\/schedule\?.*&zo=/],
  ['favourites', 'favourite', { endpoint: Endpoints.FAVOURITE }, /favourite\/vods\?/],
  ['history', 'history', { endpoint: Endpoints.HISTORY }, /customer\/history\/vod\?/],
])('%s', async (_, section, request, address) => {
  const { requestLog, dispatch, next } = await library();
  dispatch(ContentActions.fetchContentRequest({ section, ...request }));
  await Promise.race([
    next(ContentActions.fetchContentSuccess),
    next(ContentActions.fetchContentFailure),
  ]);
  expect(requestLog()).toEqual([expect.stringMatching(address)]);
});

test('a page that fails says so and leaves what is there', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, home, next, openHome } = await library();
  await openHome();
  const { bucketIds, paging } = home();
  demo.world.faults.add({ path: '/api/*', status: 503 });
  const callback = vi.fn();
  dispatch(ContentActions.fetchContentNextPageRequest({ section: 'home', callback }));
  expect(home().isFetchingNext).toBe(true);
  await next(ContentActions.fetchContentFailure);
  expect(home()).toMatchObject({ bucketIds, paging, error: true, isFetchingNext: false });
  await expect.poll(() => callback.mock.calls).toEqual([[false, expect.anything()]]);
});

test('Home that was asked for twice is there, though the first request fails late', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, home, openHome } = await library();
  const path = '/api/v4/content/home';
  demo.world.faults.add({ path, status: 503, delay: 300, times: 1 });
  const callback = vi.fn();
  dispatch(ContentActions.fetchContentRequest({ section: 'home', callback }));
  await expect.poll(() => demo.world.log.on(path)).toHaveLength(1);
  await openHome();
  await expect.poll(() => callback.mock.calls).toEqual([[false, expect.anything()]]);
  expect(home()).toMatchObject({ error: false, isFetching: false });
});

test('a row goes on after its section was reloaded while its next page was pending', async () => {
  const { demo, dispatch, home, next, openHome, state } = await library();
  await openHome();
  const bucketId = home().bucketIds.find((id) =>
    ContentSelectors.getBucketCanPaginate(state(), id),
  );
  const row = () => ContentSelectors.getBucketById(state(), bucketId ?? '');
  const before = row()?.contentList ?? [];
  const fetchMore = () =>
    dispatch(ContentActions.fetchContentNextPageRequest({ section: 'home', bucketId }));
  demo.world.faults.add({ path: '/api/v4/content/home/bucket/*', delay: 300, times: 1 });
  fetchMore();
  await openHome();
  await expect.poll(() => demo.world.log.entries.every(({ status }) => status)).toBe(true);
  await setTimeout(50);
  expect(row()?.contentList).toEqual(before);
  expect(row()?.isFetchingNext).toBeFalsy();
  fetchMore();
  await next(ContentActions.fetchContentSuccess);
  expect(row()?.contentList.length).toBeGreaterThan(before.length);
});

test('more of a row is not asked for when its section is gone', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { dispatch, next, state } = await library();
  dispatch(ContentActions.fetchContentNextPageRequest({ section: 'sports', bucketId: 'A' }));
  await next(ContentActions.fetchContentFailure);
  expect(ContentSelectors.getSection(state(), 'sports').error).toBe(true);
});

test('a title that is held is not asked for again, unless a new copy is wanted', async () => {
  const { requestLog, dispatch, home, next, openHome, state } = await library();
  await openHome();
  const key = home()
    .bucketIds.flatMap((id) => ContentSelectors.getBucketById(state(), id)?.contentList ?? [])
    .find((one) => one.startsWith('VOD.'));
  const [type = '', id = ''] = key?.split('.') ?? [];
  dispatch(ContentActions.fetchContentByIdRequest({ id, type }));
  dispatch(ContentActions.fetchContentByIdRequest({ id, type, force: true }));
  await next(ContentActions.fetchContentByIdSuccess);
  expect(requestLog().slice(1)).toEqual([`GET /api/v2/vod/${id}`]);
});

test('a title that is not there may be an event that is over: what remains of it is asked for', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { requestLog, dispatch, next, state } = await library();
  dispatch(ContentActions.fetchContentByIdRequest({ id: 999999, type: 'VOD' }));
  await next(ContentActions.fetchContentsByEventIdSuccess);
  expect(requestLog()).toEqual(['GET /api/v2/vod/999999', 'GET /api/v4/vods/live/999999?rpp=5']);
  const { contentList, isFetching } = ContentSelectors.getContentsByEventId(state(), 999999);
  expect(isFetching).toBe(false);
  expect(contentList.length).toBeGreaterThan(0);
});

test('rows of what the viewer began follow what he watches, also when one request fails', async () => {
  const { requestLog, demo, dispatch, home, httpService, next, openHome, state } = await library();
  await openHome();
  const begun = () => ContentSelectors.getBucketById(state(), 'home-resume')?.contentList ?? [];
  const watch = async (key = '', part: number) => {
    const { id, duration = 0 } = ContentSelectors.getContent(state(), key) ?? {};
    const progress = Math.floor(part * duration);
    const heartbeat = { video: id, cid: 'one', startedAt: Date.now(), action: 2, progress };
    await httpService.post(`${demo.address}/beacon`, [heartbeat]);
    demo.world.faults.add({ path: '/api/*', status: 503, times: 1 });
    dispatch(ContentActions.renewRowsRequest({ type: 'VOD_RESUME' }));
    await next(ContentActions.fetchContentSuccess);
  };
  const [first, second, ...others] = begun();
  await watch(second, 0.5);
  expect(begun()).toEqual([second, first, ...others]);
  const { duration = 0, watchProgress } = ContentSelectors.getContent(state(), second ?? '') ?? {};
  expect(watchProgress).toBe(Math.floor(duration / 2));
  expect(requestLog().at(-1)).toMatch(/^GET \/api\/v4\/content\/home\/bucket\/home-resume\?/);
  await watch(second, 1);
  expect(begun()).toEqual([first, ...others]);

  // Home comes without the row when there is nothing to go on with.
  for (const key of begun()) await watch(key, 1);
  dispatch(ContentActions.emptySection({ section: 'home' }));
  await openHome();
  expect(home().bucketIds[0]).not.toBe('home-resume');
  await watch(first, 0.5);
  expect(home().bucketIds[0]).toBe('home-resume');
  expect(begun()).toEqual([first]);
});

test.each([
  ['section', ContentActions.renewSectionRequest({ section: 'home' })],
  ['row', ContentActions.renewRowsRequest({ type: 'VOD_RESUME' })],
])(
  'a %s that was asked for again is not put over what was loaded meanwhile',
  async (_, renewal) => {
    const { demo, dispatch, openHome, sent } = await library();
    await openHome();
    demo.world.faults.add({ path: '/api/v4/content/home*', delay: 300, times: 1 });
    dispatch(renewal);
    await expect.poll(() => demo.world.log.entries.at(-1)?.status).toBeUndefined();
    dispatch(ContentActions.emptySection({ section: 'home' }));
    await openHome();
    const count = sent.length;
    await expect.poll(() => demo.world.log.entries.every(({ status }) => status)).toBe(true);
    await setTimeout(100);
    expect(sent.slice(count)).toEqual([]);
  },
);

test.each([
  ['says nothing of its rows', {}, false],
  ['has rows without cards', { buckets: [{ type: 'LIVE', contentList: null }] }, false],
  ['has no rows', { buckets: [] }, true],
])('a section that is asked for again and %s', async (_, body, isTaken) => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, home, openHome } = await library();
  await openHome();
  const { bucketIds } = home();
  demo.world.faults.add({ path: '/api/v4/content/home', status: 200, body });
  const callback = vi.fn();
  dispatch(ContentActions.renewSectionRequest({ section: 'home', callback }));
  await expect.poll(() => callback.mock.calls[0]?.[0]).toBe(isTaken);
  expect(home().bucketIds).toEqual(isTaken ? [] : bucketIds);
});

test('a favourite is one at once; what was lost on the way shows what the service has', async () => {
  const { demo, dispatch, next, openHome, state } = await library();
  await openHome();
  const [key = ''] = ContentSelectors.getBucketById(state(), 'home-new')?.contentList ?? [];
  const id = key.split('.')[1] ?? '';
  const isFavourite = () => ContentSelectors.getContent(state(), key)?.favourite;
  const onFailure = vi.fn();
  const choose = (favourite: boolean) => {
    dispatch(ContentActions.favouriteContentRequest({ id, type: 'VOD', favourite, onFailure }));
    expect(isFavourite()).toBe(favourite);
  };
  choose(true);
  await next(ContentActions.favouriteContentSuccess);

  demo.world.faults.add({ path: '/api/v2/favourite/*', status: 503, times: 1 });
  choose(false);
  await next(ContentActions.fetchContentByIdSuccess);
  expect(isFavourite()).toBe(true);
  expect(onFailure).toHaveBeenCalledOnce();

  const list = async () => {
    const { endpoint, section } = { endpoint: Endpoints.FAVOURITE, section: 'favourite' };
    dispatch(ContentActions.fetchContentRequest({ section, endpoint }));
    await expect.poll(() => ContentSelectors.getSection(state(), section).isFetching).toBe(false);
    return ContentSelectors.getBucketById(state(), 'VOD.favourite')?.contentList;
  };
  const slow = { path: '/api/v2/favourite/*', method: 'DELETE', delay: 200, times: 1 };
  demo.world.faults.add(slow);
  choose(false);
  choose(true);
  // Neither the choice before nor its answer may come last.
  await next(ContentActions.favouriteContentSuccess);
  expect(isFavourite()).toBe(true);
  expect(onFailure).toHaveBeenCalledOnce();
  await expect.poll(() => demo.world.log.entries.every(({ status }) => status)).toBe(true);
  expect(await list()).toContain(key);

  demo.world.faults.add(slow);
  choose(false);
  expect(await list()).not.toContain(key);
});

test('a favourite that still waits when another viewer takes over is not sent', async () => {
  const { requestLog, demo, dispatch } = await library();
  demo.world.faults.add({ path: '/api/v2/favourite/*', delay: 200, times: 1 });
  const onFailure = vi.fn();
  for (const favourite of [true, false]) {
    dispatch(ContentActions.favouriteContentRequest({ id: 1, type: 'VOD', favourite, onFailure }));
  }
  const changes = () => requestLog().filter((request) => request.includes('/favourite/'));
  await expect.poll(changes).toHaveLength(1);
  await $tokens.begin(await demo.signIn());
  await waitForFavouriteChanges();
  expect(changes()).toHaveLength(1);
  expect(onFailure).not.toHaveBeenCalled();
});

test('programmes that were asked for one after the other all arrive', async () => {
  const { dispatch, next, state } = await library();
  dispatch(ContentActions.fetchContentRequest({ section: 'guide' }));
  await next(ContentActions.fetchContentSuccess);
  const [bucketId = ''] = ContentSelectors.getSection(state(), 'guide').bucketIds;
  const HOUR = 3_600_000;
  const times = [12, 24].map((hours) => Date.now() + hours * HOUR);
  for (const from of times) {
    const asked = { bucketId, from, to: from + HOUR };
    dispatch(ContentActions.fetchEPGNextProgrammesRequest(asked));
  }
  const isOn = (time: number) => {
    const { contentList = [] } = ContentSelectors.getBucketById(state(), bucketId) ?? {};
    const [channel] = ContentSelectors.getContentArrayByIds(state(), contentList);
    return channel?.programmes?.some((one) => one.startDate <= time && time < one.endDate);
  };
  await expect.poll(() => times.map(isOn)).toEqual([true, true]);
});

test('a guide with more channels keeps its programmes when its section is renewed', async () => {
  const { dispatch, next, state } = await library();
  const section = 'guide';
  dispatch(ContentActions.fetchContentRequest({ section }));
  await next(ContentActions.fetchContentSuccess);
  const [bucketId = ''] = ContentSelectors.getSection(state(), section).bucketIds;
  dispatch(ContentActions.fetchContentNextPageRequest({ section, bucketId }));
  await next(ContentActions.fetchContentSuccess);
  const to = Date.now() - 3_600_000;
  dispatch(ContentActions.fetchEPGNextProgrammesRequest({ bucketId, from: to - 3_600_000, to }));
  await next(ContentActions.fetchEPGNextProgrammesSuccess);

  const programmes = () => {
    const { contentList } = ContentSelectors.getBucketById(state(), bucketId) ?? {};
    return ContentSelectors.getContentArrayByIds(state(), contentList).map((one) => one.programmes);
  };
  const before = programmes();
  dispatch(ContentActions.renewSectionRequest({ section }));
  await next(ContentActions.renewSectionSuccess);
  expect(programmes()).toEqual(before);
});

test('a large guide is asked for in parts: it is loading until the last is there, and one may fail', async () => {
  const { demo, dispatch, state } = await library();
  const ids = Array.from({ length: 157 }, (_, index) => 100_000 + index);
  const contentList = ids.map((channelId) => ({ type: 'EPG', channelId }) as ContentItem);
  const row = { exid: 'all', type: 'EPG', contentList };
  dispatch(ContentActions.fetchContentSuccess({ section: 'guide', buckets: [row] }));
  const path = `/api/v4${Endpoints.EPG_PROGRAMMES}`;
  demo.world.faults.add({ path, status: 500, times: 1 });
  demo.world.faults.add({ path, delay: 500, times: 1 });

  const fetched = vi.spyOn(globalThis, 'fetch');
  const hours = { from: Date.now(), to: Date.now() + 3_600_000 };
  dispatch(ContentActions.fetchEPGNextProgrammesRequest({ bucketId: 'all', ...hours }));
  const guide = () => {
    const { isFetchingNext, missing = [] } = ContentSelectors.getBucketById(state(), 'all') ?? {};
    return { isFetchingNext, missing: missing.map(({ hasFailed }) => hasFailed) };
  };
  await expect.poll(guide).toEqual({ isFetchingNext: true, missing: [false, true] });
  await expect.poll(guide).toEqual({ isFetchingNext: false, missing: [true] });

  const addresses = fetched.mock.calls.map(([address]) => new URL(String(address)));
  fetched.mockRestore();
  expect(Math.max(...addresses.map(({ href }) => href.length))).toBeLessThan(2000);
  for (const name of ['channelId', 'categorisedChannelId']) {
    const asked = addresses.flatMap(({ searchParams }) => searchParams.getAll(name));
    expect(asked.map(Number)).toEqual(ids);
  }
});
