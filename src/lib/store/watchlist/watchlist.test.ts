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

/** A viewer whose lists are in the store, one of them their own and one a friend's. */
async function shelf() {
  const platform = await serviceForTest();
  const store = storeForTest(slices);
  const { dispatch, next, state } = store;
  dispatch(WatchlistActions.fetchRequest());
  await next(WatchlistActions.fetchSuccess);
  const { watchlists } = WatchlistSelectors.getState(state());
  const [own, friends] = watchlists;
  if (!own || !friends) throw new Error('The shelf is empty');
  const titles = (id = own.watchlistExternalId) =>
    WatchlistSelectors.getWatchlistById(state(), id)?.content ?? [];
  const open = async ({ watchlistExternalId } = own) => {
    dispatch(WatchlistActions.fetchContentByIdRequest({ watchlistExternalId }));
    await next(WatchlistActions.fetchByIdSuccess);
  };
  return { ...platform, ...store, own, friends, titles, open };
}

test('a friend’s list opens by its id alone', async () => {
  const { requestLog, friends, open, titles } = await shelf();
  await open(friends);
  const { watchlistExternalId: id, ownerExternalId: owner } = friends;
  expect(requestLog().at(-1)).toBe(`GET /api/v4/user/watchlist/${id}/${owner}/?rpp=25`);
  expect(titles(id).length).toBeGreaterThan(3);
});

test('titles can be taken out and moved, and the card follows', async () => {
  const { requestLog, demo, dispatch, next, open, own, state, titles } = await shelf();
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

test('a friend’s list keeps its titles, and whoever asked is told why', async () => {
  const { dispatch, friends, open, titles } = await shelf();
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

test('a title that comes into an opened list is seen there at once', async () => {
  const { dispatch, friends, next, open, own, titles } = await shelf();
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

test('titles that are taken out at the same time are all gone', async () => {
  const { dispatch, open, own, titles } = await shelf();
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

test('a new list gets its name, and is gone from the shelf once deleted', async () => {
  const { dispatch, next, own, state } = await shelf();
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
  ['a title that is in the list already', undefined, 409],
  ['no answer at all', { path: '/api/*', drop: true }, undefined],
])('%s is no success, and the asker hears nothing', async (_, fault, status) => {
  const { demo, dispatch, next, open, own, titles, state } = await shelf();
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

test('the next viewer finds an empty shelf', () => {
  const { dispatch, state } = storeForTest(slices);
  const pagingInfo = { lastSeen: 'a', moreDataAvailable: true };
  dispatch(WatchlistActions.fetchSuccess({ watchlists: [{ watchlistExternalId: 7 }], pagingInfo }));
  expect(WatchlistSelectors.getState(state()).watchlists).toHaveLength(1);
  dispatch(ProfileActions.resetProfile());
  expect(WatchlistSelectors.getState(state())).toMatchObject({ watchlists: [], pagingInfo: null });
  expect(WatchlistSelectors.getWatchlistById(storeForTest({}).state(), 7)).toBeUndefined();
});

test('more of a list follows what was read of it', () => {
  const { dispatch, state } = storeForTest(slices);
  const page = (lastSeen: string, ...ids: number[]) => ({
    watchlistExternalId: 7,
    content: ids.map((id) => ({ id, type: 'LIVE_EVENT' }) as ContentItem),
    pagingInfo: { lastSeen, moreDataAvailable: true },
  });
  dispatch(WatchlistActions.fetchByIdSuccess(page('a', 1, 2)));
  dispatch(WatchlistActions.fetchNextVodsSuccess(page('b', 3)));
  // Whoever asks twice is answered twice.
  dispatch(WatchlistActions.fetchNextVodsSuccess(page('b', 3)));
  const watchlist = WatchlistSelectors.getWatchlistById(state(), 7);
  expect(watchlist).toMatchObject({
    content: [{ id: 1 }, { id: 2 }, { id: 3 }],
    pagingInfo: { lastSeen: 'b' },
  });
});

test('a list is read again as far as it was, however little the service gives at once', async () => {
  const { dispatch, next, open, own, titles } = await shelf();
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

test('a title that was taken out does not come back with an answer that is older', async () => {
  const { dispatch, next, open, own, titles } = await shelf();
  const { watchlistExternalId } = own;
  await open();
  const before = titles();
  const [{ id: contentId, type: contentType }] = before as [ContentItem];
  const ask = fetch;
  vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
    const answer = await ask(...request);
    dispatch(
      WatchlistActions.removeContentRequest({ watchlistExternalId, contentId, contentType }),
    );
    await next(WatchlistActions.fetchByIdSuccess);
    return answer;
  });
  await new Promise<unknown>((callback) =>
    dispatch(WatchlistActions.fetchContentByIdRequest({ watchlistExternalId, callback })),
  );
  expect(titles()).toEqual(before.slice(1));
});

test('more lists follow the others, each once, and an opened one keeps its titles', () => {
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

test('a card shows the first four pictures that there are', () => {
  const items = ['a', '', 'b', 'c', 'd', 'e'].map((thumbnailUrl) => ({ thumbnailUrl }));
  expect(WatchlistTransformers.getThumbnails(items)).toEqual(['a', 'b', 'c', 'd']);
  expect(WatchlistTransformers.arrayMove([0, 1, 2, 3], 3, 1)).toEqual([0, 3, 1, 2]);
});
