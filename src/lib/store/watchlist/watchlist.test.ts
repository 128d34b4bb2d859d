/*
 * Runs the reducers, selectors and sagas of the watchlists together, mostly against a demo service
 * whose answers can be replaced by faults. Most tests dispatch a request, wait for the action that
 * ends it, and then compare the titles that the selectors return. Several let the service answer
 * with outdated data, to check that the viewer's own changes stay visible. The tests that need no
 * service dispatch success actions directly.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { videos } from '../../../../demo/catalogue/catalogue';
import type { ContentItem, Id } from '../content/model';
import { contentReducer } from '../content/reducer';
import { ProfileActions } from '../profile/actions';
import { serviceForTest, storeForTest } from '../testing';
import { WatchlistActions, type WatchlistRecord } from './actions';
import { watchlistReducer } from './reducer';
import { WatchlistSelectors } from './selectors';
import { WatchlistTransformers } from './transformers';
import { watchlistSagas } from './workflows';

// Vitest runs a function returned from `beforeEach` as a teardown, and a spy is a function, so
// `void` discards it.
beforeEach(() => void vi.spyOn(console, 'debug').mockImplementation(() => {}));

/**
 * Both reducers are needed: one stores the keys, the other the titles that the selectors look up
 * for them.
 */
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
  // Relies on the order of the demo account: the viewer's own watchlist comes first, the friend's
  // second.
  const [own, friends] = watchlists;
  if (!own || !friends) throw new Error('The demo account needs two watchlists');
  // A function instead of a value, so each call reads the current state. A watchlist that wasn't
  // opened yet gives an empty array.
  const titles = (id = own.watchlistExternalId) =>
    WatchlistSelectors.getWatchlistById(state(), id)?.content ?? [];
  // Waits for `fetchByIdSuccess`, although the request is `fetchContentByIdRequest`.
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
  // `open` passes only the id, yet the path must also contain the owner.
  expect(requestLog().at(-1)).toBe(`GET /api/v4/user/watchlist/${id}/${owner}/?rpp=25`);
  expect(titles(id).length).toBeGreaterThan(3);
});

test('titles can be removed and moved, and the images of the card change', async () => {
  const { requestLog, demo, dispatch, next, open, own, state, titles } =
    await createWatchlistStore();
  const { watchlistExternalId } = own;
  await open();
  // Selected before the removal, and the basis for all expected lists below.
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
  // The callback may run only after the success action, so this polls instead of checking at once.
  await vi.waitFor(() => expect(callback).toHaveBeenCalledOnce());

  // After the removal, the list begins with `before[1]`, `before[2]`, `before[3]`. Moving index 2
  // to index 0 puts `before[3]` first and `second`, which is `before[1]`, after it.
  const reorderedContent = { currentIndex: 2, newIndex: 0 };
  dispatch(WatchlistActions.reorderContentRequest({ watchlistExternalId, reorderedContent }));
  await next(WatchlistActions.reorderContentSuccess);
  expect(requestLog().at(-1)).toMatch(/\?lastSeen=2$/);
  // The move affects the indexes 0 to 2, so three titles are sent, and the address ends with the
  // last of these indexes.
  expect(demo.world.log.entries.at(-1)?.body).toMatchObject({ content: { length: 3 } });
  expect(titles().slice(0, 2)).toEqual([before[3], second]);
  // The images must follow the new order of the titles, not the order in which they were loaded.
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
  // The callback resolves the promise, so `failure` is whatever the saga passes to it.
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
  // A refused removal must leave the list as it was.
  expect(titles(watchlistExternalId)).toEqual(before);
});

test('a title that is added to an opened watchlist appears there immediately', async () => {
  const { dispatch, friends, next, open, own, titles } = await createWatchlistStore();
  // The friend's watchlist is opened only to get a complete title that the viewer's own list
  // lacks.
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
  // `addContentSuccess` only lowers the flag in the reducer. The new title arrives with the reload
  // that follows, so the test waits for that.
  await next(WatchlistActions.fetchByIdSuccess);
  expect(titles()).toEqual([...before, added]);
});

test('a title can be added to a watchlist for which the service sends no images', async () => {
  const { demo, dispatch, friends, open, own, titles } = await createWatchlistStore();
  const { watchlistExternalId } = own;
  await open(friends);
  const path = `v4/user/watchlist/${watchlistExternalId}`;
  const { body } = await demo.get(path);
  // A real answer with a single field changed, so that nothing but the missing images can cause a
  // failure.
  const sent = { ...body, thumbnails: null };
  demo.world.faults.add({ method: 'GET', path: `/api/${path}`, status: 200, body: sent });
  await open();
  const { id, type: contentType } = titles(friends.watchlistExternalId).find(
    (title) => !titles().some((own) => own.id === title.id),
  ) as ContentItem;
  const content = [{ contentType, id: String(id) }];
  const failure = await new Promise((callback) =>
    dispatch(WatchlistActions.addContentRequest({ watchlistExternalId, content, callback })),
  );
  // The callback receives undefined on success and the failure otherwise.
  expect(failure).toBeUndefined();
});

