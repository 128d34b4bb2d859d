import { setTimeout } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import type { RequestOptions } from '../../../foundation/http/steps';
import { $tokens } from '../../../foundation/tokens';
import { serviceForTest, storeForTest } from '../testing';
import { ContentActions } from './actions';
import { ContentApi } from './api';
import { defaultSectionLoadProps } from './loadProps';
import type { ContentItem } from './model';
import { waitForFavouriteChanges } from './personalRows';
import { isContentEPGLive } from './predicates';
import { contentReducer } from './reducer';
import { ContentSelectors } from './selectors';
import { Endpoints } from './vocabulary';
import { contentSagas } from './workflows';

/** Creates a store with the content slice, connected to the demo service. */
async function createContentStore() {
  const service = await serviceForTest();
  const store = storeForTest({ reducers: { content: contentReducer }, workflows: contentSagas });
  const home = () => ContentSelectors.getSection(store.state(), 'home');
  const openHome = async () => {
    // Set the number of cards explicitly: tests have no screen from which it could be calculated.
    const sectionProps = { ...defaultSectionLoadProps(), resultPerPage: 8 };
    store.dispatch(ContentActions.fetchContentRequest({ section: 'home', sectionProps }));
    await store.next(ContentActions.fetchContentSuccess);
  };
  return { ...service, ...store, home, openHome };
}

test('Home is requested once, and its rows and titles are stored', async () => {
  const { requestLog, home, openHome, state } = await createContentStore();
  await openHome();
  expect(requestLog()).toEqual([
    'GET /api/v4/content/home?bpp=4&rpp=8&displaySectionLinkBuckets=SHOW&displayEpgBuckets=HIDE&displayEmptyBucketShortcuts=SHOW&displayGeoblocked=SHOW&bspp=20',
  ]);
  const rows = ContentSelectors.getSectionBucketsDenormalized(state(), 'home');
  expect(rows).toHaveLength(4);
  expect(home().bucketIds).toEqual(rows.map(({ bucketId }) => bucketId));
  expect(rows.flatMap(({ contentList }) => contentList).every(({ title }) => title)).toBe(true);
});

test('the next page of a row is requested with its own cursor and added without duplicates', async () => {
  const { requestLog, dispatch, home, next, openHome, state } = await createContentStore();
  await openHome();
  const bucketId = home().bucketIds.find((id) =>
    ContentSelectors.getBucketCanPaginate(state(), id),
  );
  if (!bucketId) throw new Error('No row has a second page');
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
  ['a section has default parameters', 'browse', {}, /content\/browse\?bpp=5&rpp=5&.*bspp=20$/],
  ['the schedule has a time zone', 'schedule', {}, /content\/schedule\?.*&zo=/],
  [
    'favourites have their own URL',
    'favourite',
    { endpoint: Endpoints.FAVOURITE },
    /favourite\/vods\?/,
  ],
  [
    'the history has its own URL',
    'history',
    { endpoint: Endpoints.HISTORY },
    /customer\/history\/vod\?/,
  ],
])('%s', async (_, section, request, address) => {
  const { requestLog, dispatch, next } = await createContentStore();
  dispatch(ContentActions.fetchContentRequest({ section, ...request }));
  await Promise.race([
    next(ContentActions.fetchContentSuccess),
    next(ContentActions.fetchContentFailure),
  ]);
  expect(requestLog()).toEqual([expect.stringMatching(address)]);
});

test.each([
  ['fails', { status: 503 }],
  ['is null', { status: 200, body: null }],
])('a page that %s sets the error and keeps the stored rows', async (_, fault) => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, home, next, openHome } = await createContentStore();
  await openHome();
  const { bucketIds, paging } = home();
  demo.world.faults.add({ path: '/api/*', ...fault });
  const callback = vi.fn();
  dispatch(ContentActions.fetchContentNextPageRequest({ section: 'home', callback }));
  expect(home().isFetchingNext).toBe(true);
  await next(ContentActions.fetchContentFailure);
  expect(home()).toMatchObject({ bucketIds, paging, error: true, isFetchingNext: false });
  await expect.poll(() => callback.mock.calls).toEqual([[false, expect.anything()]]);
});

