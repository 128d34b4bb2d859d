import { expect, onTestFinished, test, vi } from 'vitest';
import type { AppAction } from '../core/actions';
import { LiveEventActions } from '../liveEvent/actions';
import { PurchaseActions } from '../purchase/actions';
import { SearchActions } from '../search/actions';
import { SearchTransformer } from '../search/transformer';
import { storeForTest } from '../testing';
import { WatchlistActions } from '../watchlist/actions';
import { type BucketAnswer, ContentActions } from './actions';
import type { ContentItem } from './model';
import { contentReducer } from './reducer';
import { ContentSelectors } from './selectors';

const video = (id: number, fields: object = {}) => ({ id, type: 'VOD', ...fields }) as ContentItem;
const row = (exid: string, ...ids: number[]): BucketAnswer => ({
  exid,
  type: 'VOD_VIDEO',
  contentList: ids.map((id) => video(id)),
  paging: { lastSeen: `${exid}-${ids.at(-1)}`, moreDataAvailable: true },
});
const pagingAt = (lastSeen: string | null) => ({ lastSeen, moreDataAvailable: true });

function storeAfter(...actions: AppAction[]) {
  const { dispatch, state } = storeForTest({ reducers: { content: contentReducer } });
  for (const action of actions) dispatch(action);
  return {
    dispatch,
    state,
    home: () => ContentSelectors.getSection(state(), 'home'),
    item: (key: string) => ContentSelectors.getContent(state(), key),
    row: (id: string) => ContentSelectors.getBucketById(state(), id),
  };
}

const homePage = (lastSeen: string | null, buckets: BucketAnswer[], more: object = {}) =>
  ContentActions.fetchContentSuccess({
    section: 'home',
    buckets,
    paging: pagingAt(lastSeen),
    ...more,
  });

test('rows are sorted by their shortcuts, and rows of later pages follow', () => {
  const items = [{ exid: 'B' }, { exid: 'A' }, { exid: 'Z' }];
  const bucketShortcuts = { items, paging: pagingAt(null) };
  const { home, dispatch } = storeAfter(
    homePage('1', [row('A', 1), row('C', 2), row('B', 3)], { bucketShortcuts }),
  );
  expect(home()).toMatchObject({ bucketIds: ['B', 'A', 'C'], heroes: null, isFetching: false });
  dispatch(homePage('2', [row('C', 2), row('D', 4)]));
  expect(home().bucketIds).toEqual(['B', 'A', 'C', 'D']);
  dispatch(homePage('2', [row('E', 5)]));
  expect(home().bucketIds).toHaveLength(4);
});

test.each([
  ['without heroes', undefined],
  ['with an empty list', []],
])('the heroes of a section stay when its next page arrives %s', (_, none) => {
  const heroes = [{ heroId: 1 }];
  const { home, dispatch } = storeAfter(homePage('1', [row('A', 1)], { heroes }));
  dispatch(homePage('2', [row('B', 2)], { heroes: none }));
  expect(home()).toMatchObject({ bucketIds: ['A', 'B'], heroes });
});

test.each([
  ['without a cursor', { moreDataAvailable: false }],
  ['with an empty cursor', { moreDataAvailable: false, lastSeen: null }],
])('a section %s stores its rows', (_, paging) => {
  const { home } = storeAfter(homePage(null, [row('A', 1)], { paging }));
  expect(home().bucketIds).toEqual(['A']);
});