test('a removed title returns if another device adds it after the removal', async () => {
  const { demo, dispatch, next, open, own, titles } = await createWatchlistStore();
  const { watchlistExternalId } = own;
  await open();
  const [removed, ...others] = titles() as [ContentItem, ...ContentItem[]];
  const { id: contentId, type: contentType } = removed;
  dispatch(WatchlistActions.removeContentRequest({ watchlistExternalId, contentId, contentType }));
  await next(WatchlistActions.fetchByIdSuccess);
  expect(titles()).toEqual(others);
  const content = [{ contentType, id: String(contentId) }];
  // Goes directly to the service, past the store, as a change from another device would.
  await demo.post(`v4/user/watchlist/${watchlistExternalId}/content`, { body: { content } });
  await open();
  // The title is back at the end of the list, so an earlier removal must not hide it for good.
  expect(titles()).toEqual([...others, removed]);
});

test('a title that another device has removed already disappears, even if the next response is older', async () => {
  const { demo, dispatch, open, own, titles } = await createWatchlistStore();
  const { watchlistExternalId } = own;
  const path = `v4/user/watchlist/${watchlistExternalId}`;
  // Captured before the deletion below, so this body still contains the title when it serves as an
  // answer later.
  const { body } = await demo.get(path);
  demo.world.faults.add({ method: 'GET', path: `/api/${path}`, status: 200, body });
  await open();
  const [{ id: contentId, type: contentType }, ...others] = titles() as [ContentItem];
  // The store doesn't learn of this deletion and still shows the title.
  await demo.delete(`${path}/content/${contentType}/${contentId}`);
  const removal = { watchlistExternalId, contentId, contentType };
  const failure = await new Promise((callback) =>
    dispatch(WatchlistActions.removeContentRequest({ ...removal, callback })),
  );
  // The service no longer knows the title. Although the removal fails with 404, the title must be
  // gone from the list afterwards.
  expect(failure).toMatchObject({ status: 404 });
  await open();
  expect(titles()).toEqual(others);
});

test('several titles can be removed at the same time', async () => {
  const { dispatch, open, own, titles } = await createWatchlistStore();
  const { watchlistExternalId } = own;
  await open();
  const before = titles();
  // Dispatches the second removal without waiting for the first, so both are pending together.
  for (const { id: contentId, type: contentType } of before.slice(0, 2)) {
    dispatch(
      WatchlistActions.removeContentRequest({ watchlistExternalId, contentId, contentType }),
    );
  }
  // Polls for the final list, because the removals can finish separately and the list may be
  // reloaded in between.
  await vi.waitFor(() => expect(titles()).toEqual(before.slice(2)));
});

/**
 * Lets the service accept all changes without applying them. This is what clients see while replicas
 * lack the changes.
 */
function delayChanges({ world }: { world: { faults: { add(fault: object): void } } }) {
  const path = '/api/v3/user/watchlist';
  // Creation needs its own answer, because the client takes the id of the new watchlist from it.
  // The other changes get 204 without a body.
  world.faults.add({ method: 'POST', path, status: 200, body: { id: 'new' } });
  // GET is left out, so reads still return the data from before the changes.
  for (const method of ['POST', 'PUT', 'DELETE'])
    world.faults.add({ method, path: '/api/*', status: 204 });
}