test('a section ends with its loaded rows if its further page does not exist', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, home, next, openHome } = await createContentStore();
  await openHome();
  const { bucketIds, paging } = home();
  demo.world.faults.add({ path: '/api/*', status: 404 });
  dispatch(ContentActions.fetchContentNextPageRequest({ section: 'home' }));
  await next(ContentActions.fetchContentFailure);
  expect(home()).toMatchObject({
    bucketIds,
    paging: { ...paging, moreDataAvailable: false },
    error: false,
    isFetchingNext: false,
  });
});

test.each([
  ['loaded', ContentActions.fetchContentRequest({ section: 'home' })],
  ['reloaded', ContentActions.renewSectionRequest({ section: 'home' })],
])('a %s section continues after empty rows until the content is cleared', async (_, request) => {
  const { requestLog, demo, dispatch, home, openHome } = await createContentStore();
  await openHome();
  const path = '/api/v4/content/home';
  const sendEmptyPage = (lastSeen: string, delay = 0) => {
    const buckets = [{ exid: lastSeen, type: 'VOD_VIDEO', contentList: [] }];
    const body = { buckets, paging: { lastSeen, moreDataAvailable: true } };
    demo.world.faults.add({ path, status: 200, body, delay, times: 1 });
  };
  sendEmptyPage('one');
  sendEmptyPage('two');
  sendEmptyPage('three', 300);
  dispatch(request);
  await expect.poll(requestLog).toHaveLength(4);
  expect(home()).toMatchObject({ bucketIds: ['one', 'two'], isFetchingNext: true });
  expect(requestLog().at(-1)).toContain('lastSeen=two');

  dispatch(ContentActions.empty());
  await expect.poll(() => demo.world.log.entries.every(({ status }) => status)).toBe(true);
  await setTimeout(50);
  expect(requestLog()).toHaveLength(4);
  expect(home().bucketIds).toEqual([]);
});

test('after a further page has failed, a reloaded section continues where it ended', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, home, next, openHome } = await createContentStore();
  await openHome();
  const fetchMore = () => dispatch(ContentActions.fetchContentNextPageRequest({ section: 'home' }));
  fetchMore();
  await next(ContentActions.fetchContentSuccess);
  const { bucketIds, paging } = home();
  demo.world.faults.add({ path: '/api/*', status: 503, times: 1 });
  fetchMore();
  await next(ContentActions.fetchContentFailure);

  await openHome();
  expect(home()).toMatchObject({ bucketIds, paging, error: false });
  fetchMore();
  await next(ContentActions.fetchContentSuccess);
  expect(home().bucketIds.slice(0, bucketIds.length)).toEqual(bucketIds);
  expect(home().bucketIds.length).toBeGreaterThan(bucketIds.length);
});

test('a late failure of an older request does not mark Home as failed', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, home, openHome } = await createContentStore();
  const path = '/api/v4/content/home';
  demo.world.faults.add({ path, status: 503, delay: 300, times: 1 });
  const callback = vi.fn();
  dispatch(ContentActions.fetchContentRequest({ section: 'home', callback }));
  await expect.poll(() => demo.world.log.requestsTo(path)).toHaveLength(1);
  await openHome();
  await expect.poll(() => callback.mock.calls).toEqual([[false, expect.anything()]]);
  expect(home()).toMatchObject({ error: false, isFetching: false });
});