test('fields that are null or have the wrong type are left out, and the rest of the page is stored', () => {
  const sent = {
    ...row('A'),
    name: null,
    rowTypeData: null,
    contentList: [
      video(1, { title: null }),
      null,
      video(2, { title: {}, description: 7, coverUrl: [], thumbnailUrl: 'a.jpg' }),
    ],
  };
  const {
    home,
    row: bucket,
    item,
    dispatch,
  } = storeAfter(
    homePage(null, [sent, null] as unknown as BucketAnswer[], {
      heroes: [null, { heroId: 1, heroComponentsDisplay: null, primaryButton: { link: null } }],
      bucketShortcuts: { items: [null], paging: null },
      licences: null,
    }),
  );
  expect(home()).toMatchObject({ bucketIds: ['A'], paging: { lastSeen: null } });
  expect(home().heroes).toEqual([{ heroId: 1, primaryButton: {} }]);
  expect(bucket('A')?.contentList).toEqual(['VOD.1', 'VOD.2']);
  expect(bucket('A')).not.toHaveProperty('rowTypeData');
  expect(item('VOD.1')).not.toHaveProperty('title');
  const readable = { ...video(2), thumbnailUrl: 'a.jpg', isDownloadable: false };
  expect(item('VOD.2')).toEqual(readable);

  const more = { ...sent, contentList: [null, video(3, { title: null })] };
  dispatch(ContentActions.fetchEPGByChannelIdSuccess(more as unknown as BucketAnswer));
  expect(bucket('A')?.contentList).toEqual(['VOD.1', 'VOD.2', 'VOD.3']);
  expect(item('VOD.3')).not.toHaveProperty('title');
});

test('shortcuts are added, even if the first page had none', () => {
  const bucketShortcuts = { paging: pagingAt('s') };
  const { home, dispatch } = storeAfter(homePage('1', [row('A', 1)], { bucketShortcuts }));
  dispatch(ContentActions.fetchContentBucketShortcutsRequest({ section: 'home' }));
  expect(home().bucketShortcuts).toMatchObject({ items: [], isFetchingNext: true });
  const items = [{ exid: 'A' }];
  dispatch(
    ContentActions.fetchContentBucketShortcutsSuccess({
      section: 'home',
      bucketShortcuts: { items },
    }),
  );
  expect(home().bucketShortcuts).toMatchObject({ items, isFetchingNext: false });
});

test('a further page of a row is added without duplicates, and the section stays the same', () => {
  const { home, row: bucket, dispatch } = storeAfter(homePage('1', [row('A', 1, 2), row('B', 9)]));
  const before = { home: home(), other: bucket('B') };
  dispatch(ContentActions.fetchContentNextPageRequest({ section: 'home', bucketId: 'A' }));
  expect(bucket('A')?.isFetchingNext).toBe(true);
  dispatch(homePage('1', [row('A', 2, 3)], { paginatedBucketId: 'A' }));
  expect(bucket('A')).toMatchObject({
    contentList: ['VOD.1', 'VOD.2', 'VOD.3'],
    paging: { lastSeen: 'A-3' },
    isFetchingNext: false,
  });
  expect(home()).toEqual(before.home);
  expect(bucket('B')).toBe(before.other);
});

test.each([
  ['the same first page keeps the later items', [1, 2], true, [1, 2, 3, 4], 'A-4'],
  ['a first page with some changes keeps the later items', [9, 2], true, [9, 2, 3, 4], 'A-4'],
  ['a completely different first page replaces all items', [8, 9], true, [8, 9], 'A-9'],
  ['a page without further ones replaces all items', [1, 2], false, [1, 2], 'A-2'],
  ['a new item at the end replaces the last one', [1, 2, 3, 5], true, [1, 2, 3, 5], 'A-5'],
  ['a new item at the start keeps the last one', [9, 1, 2, 3], true, [9, 1, 2, 3, 4], 'A-4'],
])('after a row has loaded a second page, %s', (_, ids, moreDataAvailable, expected, lastSeen) => {
  const { row: bucket, item, dispatch } = storeAfter(homePage('1', [row('A', 1, 2)]));
  dispatch(homePage('1', [row('A', 3, 4)], { paginatedBucketId: 'A' }));
  const first = row('A', ...ids);
  const paging = { ...pagingAt(String(first.paging?.lastSeen)), moreDataAvailable };
  const contentList = ids.map((id) => video(id, { title: 'New' }));
  dispatch(homePage('1', [{ ...first, contentList, paging }]));
  expect(bucket('A')?.contentList).toEqual(expected.map((id) => `VOD.${id}`));
  expect(bucket('A')?.paging?.lastSeen).toBe(lastSeen);
  expect(item(`VOD.${ids[0]}`)?.title).toBe('New');
});