test.each(['current', 'older'])(
  'with %s responses, a watchlist can be created, filled, renamed and deleted',
  async (age) => {
    const store = await createWatchlistStore();
    const { demo, dispatch, next, open, own, friends, state, titles } = store;
    await open(friends);
    const [film, other] = titles(friends.watchlistExternalId) as [ContentItem, ContentItem];
    // A series is included because its content type differs from that of a video, and the type is
    // part of each change.
    const show = titles(friends.watchlistExternalId).find(({ type }) => type === 'VOD_SERIES');
    if (!show) throw new Error('The shared watchlist needs a series');
    // Only now, so that the store has been loaded with real answers before changes stop being
    // applied.
    if (age === 'older') delayChanges(demo);
    // Requests the list again on each call, so with older responses it shows whether local changes
    // survive a reload.
    const overview = async () => {
      dispatch(WatchlistActions.fetchRequest());
      await next(WatchlistActions.fetchSuccess);
      const { watchlists } = WatchlistSelectors.getState(state());
      return watchlists.map(({ name, thumbnails }) => [name, thumbnails?.length]);
    };
    // Both existing watchlists have four images, the maximum for a card.
    const others = [own, friends].map(({ name }) => [name, 4]);

    // The callback of a creation receives the new id, which the following steps need.
    const watchlistExternalId = await new Promise<Id>((callback) =>
      dispatch(WatchlistActions.createRequest({ name: 'Rainy days', callback })),
    );
    // The new watchlist comes first and has no images yet.
    expect(await overview()).toEqual([['Rainy days', 0], ...others]);
    const created = WatchlistSelectors.getWatchlistById(state(), watchlistExternalId);
    if (!created) throw new Error('The new watchlist is missing');
    await open(created);
    expect(titles(watchlistExternalId)).toEqual([]);

    // Waits for each reload before adding the next title, which fixes the expected order.
    for (const { id, type: contentType } of [film, show, other]) {
      const content = [{ contentType, id: String(id) }];
      dispatch(WatchlistActions.addContentRequest({ watchlistExternalId, content }));
      await next(WatchlistActions.fetchByIdSuccess);
    }
    expect(titles(watchlistExternalId)).toEqual([film, show, other]);
    for (const { id: contentId, type: contentType } of [film, show]) {
      const removal = { watchlistExternalId, contentId, contentType };
      dispatch(WatchlistActions.removeContentRequest(removal));
      await next(WatchlistActions.fetchByIdSuccess);
    }
    expect(titles(watchlistExternalId)).toEqual([other]);
    dispatch(WatchlistActions.renameRequest({ watchlistExternalId, name: 'Sunny days' }));
    await next(WatchlistActions.renameSuccess);
    // The new name is kept, and one image is left for the one remaining title.
    expect(await overview()).toEqual([['Sunny days', 1], ...others]);

    const { ownerExternalId: ownerExid } = created;
    expect(ownerExid).toBe(own.ownerExternalId);
    // Deletes a watchlist created in this test and one that the service had from the start, since
    // older responses contain only the latter.
    for (const id of [watchlistExternalId, own.watchlistExternalId]) {
      dispatch(WatchlistActions.deleteRequest({ watchlistExternalId: id, ownerExid }));
      await next(WatchlistActions.deleteSuccess);
    }
    // `others` has the viewer's own watchlist first, so only the friend's is left.
    expect(await overview()).toEqual(others.slice(1));
  },
);

// The first case needs no fault: the title is already in the watchlist, so the service itself
// answers 409. A dropped request has no response and therefore no status.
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
  // The reducer raises the flag during the dispatch, before any answer can arrive.
  expect(state().watchlist.isAdding).toBe(true);
  expect((await next(WatchlistActions.errorRequest)).status).toBe(status);
  expect(state().watchlist.isAdding).toBe(false);
  // Unlike `removeContentRequest`, which reports its failure to the callback, `addVodRequest`
  // leaves it uncalled.
  expect(callback).not.toHaveBeenCalled();
});

test('all watchlists are removed for the next viewer', () => {
  const { dispatch, state } = storeForTest(slices);
  const pagingInfo = { lastSeen: 'a', moreDataAvailable: true };
  dispatch(WatchlistActions.fetchSuccess({ watchlists: [{ watchlistExternalId: 7 }], pagingInfo }));
  expect(WatchlistSelectors.getState(state()).watchlists).toHaveLength(1);
  dispatch(ProfileActions.resetProfile());
  expect(WatchlistSelectors.getState(state())).toMatchObject({ watchlists: [], pagingInfo: null });
  // This store has no watchlist slice at all; the selector must return undefined instead of
  // throwing.
  expect(WatchlistSelectors.getWatchlistById(storeForTest({}).state(), 7)).toBeUndefined();
});

test('further titles are added to the loaded ones, without duplicates', () => {
  const { dispatch, state } = storeForTest(slices);
  // Builds one page of watchlist 7 whose titles have the given ids.
  const page = (lastSeen: string, ...ids: number[]) => ({
    watchlistExternalId: 7,
    content: ids.map((id) => ({ id, type: 'LIVE_EVENT' }) as ContentItem),
    pagingInfo: { lastSeen, moreDataAvailable: true },
  });
  // Begin with two pages that overlap, because the list has changed between their requests.
  dispatch(WatchlistActions.fetchByIdSuccess(page('a', 1, 2, 1)));
  // The first page was reduced from 1, 2, 1 to 1, 2, and this one appends 3.
  dispatch(WatchlistActions.fetchNextVodsSuccess(page('b', 3)));
  // Store the same page again, as happens after two requests for it.
  dispatch(WatchlistActions.fetchNextVodsSuccess(page('b', 3)));
  // The position must be that of the last page, or the next request would fetch the same titles
  // again.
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
  // Titles that are already in the watchlist are left out, because the service rejects duplicates.
  const added = content
    .filter(({ id }) => !titles().some((title) => title.id === id))
    .map(({ id, type: contentType }) => ({ id: String(id), contentType }));
  dispatch(WatchlistActions.addContentRequest({ watchlistExternalId, content: added }));
  await next(WatchlistActions.fetchByIdSuccess);
  // Puts all 130 titles into the store at once, as if the viewer had scrolled through every page.
  dispatch(WatchlistActions.fetchByIdSuccess({ ...own, content }));

  // Index 120 lies far beyond the first page of 25 titles.
  const { id: contentId, type: contentType } = content[120] as ContentItem;
  dispatch(WatchlistActions.removeContentRequest({ watchlistExternalId, contentId, contentType }));
  await next(WatchlistActions.fetchByIdSuccess);
  // 130 titles minus the removed one. A reload that stopped after the first page would leave
  // fewer.
  expect(titles()).toHaveLength(129);
  expect(titles().map(({ id }) => id)).not.toContain(contentId);
});

