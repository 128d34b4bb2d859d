import type { Saga } from 'redux-saga';
import { isEqual } from '../../../foundation/values';
import type { Id } from '../content/model';
import { keyOf } from '../content/normalise';
import { ContentSelectors } from '../content/selectors';
import { EContentType } from '../content/vocabulary';
import type { Creator } from '../core/actions';
import { type Failure, failureOf, isNotFound } from '../core/failures';
import { storeChange } from '../core/recentChanges';
import { reloadEntries } from '../core/reloadEntries';
import { every, type Steps } from '../core/workflows';
import type { AppState } from '../slices';
import {
  WatchlistActions as Actions,
  type OwnedRequest,
  WATCHLIST_OWNERSHIP,
  type WatchlistRecord,
} from './actions';
import { PER_PAGE, WatchlistApi } from './api';
import {
  rememberAddedTitles,
  rememberCreatedWatchlist,
  rememberRemovedTitle,
  rememberThumbnails,
  rememberWatchlist,
  type Title,
} from './recentWatchlists';
import { WatchlistSelectors } from './selectors';
import { isNormalizedDetailedWatchlist } from './shapes';
import { WatchlistTransformers } from './transformers';

/**
 * Creates a saga for a request about watchlists. The saga dispatches `errorRequest` after a failure.
 */
const createSaga = <Payload, Answer>(
  creator: Creator<Payload>,
  handler: string,
  steps: Omit<Steps<Payload, Answer>, 'name' | 'failure'>,
) =>
  every(creator, {
    ...steps,
    name: `watchlist:saga:${handler}`,
    failure(error) {
      const { watchlistExternalId } = (error ?? {}) as { watchlistExternalId?: Id };
      return Actions.errorRequest({ ...failureOf(error), watchlistExternalId });
    },
  });

const notifySuccess = {
  onSuccess: ({ callback }: { callback?: () => void }) => callback?.(),
};
const notifyOutcome = {
  ...notifySuccess,
  onFailure: ({ callback }: { callback?: (failure?: Failure) => void }, error: unknown) =>
    callback?.(failureOf(error)),
};

interface ById {
  watchlistExternalId: Id;
}

type FetchPage = typeof WatchlistApi.fetchById;

/**
 * Loads the titles of a watchlist. If the caller doesn't know the owner of a shared watchlist, the
 * owner is taken from the store.
 */
async function fetchTitles(fetchPage: FetchPage, request: OwnedRequest, state: AppState) {
  const { watchlistExternalId, ...given } = request;
  const stored = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
  const ownership = given.ownership ?? stored?.ownership;
  const ownerExternalId = given.ownerExternalId ?? stored?.ownerExternalId;
  const { answer, entries } = await reloadEntries(
    stored?.content?.length,
    PER_PAGE,
    (page) => fetchPage({ watchlistExternalId, ownership, ownerExternalId, ...page }),
    ({ content, pagingInfo }) => ({ entries: content, paging: pagingInfo }),
  );
  return { ...answer, content: entries };
}

const getSubject = ({ watchlistExternalId }: ById) => `watchlist ${watchlistExternalId}`;

const createFetchSteps = (fetchPage: FetchPage) => ({
  request: (request: OwnedRequest, state: AppState) => fetchTitles(fetchPage, request, state),
  subject: getSubject,
  // Without this check, a title that the viewer has removed since the request would return.
  isOutdated({ watchlistExternalId }: OwnedRequest, before: AppState, now: AppState) {
    const [keys, keysNow] = [before, now].map(
      (state) => WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId)?.content,
    );
    return !isEqual(keys, keysNow);
  },
  success: Actions.fetchByIdSuccess,
});

/**
 * Returns a stored watchlist with changed titles and with the matching images for its card. A watchlist
 * whose titles aren't loaded is returned unchanged.
 */
function updateTitles(
  state: AppState,
  { watchlistExternalId }: ById,
  change: (keys: string[]) => { content: string[]; thumbnailKeys: string[] },
): { watchlist?: WatchlistRecord } {
  const watchlist = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
  if (!isNormalizedDetailedWatchlist(watchlist)) return { watchlist };
  const { content, thumbnailKeys } = change(watchlist.content);
  const items = ContentSelectors.getContentArrayByIds(state, thumbnailKeys);
  const thumbnails = WatchlistTransformers.getThumbnails(items);
  return { watchlist: { ...watchlist, content, thumbnails } };
}