test('a reloaded section loses the rows that are missing in its first page, and keeps those of later pages', () => {
  const channel = { id: 0, type: 'EPG', channelId: 7, categoryId: 1 } as ContentItem;
  const guide = (id: number) => ({
    ...row('guide'),
    type: 'EPG',
    contentList: [{ ...channel, programmes: [{ id, startDate: id, endDate: id + 1 }] }],
  });
  const {
    home,
    item,
    row: bucket,
    dispatch,
  } = storeAfter(
    homePage('D', [row('live', 1, 2), guide(1), row('B', 3), row('C', 4), row('D', 5)]),
  );
  const same = bucket('B');
  const buckets = [row('new', 6), guide(2), row('B', 3)];
  dispatch(ContentActions.renewSectionSuccess({ section: 'home', buckets, paging: pagingAt('B') }));
  expect(home()).toMatchObject({
    bucketIds: ['new', 'guide', 'B', 'C', 'D'],
    paging: { lastSeen: 'D' },
  });
  expect(bucket('B')).toBe(same);
  // The reload must keep the stored programmes of the channel, because the guide requests its
  // programmes itself.
  expect(item('EPG.1.7')?.programmes).toMatchObject([{ id: 1 }]);
});

test('a reloaded section keeps a row that a shortcut has moved up from a later page', () => {
  const bucketShortcuts = { items: [{ exid: 'D' }, { exid: 'B' }], paging: pagingAt(null) };
  const firstPage = (...buckets: BucketAnswer[]) =>
    homePage('1', buckets, { bucketShortcuts, isFirstPage: true });
  const { home, dispatch } = storeAfter(
    firstPage(row('A', 1), row('B', 2)),
    homePage('2', [row('C', 3), row('D', 4)]),
  );
  expect(home().bucketIds).toEqual(['D', 'B', 'A', 'C']);
  for (let reloads = 0; reloads < 2; reloads += 1) {
    dispatch(firstPage(row('A', 1), row('B', 2)));
    expect(home()).toMatchObject({ bucketIds: ['D', 'B', 'A', 'C'], paging: { lastSeen: '2' } });
  }
  // A new row may have moved the last row of the first page to the next one.
  dispatch(firstPage(row('new', 5), row('A', 1)));
  expect(home().bucketIds).toEqual(['D', 'B', 'new', 'A', 'C']);
});

test('a channel in a reloaded section gets its new access level and keeps its programmes', () => {
  const load = (accessLevel: string, programmes: object[]) => {
    const channel = { type: 'EPG', channelId: 7, categoryId: 1, accessLevel, programmes };
    const contentList = [channel as unknown as ContentItem];
    return homePage('1', [{ exid: 'A', type: 'EPG', contentList }], { isFirstPage: true });
  };
  const { item, dispatch } = storeAfter(load('DENIED', [{ id: 1 }]), load('GRANTED', [{ id: 2 }]));
  const channel = item('EPG.1.7');
  expect(channel).toMatchObject({ accessLevel: 'GRANTED', programmes: [{ id: 1 }] });

  dispatch(load('GRANTED', []));
  expect(item('EPG.1.7')).toBe(channel);
});

test('a row whose request failed before it was stored can still be stored later', () => {
  const { row: bucket, dispatch } = storeAfter(
    ContentActions.fetchContentFailure({ section: 'home', bucketId: 'A' }),
  );
  expect(bucket('A')).toBeUndefined();
  dispatch(homePage('1', [row('A', 1)]));
  expect(bucket('A')?.contentList).toEqual(['VOD.1']);
});

test('a further page of a removed row is ignored', () => {
  const { home, dispatch } = storeAfter(homePage('1', [row('A', 1, 2)]), ContentActions.empty());
  dispatch(homePage('1', [row('A', 3)], { paginatedBucketId: 'A' }));
  expect(home()).toMatchObject({ bucketIds: [], isFetching: true });
});