test('if the viewer has removed a whole page of a watchlist, older responses still lead to the next one', async () => {
  const { demo, dispatch, next, open, own, titles } = await createWatchlistStore();
  const { watchlistExternalId } = own;
  await open();
  const content = videos
    .filter(({ id }) => !titles().some((title) => title.id === id))
    .slice(0, 20)
    .map(({ id }) => ({ id: String(id), contentType: 'VOD' }));
  dispatch(WatchlistActions.addContentRequest({ watchlistExternalId, content }));
  await next(WatchlistActions.fetchByIdSuccess);
  // One full page is loaded. The last two added titles didn't fit and are still unknown to the
  // store.
  expect(titles()).toHaveLength(25);

  // From here on, the service confirms removals but keeps sending the removed titles.
  delayChanges(demo);
  // `titles()` is evaluated once, so the loop covers the 25 titles loaded at this point, even if
  // the list changes meanwhile.
  for (const { id: contentId, type: contentType } of titles()) {
    const removal = { watchlistExternalId, contentId, contentType };
    dispatch(WatchlistActions.removeContentRequest(removal));
  }
  // The added ids were converted to strings for the request, while the ids in the store are
  // numbers.
  const expected = content.slice(-2).map(({ id }) => Number(id));
  // The first page now has only removed titles, so the client must go on to the next one to find
  // these two. With 25 removals, this gets a longer limit of 5000 ms.
  await vi.waitFor(() => expect(titles().map(({ id }) => id)).toEqual(expected), 5000);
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
    // Kept before the spy replaces it, because calling `fetch` inside the mock would go through
    // the spy again.
    const originalFetch = fetch;
    // Intercepts only the first request. Those caused by the removal inside it reach the service
    // normally.
    vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
      // The answer is fetched before the removal but returned after it, which makes it the older
      // response.
      const answer = await originalFetch(...request);
      // Added after the first answer has arrived, so the 503 hits the reload that follows the
      // removal.
      if (failures) demo.world.faults.add({ method: 'GET', path: '/api/*', status: 503, times: 1 });
      dispatch(
        WatchlistActions.removeContentRequest({ watchlistExternalId, contentId, contentType }),
      );
      // Holds the older answer back until the newer request has ended, in whichever way the case
      // requires.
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
  // The same watchlist twice in one answer must result in a single entry.
  dispatch(WatchlistActions.fetchSuccess({ watchlists: [list, list], pagingInfo }));
  const content = [{ id: 1, type: 'VOD' } as ContentItem];
  dispatch(WatchlistActions.fetchByIdSuccess({ ...list, content }));
  // The list entry has no `content`, which must not erase the loaded titles, and the null entry
  // must be dropped.
  const watchlists = [list, null, { watchlistExternalId: 8 }] as WatchlistRecord[];
  dispatch(WatchlistActions.fetchNextSuccess({ watchlists, pagingInfo }));
  expect(WatchlistSelectors.getState(state()).watchlists).toMatchObject([
    { ...list, content: [{ id: 1 }] },
    { watchlistExternalId: 8 },
  ]);
});

test('a card has the first four images of its titles', () => {
  const items = ['a', '', 'b', 'c', 'd', 'e'].map((thumbnailUrl) => ({ thumbnailUrl }));
  // The empty address is skipped and doesn't use up one of the four places, so 'd' is still
  // included and 'e' is cut off.
  expect(WatchlistTransformers.getThumbnails(items)).toEqual(['a', 'b', 'c', 'd']);
  // The target index applies after the item is taken out: without the 3, the list is 0, 1, 2, and
  // index 1 lies between 0 and 1.
  expect(WatchlistTransformers.arrayMove([0, 1, 2, 3], 3, 1)).toEqual([0, 3, 1, 2]);
});