test('a row can load its next page after the section was reloaded during such a request', async () => {
  const { demo, dispatch, home, next, openHome, state } = await createContentStore();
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

test('a further page of a row is not requested if its section was removed', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { dispatch, next, state } = await createContentStore();
  dispatch(ContentActions.fetchContentNextPageRequest({ section: 'sports', bucketId: 'A' }));
  await next(ContentActions.fetchContentFailure);
  expect(ContentSelectors.getSection(state(), 'sports').error).toBe(true);
});

test('a stored title is requested again only with `force`', async () => {
  const { requestLog, dispatch, home, next, openHome, state } = await createContentStore();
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

test('if a title does not exist, recordings of an event with its id are requested', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { requestLog, dispatch, next, state } = await createContentStore();
  dispatch(ContentActions.fetchContentByIdRequest({ id: 999999, type: 'VOD' }));
  await next(ContentActions.fetchContentsByEventIdSuccess);
  expect(requestLog()).toEqual(['GET /api/v2/vod/999999', 'GET /api/v4/vods/live/999999?rpp=5']);
  const { contentList, isFetching } = ContentSelectors.getContentsByEventId(state(), 999999);
  expect(isFetching).toBe(false);
  expect(contentList.length).toBeGreaterThan(0);
});

test('the row of videos in progress follows the viewer, even if one request fails', async () => {
  const { requestLog, demo, dispatch, home, httpService, next, openHome, state } =
    await createContentStore();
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

  // Watch all videos to the end, so that Home no longer contains the row of videos in progress.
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
  'the response for a reloaded %s is ignored if the section was cleared meanwhile',
  async (_, renewal) => {
    const { demo, dispatch, openHome, sent } = await createContentStore();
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

test('a section is requested again if the content was cleared before its response', async () => {
  const { requestLog, demo, dispatch, next, sent, state } = await createContentStore();
  demo.world.faults.add({ path: '/api/v4/content/browse', delay: 300, times: 1 });
  const loadedRows: number[] = [];
  const callback = () =>
    loadedRows.push(ContentSelectors.getSection(state(), 'browse').bucketIds.length);
  dispatch(ContentActions.fetchContentRequest({ section: 'browse', callback }));
  await expect.poll(requestLog).toHaveLength(1);
  dispatch(ContentActions.empty());
  await next(ContentActions.fetchContentSuccess);
  expect(requestLog()).toHaveLength(2);
  // The caller is only notified when the section is loaded.
  expect(loadedRows).toEqual([5]);
  expect(sent.filter(({ type }) => type === ContentActions.fetchContentSuccess.type)).toHaveLength(
    1,
  );
});

test('a late further page does not replace the error of a section that was cleared', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { requestLog, demo, dispatch, home, next, openHome } = await createContentStore();
  await openHome();
  const path = '/api/v4/content/home';
  demo.world.faults.add({ path, delay: 300, times: 1 });
  dispatch(ContentActions.fetchContentNextPageRequest({ section: 'home' }));
  await expect.poll(requestLog).toHaveLength(2);
  demo.world.faults.add({ path, status: 503, times: 1 });
  dispatch(ContentActions.emptySection({ section: 'home' }));
  dispatch(ContentActions.fetchContentRequest({ section: 'home' }));
  await next(ContentActions.fetchContentFailure);
  await expect.poll(() => demo.world.log.entries.every(({ status }) => status)).toBe(true);
  await setTimeout(50);
  expect(home()).toMatchObject({ bucketIds: [], error: true });
});

test.each([
  ['keeps its rows after a response without rows', {}, undefined],
  [
    'keeps its rows after a response with rows without cards',
    { buckets: [{ type: 'LIVE', contentList: null }] },
    undefined,
  ],
  ['loses its rows after a response with an empty list of rows', { buckets: [] }, []],
  [
    'is replaced by empty rows, even if the service leaves out their empty lists',
    { buckets: [{ exid: 'empty', type: 'LIVE', paging: {} }] },
    ['empty'],
  ],
])('a reloaded section %s', async (_, body, newIds) => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, home, openHome } = await createContentStore();
  await openHome();
  const { bucketIds } = home();
  demo.world.faults.add({ path: '/api/v4/content/home', status: 200, body });
  const callback = vi.fn();
  dispatch(ContentActions.renewSectionRequest({ section: 'home', callback }));
  await expect.poll(() => callback.mock.calls[0]?.[0]).toBe(newIds !== undefined);
  expect(home().bucketIds).toEqual(newIds ?? bucketIds);
});

test('a favourite changes immediately, and after a failure to the state at the service', async () => {
  const { demo, dispatch, next, openHome, state } = await createContentStore();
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
  // The latest choice must win, although the response to the previous one arrives later.
  await next(ContentActions.favouriteContentSuccess);
  expect(isFavourite()).toBe(true);
  expect(onFailure).toHaveBeenCalledOnce();
  await expect.poll(() => demo.world.log.entries.every(({ status }) => status)).toBe(true);
  expect(await list()).toContain(key);

  demo.world.faults.add(slow);
  choose(false);
  expect(await list()).not.toContain(key);
});

test('responses that are older than the chosen favourites do not undo the choice', async () => {
  const { demo, dispatch, next, openHome, state } = await createContentStore();
  await openHome();
  const [chosen = '', other = ''] =
    ContentSelectors.getBucketById(state(), 'home-new')?.contentList ?? [];
  const isFavourite = (key: string) =>
    Boolean(ContentSelectors.getContent(state(), key)?.favourite);
  const choose = async (key: string, favourite: boolean) => {
    const [, id = ''] = key.split('.');
    dispatch(ContentActions.favouriteContentRequest({ id, type: 'VOD', favourite }));
    await next(ContentActions.favouriteContentSuccess);
  };
  const place = { section: 'favourite', endpoint: Endpoints.FAVOURITE };
  const list = async () => {
    dispatch(ContentActions.fetchContentRequest(place));
    await next(ContentActions.fetchContentSuccess);
    return ContentSelectors.getBucketById(state(), 'VOD.favourite')?.contentList;
  };
  await choose(other, true);
  const home = await demo.get('v4/content/home', { query: { rpp: '8' } });
  const favourites = await demo.get('v4/favourite/vods');
  const old = { method: 'GET', status: 200 };
  await choose(other, false);
  await choose(chosen, true);
  // A later page contains neither title, which doesn't prove that the first page is up to date.
  const { lastSeen } = favourites.body.paging;
  await ContentApi.getSection({ ...place, sectionProps: { resultPerPage: 1, lastSeen } });
  demo.world.faults.add({ ...old, path: '/api/v4/content/home', body: home.body });
  demo.world.faults.add({ ...old, path: '/api/v4/favourite/vods', body: favourites.body });
  await openHome();
  expect([chosen, other].map(isFavourite)).toEqual([true, false]);
  const keys = await list();
  expect(keys?.[0]).toBe(chosen);
  expect(keys).not.toContain(other);
});

test('a favourite is kept if the viewer chooses it while the rows of a reloaded section are loading', async () => {
  const { demo, dispatch, home, next, openHome, state } = await createContentStore();
  await openHome();
  const bucketId = home().bucketIds.find((id) =>
    ContentSelectors.getBucketCanPaginate(state(), id),
  );
  const sectionProps = { resultPerPage: 8 };
  dispatch(ContentActions.fetchContentNextPageRequest({ section: 'home', bucketId, sectionProps }));
  await next(ContentActions.fetchContentSuccess);

  const path = `/api/v4/content/home/bucket/${bucketId}`;
  demo.world.faults.add({ path, delay: 300, times: 1 });
  dispatch(ContentActions.renewSectionRequest({ section: 'home' }));
  await expect.poll(() => demo.world.log.requestsTo(path)).toHaveLength(2);
  const [key = ''] = ContentSelectors.getBucketById(state(), 'home-new')?.contentList ?? [];
  const id = key.split('.')[1] ?? '';
  dispatch(ContentActions.favouriteContentRequest({ id, type: 'VOD', favourite: true }));
  await next(ContentActions.renewSectionSuccess);
  expect(ContentSelectors.getContent(state(), key)?.favourite).toBe(true);
});

test('the events of a favourite channel stay marked, even if a response is older', async () => {
  const { demo, dispatch, next, openHome, state } = await createContentStore();
  await openHome();
  const [key = '', event] =
    [...ContentSelectors.getContents(state())].find(([, item]) => isContentEPGLive(item)) ?? [];
  const { id = 0, programmingInfo } = event ?? {};
  const channelIds = [programmingInfo?.channelId ?? 0];
  const { body } = await demo.get(`v2/event/${id}`);
  dispatch(ContentActions.favouriteEPGChannelRequest({ channelIds, shouldFavourite: true }));
  await next(ContentActions.favouriteEPGChannelSuccess);
  demo.world.faults.add({ path: `/api/v2/event/${id}`, status: 200, body });
  dispatch(ContentActions.fetchContentByIdRequest({ id, type: 'LIVE', force: true }));
  await next(ContentActions.fetchContentByIdSuccess);
  expect(ContentSelectors.getContent(state(), key)?.favouriteChannel).toBe(true);
});

test('after the last loaded favourite was removed, the next page contains the one that followed it', async () => {
  const { dispatch, next, state } = await createContentStore();
  const place = { section: 'favourite', endpoint: Endpoints.FAVOURITE };
  const listed = () => ContentSelectors.getBucketById(state(), 'VOD.favourite')?.contentList ?? [];
  async function load(resultPerPage: number) {
    dispatch(ContentActions.fetchContentRequest({ ...place, sectionProps: { resultPerPage } }));
    await next(ContentActions.fetchContentSuccess);
  }
  async function loadMore(resultPerPage: number) {
    const page = { ...place, bucketId: 'VOD.favourite', sectionProps: { resultPerPage } };
    dispatch(ContentActions.fetchContentNextPageRequest(page));
    await next(ContentActions.fetchContentSuccess);
  }
  await load(100);
  const all = listed();
  dispatch(ContentActions.emptySection({ section: 'favourite' }));
  await load(1);
  await loadMore(2);

  const [removed = ''] = listed().slice(-1);
  const title = { id: removed.replace('VOD.', ''), type: 'VOD' } as const;
  dispatch(ContentActions.favouriteContentRequest({ ...title, favourite: false }));
  await next(ContentActions.favouriteContentSuccess);
  await load(1);
  await loadMore(2);
  expect(listed()).toEqual(all.filter((key) => key !== removed).slice(0, 4));
});

test('all loaded favourites are reloaded although the service limits the size of a page', async () => {
  const { httpService, dispatch, next, state } = await createContentStore();
  let ids = Array.from({ length: 12 }, (_, id) => id);
  // The cursor contains the position and the id of the last title. The position is used if that title
  // was removed.
  vi.spyOn(httpService, 'get').mockImplementation((async (_: string, options: RequestOptions) => {
    const { rpp, lastSeen = '0 -1' } = options.queryParams as { rpp: number; lastSeen?: string };
    const [position = 0, last = -1] = lastSeen.split(' ').map(Number);
    const start = ids.includes(last) ? ids.indexOf(last) + 1 : position;
    const page = ids.slice(start, start + Math.min(rpp, 4));
    const end = start + page.length;
    const content = page.map((id) => ({ id, type: 'VOD', licenceIds: [id] }));
    const licences = page.map((id) => ({ id, name: `Plan ${id}`, iapCodes: [] }));
    const paging = { lastSeen: `${end} ${page.at(-1)}`, moreDataAvailable: end < ids.length };
    return { parsedData: { content, licences, paging } };
  }) as never);
  const request = {
    section: 'favourite',
    endpoint: Endpoints.FAVOURITE,
    sectionProps: { resultPerPage: 3 },
  };
  const load = async () => {
    dispatch(ContentActions.fetchContentRequest(request));
    await next(ContentActions.fetchContentSuccess);
  };
  const loadMore = async () => {
    const page = { ...request, bucketId: 'VOD.favourite' };
    dispatch(ContentActions.fetchContentNextPageRequest(page));
    await next(ContentActions.fetchContentSuccess);
  };
  await load();
  await loadMore();
  await loadMore();
  ids = ids.filter((id) => id !== 8);
  await load();
  await loadMore();
  const { contentList } = ContentSelectors.getBucketById(state(), 'VOD.favourite') ?? {};
  expect(contentList).toEqual(ids.map((id) => `VOD.${id}`));
  const titles = ContentSelectors.getContentArrayByIds(state(), contentList);
  const plans = titles.flatMap(({ availablePurchases = [] }) => availablePurchases);
  expect(plans).toMatchObject(ids.map((id) => ({ name: `Plan ${id}` })));
});

test('the history loads if the service sends null for an empty list', async () => {
  const { demo, dispatch, next, state } = await createContentStore();
  const body = { vods: null, paging: { moreDataAvailable: false } };
  demo.world.faults.add({ path: '/api/v4/customer/history/vod', status: 200, body });
  dispatch(ContentActions.fetchContentRequest({ section: 'history', endpoint: Endpoints.HISTORY }));
  await next(ContentActions.fetchContentSuccess);
  expect(ContentSelectors.getSection(state(), 'history')).toMatchObject({
    isFetching: false,
    error: false,
  });
});

test('the reloaded history keeps its titles if the last response has no list', async () => {
  const { httpService, dispatch, next, state } = await createContentStore();
  const request = { section: 'history', endpoint: Endpoints.HISTORY };
  const respond = (ids: number[] | undefined, moreDataAvailable: boolean) => {
    const vods = ids?.map((id) => ({ id, type: 'VOD' }));
    const parsedData = { vods, paging: { lastSeen: ids?.at(-1), moreDataAvailable } };
    vi.spyOn(httpService, 'get').mockResolvedValueOnce({ parsedData } as never);
  };
  respond([1, 2, 3], true);
  dispatch(ContentActions.fetchContentRequest(request));
  await next(ContentActions.fetchContentSuccess);
  // The viewer has removed the last title, so only two are left.
  respond([1, 2], true);
  respond(undefined, false);
  dispatch(ContentActions.fetchContentRequest(request));
  await next(ContentActions.fetchContentSuccess);
  const { contentList } = ContentSelectors.getBucketById(state(), 'VOD.history') ?? {};
  expect(contentList).toEqual(['VOD.1', 'VOD.2']);
});

test('a pending change of a favourite is not sent for the next viewer', async () => {
  const { requestLog, demo, dispatch } = await createContentStore();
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

test('programmes of several requests are all stored', async () => {
  const { dispatch, next, state } = await createContentStore();
  dispatch(ContentActions.fetchContentRequest({ section: 'guide' }));
  await next(ContentActions.fetchContentSuccess);
  const [bucketId = ''] = ContentSelectors.getSection(state(), 'guide').bucketIds;
  const HOUR = 3_600_000;
  const times = [12, 24].map((hours) => Date.now() + hours * HOUR);
  for (const from of times) {
    const hours = { bucketId, from, to: from + HOUR };
    dispatch(ContentActions.fetchEPGNextProgrammesRequest(hours));
  }
  const isOn = (time: number) => {
    const { contentList = [] } = ContentSelectors.getBucketById(state(), bucketId) ?? {};
    const [channel] = ContentSelectors.getContentArrayByIds(state(), contentList);
    return channel?.programmes?.some((one) => one.startDate <= time && time < one.endDate);
  };
  await expect.poll(() => times.map(isOn)).toEqual([true, true]);
});

test('a guide with several pages keeps its programmes when its section is reloaded', async () => {
  const { dispatch, next, state } = await createContentStore();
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

test('a large guide is requested in parts, and counts as loading until the last response', async () => {
  const { demo, dispatch, state } = await createContentStore();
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
    const channelIds = addresses.flatMap(({ searchParams }) => searchParams.getAll(name));
    expect(channelIds.map(Number)).toEqual(ids);
  }
});
