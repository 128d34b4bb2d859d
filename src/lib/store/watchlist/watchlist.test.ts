import { beforeEach, expect, test, vi } from 'vitest';
import { videos } from '../../../../demo/catalogue/catalogue';
import type { ContentItem } from '../content/model';
import { contentReducer } from '../content/reducer';
import { ProfileActions } from '../profile/actions';
import { serviceForTest, storeForTest } from '../testing';
import { WatchlistActions, type WatchlistRecord } from './actions';
import { watchlistReducer } from './reducer';
import { WatchlistSelectors } from './selectors';
import { WatchlistTransformers } from './transformers';
import { watchlistSagas } from './workflows';

beforeEach(() => void vi.spyOn(console, 'debug').mockImplementation(() => {}));

const slices = {
  reducers: { watchlist: watchlistReducer, content: contentReducer },
  workflows: watchlistSagas,
};

/** Creates a store with two watchlists: one of the viewer, and one that a friend has shared. */
async function createWatchlistStore() {
  const service = await serviceForTest();
  const store = storeForTest(slices);
  const { dispatch, next, state } = store;
  dispatch(WatchlistActions.fetchRequest());
  await next(WatchlistActions.fetchSuccess);
  const { watchlists } = WatchlistSelectors.getState(state());
  const [own, friends] = watchlists;
  if (!own || !friends) throw new Error('The demo account needs two watchlists');
  const titles = (id = own.watchlistExternalId) =>
    WatchlistSelectors.getWatchlistById(state(), id)?.content ?? [];
  const open = async ({ watchlistExternalId } = own) => {
    dispatch(WatchlistActions.fetchContentByIdRequest({ watchlistExternalId }));
    await next(WatchlistActions.fetchByIdSuccess);
  };
  return { ...service, ...store, own, friends, titles, open };
}

test('a shared watchlist is opened by its id, without its owner', async () => {
  const { requestLog, friends, open, titles } = await createWatchlistStore();
  await open(friends);
  const { watchlistExternalId: id, ownerExternalId: owner } = friends;
  expect(requestLog().at(-1)).toBe(`GET /api/v4/user/watchlist/${id}/${owner}/?rpp=25`);
  expect(titles(id).length).toBeGreaterThan(3);
});

test('titles can be removed and moved, and the images of the card change', async () => {
  const { requestLog, demo, dispatch, next, open, own, state, titles } =
    await createWatchlistStore();
  const { watchlistExternalId } = own;
  await open();
  const before = titles();
  const callback = vi.fn();
  const [first, second] = before as [ContentItem, ContentItem];
  const { id: contentId, type: contentType } = first;
  dispatch(
    WatchlistActions.removeContentRequest({
      watchlistExternalId,
      contentId,
      contentType,
      callback,
    }),
  );
  await next(WatchlistActions.removeContentSuccess);
  expect(titles()).toEqual(before.slice(1));
  await vi.waitFor(() => expect(callback).toHaveBeenCalledOnce());

  const reorderedContent = { currentIndex: 2, newIndex: 0 };
  dispatch(WatchlistActions.reorderContentRequest({ watchlistExternalId, reorderedContent }));
  await next(WatchlistActions.reorderContentSuccess);
  expect(requestLog().at(-1)).toMatch(/\?lastSeen=2$/);
  expect(demo.world.log.entries.at(-1)?.body).toMatchObject({ content: { length: 3 } });
  expect(titles().slice(0, 2)).toEqual([before[3], second]);
  expect(WatchlistSelectors.getNormalizedWatchlistById(state(), watchlistExternalId)).toMatchObject(
    {
      thumbnails: titles()
        .slice(0, 4)
        .map(({ thumbnailUrl }) => thumbnailUrl),
    },
  );
});

test('titles of a shared watchlist cannot be removed, and the callback receives the reason', async () => {
  const { dispatch, friends, open, titles } = await createWatchlistStore();
  await open(friends);
  const { watchlistExternalId } = friends;
  const before = titles(watchlistExternalId);
  const [{ id: contentId, type: contentType }] = before as [ContentItem];
  const failure = await new Promise((callback) =>
    dispatch(
      WatchlistActions.removeContentRequest({
        watchlistExternalId,
        contentId,
        contentType,
        callback,
      }),
    ),
  );
  expect(failure).toMatchObject({ status: 403 });
  expect(titles(watchlistExternalId)).toEqual(before);
});