test('titles keep their plans when a further page of the row contains only the ids', () => {
  const locked = (id: number, ...licenceIds: number[]) => video(id, { licenceIds });
  const page = (...contentList: ContentItem[]) => [{ ...row('A'), contentList }];
  const { item, dispatch } = storeAfter(
    homePage('1', page(locked(1, 7)), { licences: [{ id: 7, name: 'Sport', iapCodes: [] }] }),
  );
  dispatch(homePage('1', page(locked(1, 7), locked(2, 7, 8)), { paginatedBucketId: 'A' }));
  expect(item('VOD.1')?.availablePurchases).toMatchObject([{ id: 7, name: 'Sport' }]);
  expect(item('VOD.2')?.availablePurchases).toEqual([{ id: 7 }, { id: 8 }]);
});

test('a changed title leaves all other objects unchanged', () => {
  const { item, row: bucket, home, dispatch } = storeAfter(homePage('1', [row('A', 1, 2)]));
  const [first, second, heldRow, heldHome] = [item('VOD.1'), item('VOD.2'), bucket('A'), home()];
  dispatch(ContentActions.favouriteContentSuccess({ id: 1, type: 'VOD', favourite: true }));
  expect(item('VOD.1')).toEqual({ ...first, favourite: true });
  expect(item('VOD.2')).toBe(second);
  expect(bucket('A')).toBe(heldRow);
  expect(home()).toBe(heldHome);
});

test('rows of favourites begin with the latest choice, and contain only stored titles', () => {
  const own = { ...row('B', 1), type: 'VOD_FAVOURITES' };
  const { row: bucket, dispatch } = storeAfter(homePage('1', [row('A', 1, 2), own]));
  const favourite = (id: number, isFavourite: boolean) =>
    dispatch(ContentActions.favouriteContentSuccess({ id, type: 'VOD', favourite: isFavourite }));
  favourite(1, true);
  favourite(2, true);
  favourite(2, true);
  favourite(3, true);
  expect(bucket('VOD.favourite')?.contentList).toEqual(['VOD.2', 'VOD.1']);
  expect(bucket('B')?.contentList).toEqual(['VOD.2', 'VOD.1']);
  favourite(2, false);
  expect(bucket('VOD.favourite')?.contentList).toEqual(['VOD.1']);
  expect(bucket('B')?.contentList).toEqual(['VOD.1']);
});

test('a section keeps its rows during a request and after a failure, until it is cleared', () => {
  const { home, row: bucket, dispatch } = storeAfter(homePage('1', [row('A', 1)]));
  dispatch(ContentActions.fetchContentRequest({ section: 'home' }));
  expect(home()).toMatchObject({ isFetching: true, bucketIds: ['A'] });
  dispatch(ContentActions.fetchContentFailure({ section: 'home', bucketId: 'A' }));
  expect(home()).toMatchObject({ isFetching: false, error: false, bucketIds: ['A'] });
  expect(bucket('A')?.error).toBe(true);
  dispatch(ContentActions.fetchContentFailure({ section: 'home' }));
  expect(home()).toMatchObject({ error: true, bucketIds: ['A'] });
  dispatch(ContentActions.emptySection({ section: 'home' }));
  expect(home()).toMatchObject({ bucketIds: [], isFetching: true, error: false });
  expect(bucket('A')).toBeUndefined();
});

test('a live event that was never loaded is stored as live', () => {
  const { item, dispatch } = storeAfter(LiveEventActions.addedEvent({ id: 5 }));
  expect(item('LIVE.5')).toEqual({ live: true });
  dispatch(LiveEventActions.removedEvent(5));
  expect(item('LIVE.5')).toEqual({ live: false });
});

