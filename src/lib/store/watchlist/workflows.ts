import type { Saga } from 'redux-saga';
import type { Id } from '../content/model';
import { ContentSelectors } from '../content/selectors';
import { EContentType } from '../content/vocabulary';
import type { Creator } from '../core/actions';
import { type Failure, failureOf } from '../core/failures';
import { every, type Steps } from '../core/workflows';
import type { AppState } from '../slices';
import { WatchlistActions as Actions, type OwnedRequest, type WatchlistRecord } from './actions';
import { WatchlistApi } from './api';
import { readAgain } from './readAgain';
import { WatchlistSelectors } from './selectors';
import { isNormalizedDetailedWatchlist } from './shapes';
import { WatchlistTransformers } from './transformers';

/** Every request on watchlists fails in the same way. */
const on = <Payload, Answer>(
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

const tell = {
  onSuccess: ({ callback }: { callback?: () => void }) => callback?.(),
};
const answer = {
  ...tell,
  onFailure: ({ callback }: { callback?: (failure?: Failure) => void }, error: unknown) =>
    callback?.(failureOf(error)),
};

interface ById {
  watchlistExternalId: Id;
}

type ReadPage = typeof WatchlistApi.fetchById;

/** Somebody else's list is found by its owner, too, which a screen may not know. */
async function readTitles(readPage: ReadPage, request: OwnedRequest, state: AppState) {
  const { watchlistExternalId, ...known } = request;
  const held = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
  const ownership = known.ownership ?? held?.ownership;
  const ownerExternalId = known.ownerExternalId ?? held?.ownerExternalId;
  const { answer, entries } = await readAgain(
    held?.content?.length,
    (page) => readPage({ watchlistExternalId, ownership, ownerExternalId, ...page }),
    ({ content }) => content,
  );
  return { ...answer, content: entries };
}

const subjectOf = ({ watchlistExternalId }: ById) => `watchlist ${watchlistExternalId}`;

const reading = (readPage: ReadPage) => ({
  request: (request: OwnedRequest, state: AppState) => readTitles(readPage, request, state),
  subject: subjectOf,
  success: Actions.fetchByIdSuccess,
});

/** The list as it is held, with other keys; the pictures are those of the `shown`. */
function changed(
  state: AppState,
  { watchlistExternalId }: ById,
  change: (keys: string[]) => { content: string[]; shown: string[] },
): { watchlist?: WatchlistRecord } {
  const watchlist = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
  if (!isNormalizedDetailedWatchlist(watchlist)) return { watchlist };
  const { content, shown } = change(watchlist.content);
  const items = ContentSelectors.getContentArrayByIds(state, shown);
  const thumbnails = WatchlistTransformers.getThumbnails(items);
  return { watchlist: { ...watchlist, content, thumbnails } };
}

const without = (state: AppState, request: ById, gone: string) =>
  changed(state, request, (keys) => {
    const content = keys.filter((key) => key !== gone);
    return { content, shown: content };
  });

/** The titles of an opened list, one of them in its new place. */
function moved(
  state: AppState,
  { watchlistExternalId }: ById,
  { currentIndex, newIndex }: { currentIndex: number; newIndex: number },
) {
  const watchlist = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
  if (!isNormalizedDetailedWatchlist(watchlist)) throw new Error('The watchlist was never opened');
  const items = ContentSelectors.getContentArrayByIds(state, watchlist.content);
  return WatchlistTransformers.arrayMove(items, currentIndex, newIndex);
}

export const watchlistSagas: Saga[] = [
  on(Actions.fetchRequest, 'handleFetchWatchlistsRequest', {
    async request(_, state) {
      const { answer, entries } = await readAgain(
        WatchlistSelectors.getNormalizedState(state).ids.length,
        WatchlistApi.fetch,
        ({ watchlists }) => watchlists,
      );
      return { ...answer, watchlists: entries };
    },
    subject: () => 'watchlists',
    success: Actions.fetchSuccess,
    onSuccess: (asker) => asker?.callback?.(true),
    onFailure: (asker) => asker?.callback?.(false),
  }),
  on(Actions.fetchNextRequest, 'handleFetchNextRequest', {
    request: ({ lastSeen }) => WatchlistApi.fetch({ lastSeen }),
    subject: () => 'watchlists',
    isNextPage: true,
    success: Actions.fetchNextSuccess,
  }),
  on(Actions.fetchByIdRequest, 'handleFetchWatchlistByIdRequest', reading(WatchlistApi.fetchById)),
  on(Actions.fetchContentByIdRequest, 'handleFetchWatchlistContentByIdRequest', {
    ...reading(WatchlistApi.fetchContentById),
    ...answer,
  }),
  on(Actions.fetchNextVodsRequest, 'handleFetchNextVodsRequest', {
    request: WatchlistApi.fetchNextVods,
    subject: subjectOf,
    isNextPage: true,
    success: Actions.fetchNextVodsSuccess,
  }),
  on(Actions.fetchNextContentRequest, 'handleFetchNextContentRequest', {
    request: WatchlistApi.fetchNextContent,
    subject: subjectOf,
    isNextPage: true,
    success: Actions.fetchNextVodsSuccess,
  }),

  on(Actions.createRequest, 'handleCreateWatchlistRequest', {
    request: ({ name }) => WatchlistApi.create(name),
    success: Actions.createSuccess,
    onSuccess: ({ callback }, { watchlistExternalId }) => callback?.(watchlistExternalId),
  }),
  on(Actions.deleteRequest, 'handleDeleteWatchlistRequest', {
    request: WatchlistApi.remove,
    success: Actions.deleteSuccess,
    ...tell,
  }),
  on(Actions.renameRequest, 'handleRenameWatchlistRequest', {
    request: WatchlistApi.rename,
    success: Actions.renameSuccess,
    ...tell,
  }),
  on(Actions.saveRequest, 'handleSaveWatchlistRequest', {
    request: ({ watchlist }) => WatchlistApi.save(watchlist),
    success: Actions.saveSuccess,
  }),

  on(Actions.addVodRequest, 'handleAddVodToWatchlistRequest', {
    request: ({ contentId, watchlistExternalId }) =>
      WatchlistApi.addVod(contentId, watchlistExternalId),
    success: (_, request, state) =>
      Actions.addVodSuccess(
        changed(state, request, (keys) => ({
          content: [...keys, `${EContentType.VOD}.${request.contentId}`],
          shown: keys,
        })),
      ),
    ...tell,
  }),
  on(Actions.removeVodRequest, 'handleRemoveVodFromWatchlistRequest', {
    request: ({ watchlistExternalId, contentId }) =>
      WatchlistApi.removeVod(watchlistExternalId, contentId),
    success: (_, request, state) =>
      Actions.removeVodSuccess(without(state, request, `${EContentType.VOD}.${request.contentId}`)),
    ...tell,
  }),
  on(Actions.addContentRequest, 'handleAddContentToWatchlistRequest', {
    request: ({ watchlistExternalId, content }) =>
      WatchlistApi.addContent(watchlistExternalId, { content }),
    success(_, { watchlistExternalId }, state) {
      // An opened list shows the title when the viewer comes back to it.
      const held = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
      const reading = held?.content && Actions.fetchContentByIdRequest({ watchlistExternalId });
      return [Actions.addContentSuccess(), ...(reading ? [reading] : [])];
    },
    ...answer,
  }),
  on(Actions.removeContentRequest, 'handleRemoveContentFromWatchlistRequest', {
    request: ({ watchlistExternalId, contentType, contentId }) =>
      WatchlistApi.removeContent(watchlistExternalId, contentType, contentId),
    success: (_, request, state) => [
      Actions.removeContentSuccess(
        without(state, request, `${request.contentType}.${request.contentId}`),
      ),
      // The next page begins elsewhere now.
      Actions.fetchContentByIdRequest({ watchlistExternalId: request.watchlistExternalId }),
    ],
    ...answer,
  }),

  on(Actions.reorderRequest, 'handleReorderWatchlistRequest', {
    async request({ watchlistExternalId, newContent, lastSeen, callReorderApi = true }) {
      if (callReorderApi) await WatchlistApi.reorder(watchlistExternalId, newContent, lastSeen);
    },
    success: (_, { watchlistExternalId, newContent }) =>
      Actions.reorderSuccess({ watchlistExternalId, newContent }),
  }),
  on(Actions.reorderContentRequest, 'handleReorderContentRequest', {
    async request(request, state) {
      const { watchlistExternalId, reorderedContent } = request;
      const items = moved(state, request, reorderedContent);
      // What lies behind both places keeps its own.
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