test('a title that is added to an opened watchlist appears there immediately', async () => {
  const { dispatch, friends, next, open, own, titles } = await createWatchlistStore();
  await open(friends);
  await open();
  const before = titles();
  const added = titles(friends.watchlistExternalId).find(
    ({ id }) => !before.some((title) => title.id === id),
  ) as ContentItem;
  dispatch(
    WatchlistActions.addContentRequest({
      watchlistExternalId: own.watchlistExternalId,
      content: [{ contentType: added.type, id: String(added.id) }],
    }),
  );
  await next(WatchlistActions.fetchByIdSuccess);
  expect(titles()).toEqual([...before, added]);
});

test('several titles can be removed at the same time', async () => {
  const { dispatch, open, own, titles } = await createWatchlistStore();
  const { watchlistExternalId } = own;
  await open();
  const before = titles();
  for (const { id: contentId, type: contentType } of before.slice(0, 2)) {
    dispatch(
      WatchlistActions.removeContentRequest({ watchlistExternalId, contentId, contentType }),
    );
  }
  await vi.waitFor(() => expect(titles()).toEqual(before.slice(2)));
});

test('a watchlist can be created, renamed and deleted', async () => {
  const { dispatch, next, own, state } = await createWatchlistStore();
  const created = new Promise((callback) =>
    dispatch(WatchlistActions.createRequest({ name: 'Rainy days', callback })),
  );
  expect(await created).toEqual(expect.any(String));

  const { watchlistExternalId, ownerExternalId: ownerExid } = own;
  dispatch(WatchlistActions.renameRequest({ watchlistExternalId, name: 'Sunny days' }));
  await next(WatchlistActions.renameSuccess);
  expect(WatchlistSelectors.getWatchlistById(state(), watchlistExternalId)?.name).toBe(
    'Sunny days',
  );
  dispatch(WatchlistActions.deleteRequest({ watchlistExternalId, ownerExid }));
  await next(WatchlistActions.deleteSuccess);
  const ids = WatchlistSelectors.getState(state()).watchlists.map((one) => one.watchlistExternalId);
  expect(ids).not.toContain(watchlistExternalId);
});

test.each([
  ['a duplicate title', undefined, 409],
  ['a request without a response', { path: '/api/*', drop: true }, undefined],
])('%s counts as a failure, and the callback is not called', async (_, fault, status) => {
  const { demo, dispatch, next, open, own, titles, state } = await createWatchlistStore();
  await open();
  const [title] = titles();
  if (fault) demo.world.faults.add(fault);
  const callback = vi.fn();
  const { watchlistExternalId } = own;
  dispatch(
    WatchlistActions.addVodRequest({ watchlistExternalId, contentId: title?.id ?? '', callback }),
  );
  expect(state().watchlist.isAdding).toBe(true);
  expect((await next(WatchlistActions.errorRequest)).status).toBe(status);
  expect(state().watchlist.isAdding).toBe(false);
  expect(callback).not.toHaveBeenCalled();
});

test('all watchlists are removed for the next viewer', () => {
  const { dispatch, state } = storeForTest(slices);
  const pagingInfo = { lastSeen: 'a', moreDataAvailable: true };
  dispatch(WatchlistActions.fetchSuccess({ watchlists: [{ watchlistExternalId: 7 }], pagingInfo }));
  expect(WatchlistSelectors.getState(state()).watchlists).toHaveLength(1);
  dispatch(ProfileActions.resetProfile());
  expect(WatchlistSelectors.getState(state())).toMatchObject({ watchlists: [], pagingInfo: null });
  expect(WatchlistSelectors.getWatchlistById(storeForTest({}).state(), 7)).toBeUndefined();
});