test('an event counts as ended when it is no longer on air, until it is live again', () => {
  const { item, dispatch } = storeAfter();
  const answer = (live: boolean) =>
    ContentActions.fetchContentByIdSuccess({ id: 5, type: 'LIVE', live, endDate: Infinity });
  const { addedEvent, removedEvent } = LiveEventActions;
  const steps = [
    ...[answer(false), answer(true), answer(false), answer(false)],
    ...[addedEvent({ id: 5 }), removedEvent(5), answer(false), answer(true)],
  ];
  const seen = steps.map((step) => {
    dispatch(step);
    return Boolean(item('LIVE.5')?.hasEnded);
  });
  expect(seen).toEqual([false, false, true, true, false, true, true, false]);
  // Report the end of an event whose start was never reported. The event must still count as ended.
  dispatch(ContentActions.fetchContentByIdSuccess({ id: 6, type: 'LIVE', live: false }));
  dispatch(removedEvent(6));
  expect(item('LIVE.6')).toMatchObject({ live: false, hasEnded: true });
  // Stop an event before its start time: this was a rehearsal, so the event hasn't ended.
  const startDate = Date.now() + 60_000;
  dispatch(ContentActions.fetchContentByIdSuccess({ id: 7, type: 'LIVE', live: true, startDate }));
  dispatch(removedEvent(7));
  expect(item('LIVE.7')?.hasEnded).toBeFalsy();
});

test('the titles of a watchlist are merged with the stored ones', () => {
  const { item, dispatch } = storeAfter(
    homePage('1', [{ ...row('A'), contentList: [video(1, { title: 'Old', duration: 60 })] }]),
  );
  const watchlist = { watchlistExternalId: 'w' };
  dispatch(
    WatchlistActions.fetchByIdSuccess({ ...watchlist, content: [video(1, { title: 'New' })] }),
  );
  expect(item('VOD.1')).toMatchObject({ title: 'New', duration: 60 });
  const event = { id: 2, type: 'LIVE_EVENT' } as ContentItem;
  dispatch(WatchlistActions.fetchNextVodsSuccess({ ...watchlist, content: [event] }));
  expect(item('LIVE_EVENT.2')).toEqual(event);
});

test('search results keep the access and the favourites of stored titles', () => {
  const series = { id: 1, type: 'VOD_SERIES', accessLevel: 'DENIED', vodCount: 8 } as ContentItem;
  const favourite = video(2, { favourite: true });
  const { item, dispatch } = storeAfter(
    homePage('1', [{ ...row('A'), contentList: [series, favourite] }]),
  );
  const hits = [{ id: 1, type: 'VOD_SERIES' as const, name: 'Dunes' }, video(2), video(3)];
  const data = SearchTransformer.normalizeData({ hits, page: 0, nbPages: 1 });
  dispatch(SearchActions.fetchSearchSuccess({ query: 'dunes', results: [], data }));
  expect(item('VOD_SERIES.1')).toMatchObject({
    title: 'Dunes',
    accessLevel: 'DENIED',
    vodCount: 8,
  });
  expect(item('VOD.2')?.favourite).toBe(true);
  expect(item('VOD.3')?.favourite).toBe(false);
});