/** Returns a stored watchlist without a title that the viewer has removed, and remembers the removal. */
function removeTitle(state: AppState, request: ById, title: Title) {
  const change = updateTitles(state, request, (keys) => {
    const content = keys.filter((key) => key !== keyOf(title));
    return { content, thumbnailKeys: content };
  });
  rememberThumbnails(state, request, change.watchlist?.thumbnails);
  rememberRemovedTitle(request, title);
  return change;
}

/** Returns the titles of a watchlist after moving one of them to another position. */
function moveTitle(
  state: AppState,
  { watchlistExternalId }: ById,
  { currentIndex, newIndex }: { currentIndex: number; newIndex: number },
) {
  const watchlist = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
  if (!isNormalizedDetailedWatchlist(watchlist))
    throw new Error('The titles of the watchlist are not loaded');
  const items = ContentSelectors.getContentArrayByIds(state, watchlist.content);
  return WatchlistTransformers.arrayMove(items, currentIndex, newIndex);
}

export const watchlistSagas: Saga[] = [
  createSaga(Actions.fetchRequest, 'handleFetchWatchlistsRequest', {
    async request(_, state) {
      const { answer, entries } = await reloadEntries(
        WatchlistSelectors.getNormalizedState(state).ids.length,
        PER_PAGE,
        WatchlistApi.fetch,
        ({ watchlists, pagingInfo }) => ({ entries: watchlists, paging: pagingInfo }),
      );
      return { ...answer, watchlists: entries };
    },
    subject: () => 'watchlists',
    success: Actions.fetchSuccess,
    onSuccess: (payload) => payload?.callback?.(true),
    onFailure: (payload) => payload?.callback?.(false),
  }),
  createSaga(Actions.fetchNextRequest, 'handleFetchNextRequest', {
    request: ({ lastSeen }) => WatchlistApi.fetch({ lastSeen }),
    subject: () => 'watchlists',
    isNextPage: true,
    success: Actions.fetchNextSuccess,
  }),
  createSaga(
    Actions.fetchByIdRequest,
    'handleFetchWatchlistByIdRequest',
    createFetchSteps(WatchlistApi.fetchById),
  ),
  createSaga(Actions.fetchContentByIdRequest, 'handleFetchWatchlistContentByIdRequest', {
    ...createFetchSteps(WatchlistApi.fetchContentById),
    ...notifyOutcome,
  }),
  createSaga(Actions.fetchNextVodsRequest, 'handleFetchNextVodsRequest', {
    request: WatchlistApi.fetchNextVods,
    subject: getSubject,
    isNextPage: true,
    success: Actions.fetchNextVodsSuccess,
  }),
  createSaga(Actions.fetchNextContentRequest, 'handleFetchNextContentRequest', {
    request: WatchlistApi.fetchNextContent,
    subject: getSubject,
    isNextPage: true,
    success: Actions.fetchNextVodsSuccess,
  }),

  createSaga(Actions.createRequest, 'handleCreateWatchlistRequest', {
    request: ({ name }) => WatchlistApi.create(name),
    success(created, { name }, state) {
      rememberCreatedWatchlist(state, { ...created, name });
      return Actions.createSuccess(created);
    },
    onSuccess: ({ callback }, { watchlistExternalId }) => callback?.(watchlistExternalId),
  }),
  createSaga(Actions.deleteRequest, 'handleDeleteWatchlistRequest', {
    request: WatchlistApi.remove,
    success(deleted, { watchlistExists = true }) {
      // Don't remember a watchlist that was only missing in a response: the response may be older than
      // the watchlist.
      if (watchlistExists) rememberWatchlist(deleted, false);
      return Actions.deleteSuccess(deleted);
    },
    ...notifySuccess,
  }),
  createSaga(Actions.renameRequest, 'handleRenameWatchlistRequest', {
    request: WatchlistApi.rename,
    success(renamed, { watchlistExternalId }, state) {
      const before = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
      if (before) storeChange(before, { name: renamed.name });
      return Actions.renameSuccess(renamed);
    },
    ...notifySuccess,
  }),
  createSaga(Actions.saveRequest, 'handleSaveWatchlistRequest', {
    request: ({ watchlist }) => WatchlistApi.save(watchlist),
    success(answer, { watchlist }) {
      rememberWatchlist({ ...watchlist, ownership: WATCHLIST_OWNERSHIP.SHARED }, true);
      return Actions.saveSuccess(answer);
    },
  }),

  createSaga(Actions.addVodRequest, 'handleAddVodToWatchlistRequest', {
    request: ({ contentId, watchlistExternalId }) =>
      WatchlistApi.addVod(contentId, watchlistExternalId),
    success(_, request, state) {
      const { watchlistExternalId, contentId: id } = request;
      const content = [{ contentType: EContentType.VOD, id: String(id) }];
      rememberAddedTitles(state, { watchlistExternalId, content });
      return Actions.addVodSuccess(
        updateTitles(state, request, (keys) => ({
          content: [...keys, `${EContentType.VOD}.${id}`],
          thumbnailKeys: keys,
        })),
      );
    },
    ...notifySuccess,
  }),
  createSaga(Actions.removeVodRequest, 'handleRemoveVodFromWatchlistRequest', {
    request: ({ watchlistExternalId, contentId }) =>
      WatchlistApi.removeVod(watchlistExternalId, contentId),
    success: (_, request, state) =>
      Actions.removeVodSuccess(
        removeTitle(state, request, { type: EContentType.VOD, id: request.contentId }),
      ),
    ...notifySuccess,
  }),
  createSaga(Actions.addContentRequest, 'handleAddContentToWatchlistRequest', {
    request: ({ watchlistExternalId, content }) =>
      WatchlistApi.addContent(watchlistExternalId, { content }),
    success(_, request, state) {
      rememberAddedTitles(state, request);
      const { watchlistExternalId } = request;
      // If the watchlist was opened before, load it again, so that it contains the new title when the
      // viewer returns to it.
      const stored = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
      const reload = stored?.content && Actions.fetchContentByIdRequest({ watchlistExternalId });
      return [Actions.addContentSuccess(), ...(reload ? [reload] : [])];
    },
    ...notifyOutcome,
  }),
  createSaga(Actions.removeContentRequest, 'handleRemoveContentFromWatchlistRequest', {
    request: ({ watchlistExternalId, contentType, contentId }) =>
      WatchlistApi.removeContent(watchlistExternalId, contentType, contentId),
    success: (_, request, state) => [
      Actions.removeContentSuccess(
        removeTitle(state, request, { type: request.contentType, id: request.contentId }),
      ),
      // Load the watchlist again, because removing a title changes the cursor of its next page.
      Actions.fetchContentByIdRequest({ watchlistExternalId: request.watchlistExternalId }),
    ],
    onSuccess: notifyOutcome.onSuccess,
    onFailure(request, error) {
      const { contentType: type, contentId: id } = request;
      // The title was already removed on another device, but older responses still contain it.
      if (isNotFound(failureOf(error))) rememberRemovedTitle(request, { type, id });
      notifyOutcome.onFailure(request, error);
    },
  }),

  createSaga(Actions.reorderRequest, 'handleReorderWatchlistRequest', {
    async request({ watchlistExternalId, newContent, lastSeen, callReorderApi = true }) {
      if (callReorderApi) await WatchlistApi.reorder(watchlistExternalId, newContent, lastSeen);
    },
    success: (_, { watchlistExternalId, newContent }) =>
      Actions.reorderSuccess({ watchlistExternalId, newContent }),
  }),
  createSaga(Actions.reorderContentRequest, 'handleReorderContentRequest', {
    async request(request, state) {
      const { watchlistExternalId, reorderedContent } = request;
      const items = moveTitle(state, request, reorderedContent);
      // Send only the titles up to the later of the two positions, because the titles after it don't
      // move.
      const last = Math.max(reorderedContent.currentIndex, reorderedContent.newIndex);
      const content = items
        .slice(0, last + 1)
        .map(({ id, type }) => ({ id: String(id), contentType: type }));
      await WatchlistApi.reorderContent(watchlistExternalId, { content }, last);
      return items;
    },
    success: (content, { watchlistExternalId }) =>
      Actions.reorderContentSuccess({ watchlistExternalId, content }),
  }),
];