test('further titles are added to the loaded ones, without duplicates', () => {
  const { dispatch, state } = storeForTest(slices);
  const page = (lastSeen: string, ...ids: number[]) => ({
    watchlistExternalId: 7,
    content: ids.map((id) => ({ id, type: 'LIVE_EVENT' }) as ContentItem),
    pagingInfo: { lastSeen, moreDataAvailable: true },
  });
  dispatch(WatchlistActions.fetchByIdSuccess(page('a', 1, 2)));
  dispatch(WatchlistActions.fetchNextVodsSuccess(page('b', 3)));
  // Store the same page again, as happens after two requests for it.
  dispatch(WatchlistActions.fetchNextVodsSuccess(page('b', 3)));
  const watchlist = WatchlistSelectors.getWatchlistById(state(), 7);
  expect(watchlist).toMatchObject({
    content: [{ id: 1 }, { id: 2 }, { id: 3 }],
    pagingInfo: { lastSeen: 'b' },
  });
});

test('a watchlist is reloaded as far as it was loaded before, with several requests if necessary', async () => {
  const { dispatch, next, open, own, titles } = await createWatchlistStore();
  const { watchlistExternalId } = own;
  const content = videos.slice(0, 130).map(({ id }) => ({ id, type: 'VOD' }) as ContentItem);
  await open();
  const added = content
    .filter(({ id }) => !titles().some((title) => title.id === id))
    .map(({ id, type: contentType }) => ({ id: String(id), contentType }));
  dispatch(WatchlistActions.addContentRequest({ watchlistExternalId, content: added }));
  await next(WatchlistActions.fetchByIdSuccess);
  dispatch(WatchlistActions.fetchByIdSuccess({ ...own, content }));

  const { id: contentId, type: contentType } = content[120] as ContentItem;
  dispatch(WatchlistActions.removeContentRequest({ watchlistExternalId, contentId, contentType }));
  await next(WatchlistActions.fetchByIdSuccess);
  expect(titles()).toHaveLength(129);
  expect(titles().map(({ id }) => id)).not.toContain(contentId);
});

test.each([
  ['succeeds', 0],
  ['fails', 1],
])(
  'a removed title does not return with an older response if the newer request %s',
  async (_, failures) => {
    const { demo, dispatch, next, open, own, titles } = await createWatchlistStore();
    const { watchlistExternalId } = own;
    await open();
    const before = titles();
    const [{ id: contentId, type: contentType }] = before as [ContentItem];
    const originalFetch = fetch;
    vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
      const answer = await originalFetch(...request);
      if (failures) demo.world.faults.add({ method: 'GET', path: '/api/*', status: 503, times: 1 });
      dispatch(
        WatchlistActions.removeContentRequest({ watchlistExternalId, contentId, contentType }),
      );
      if (failures) await next(WatchlistActions.errorRequest);
      else await next(WatchlistActions.fetchByIdSuccess);
      return answer;
    });
    await new Promise<unknown>((callback) =>
      dispatch(WatchlistActions.fetchContentByIdRequest({ watchlistExternalId, callback })),
    );
    expect(titles()).toEqual(before.slice(1));
  },
);

test('further watchlists are added without duplicates, and an opened one keeps its titles', () => {
  const { dispatch, state } = storeForTest(slices);
  const pagingInfo = { lastSeen: 'a', moreDataAvailable: true };
  const list = { watchlistExternalId: 7, name: 'Mine' };
  dispatch(WatchlistActions.fetchSuccess({ watchlists: [list], pagingInfo }));
  const content = [{ id: 1, type: 'VOD' } as ContentItem];
  dispatch(WatchlistActions.fetchByIdSuccess({ ...list, content }));
  const watchlists = [list, null, { watchlistExternalId: 8 }] as WatchlistRecord[];
  dispatch(WatchlistActions.fetchNextSuccess({ watchlists, pagingInfo }));
  expect(WatchlistSelectors.getState(state()).watchlists).toMatchObject([
    { ...list, content: [{ id: 1 }] },
    { watchlistExternalId: 8 },
  ]);
});

test('a card has the first four images of its titles', () => {
  const items = ['a', '', 'b', 'c', 'd', 'e'].map((thumbnailUrl) => ({ thumbnailUrl }));
  expect(WatchlistTransformers.getThumbnails(items)).toEqual(['a', 'b', 'c', 'd']);
  expect(WatchlistTransformers.arrayMove([0, 1, 2, 3], 3, 1)).toEqual([0, 3, 1, 2]);
});