test('a real-time message updates the event and its guide channel in the viewer’s language', () => {
  const time = (hour: number) => `2026-01-01T${hour}:00:00Z`;
  const goTo = (hour: number) => vi.setSystemTime(time(hour));
  goTo(10);
  onTestFinished(() => void vi.useRealTimers());
  const programme = (id: number, hour: number) => ({
    id,
    startDate: time(hour),
    endDate: time(hour + 1),
    programme: { localisedValues: { en_US: 'News', de_DE: 'Nachrichten' } },
  });
  const channel = { type: 'EPG', channelId: 17, categoryId: 3, programmes: [] };
  const elsewhere = { ...channel, categoryId: 2 };
  const event = { id: 5, type: 'LIVE', programmingInfo: { channelId: 17 } };
  const { item, dispatch } = storeAfter(
    homePage('1', [
      { ...row('A'), contentList: [event, channel, elsewhere] as unknown as ContentItem[] },
    ]),
  );
  const entry = {
    defaultLocale: { language: 'de', region: 'DE' },
    currentProgramme: programme(1, 10),
    nextProgramme: programme(2, 11),
  };
  dispatch(
    ContentActions.updateLocalisedLiveProgramme({
      programmingInfo: [
        { ...entry, liveEventId: 5 },
        { ...entry, liveEventId: 6 },
      ],
    }),
  );
  expect(item('LIVE.5')?.programmingInfo?.currentProgramme).toMatchObject({
    programme: 'Nachrichten',
    startDate: Date.parse(time(10)),
  });
  expect(item('EPG.3.17')?.programmes).toMatchObject([{ id: 2, programme: 'Nachrichten' }]);
  expect(item('EPG.2.17')?.programmes).toEqual([]);
  expect(item('LIVE.6')).toBeUndefined();

  const last = { liveEventId: 5, currentProgramme: entry.currentProgramme };
  dispatch(ContentActions.updateLocalisedLiveProgramme({ programmingInfo: [last] }));
  expect(item('LIVE.5')?.programmingInfo?.currentProgramme?.programme).toBe('News');
  expect(item('LIVE.5')?.programmingInfo?.nextProgramme).toBeUndefined();
  expect(item('EPG.3.17')?.programmes).toHaveLength(1);

  // Send messages whose current programme has ended. Their next programme becomes the current one. If
  // the next programme is missing or has ended as well, the message is ignored.
  for (const hour of [11, 13]) {
    goTo(hour);
    const late = { ...entry, liveEventId: 5 };
    const programmingInfo = [late, { ...late, nextProgramme: undefined }];
    dispatch(ContentActions.updateLocalisedLiveProgramme({ programmingInfo }));
    expect(item('LIVE.5')?.programmingInfo?.currentProgramme).toMatchObject({ id: 2 });
  }
});

test('guide channels drop programmes that ended a day ago, unless they were just requested', () => {
  const HOUR = 3_600_000;
  const programme = (hour: number) => ({
    id: hour,
    startDate: new Date(Date.now() + (hour - 0.5) * HOUR).toISOString(),
    endDate: new Date(Date.now() + hour * HOUR).toISOString(),
  });
  const channel = {
    type: 'EPG',
    channelId: 17,
    categoryId: 3,
    programmes: [-30, -25, -23].map(programme),
  };
  const { item, dispatch } = storeAfter(
    homePage('1', [{ ...row('A'), contentList: [channel] as unknown as ContentItem[] }]),
  );
  const held = () => item('EPG.3.17')?.programmes?.map(({ id }) => id);
  const arrive = (hour: number) => {
    const part = { bucketId: 'A', channels: [17], from: Date.now() + (hour - 1) * HOUR, to: 0 };
    const channels = { 17: [programme(hour)] };
    dispatch(ContentActions.fetchEPGNextProgrammesSuccess({ bucketId: 'A', channels, part }));
  };
  arrive(-27);
  expect(held()).toEqual([-27, -25, -23]);
  arrive(1);
  expect(held()).toEqual([-23, 1]);
});

test('a plan of the viewer unlocks titles that were loaded earlier', () => {
  const locked = (id: number, ...plans: number[]) =>
    video(id, { accessLevel: 'DENIED', availablePurchases: plans.map((id) => ({ id })) });
  const { dispatch, item } = storeAfter(
    homePage('1', [{ ...row('A'), contentList: [locked(1, 31, 33), locked(2, 32), locked(3)] }]),
  );
  const untouched = item('VOD.2');
  const plan = (id: number, status: string) => ({ licence: { id }, licenceStatus: { status } });
  const plans = [plan(32, 'EXPIRED'), plan(33, 'TRIAL_ACTIVE')];
  dispatch(PurchaseActions.fetchLicencesSuccess(plans));
  const levels = [1, 2, 3].map((id) => item(`VOD.${id}`)?.accessLevel);
  expect(levels).toEqual(['GRANTED', 'DENIED', 'DENIED']);
  expect(item('VOD.2')).toBe(untouched);
});
