import { union } from '../core/lists';
import { rulesFor } from '../core/reducers';
import type { LicenceEntry } from '../licence/model';
import { LiveEventActions } from '../liveEvent/actions';
import { PopularActions } from '../popular/actions';
import { PurchaseActions } from '../purchase/actions';
import { createUnlocker } from '../purchase/grantedPlans';
import { SearchActions } from '../search/actions';
import { UpcomingActions } from '../upcoming/actions';
import { UpNextActions } from '../upNext/actions';
import { VideoActions } from '../video/actions';
import { WatchlistActions } from '../watchlist/actions';
import { ContentActions, type FavouriteChange } from './actions';
import {
  mergeContents,
  withBucket,
  withContents,
  withItem,
  withItems,
  withList,
  withSection,
} from './changes';
import { eventsInitialState, tagInitialState } from './initialState';
import type { ContentItem, ContentKey, ContentState } from './model';
import { keyOf, liveKeyOf, normalizeContent, normalizeContentList } from './normalise';
import { FAVOURITES, isContentVod, listsFavourites } from './predicates';
import { ContentSection } from './vocabulary';

const on = rulesFor<ContentState>();

function markFavourite(state: ContentState, { favourite, ...title }: FavouriteChange) {
  const key = keyOf(title);
  if (!isContentVod(state.contents.get(key))) return state;
  return withItem(state, key, { favourite });
}

/**
 * Updates the favourites page and all other rows of favourites after the service has confirmed a
 * change.
 */
function updateFavouriteRows(state: ContentState, { favourite, ...title }: FavouriteChange) {
  const key = keyOf(title);
  const rows = Object.keys(state.buckets).filter((id) => listsFavourites(state.buckets[id]));
  return union([FAVOURITES], rows).reduce((next, id) => {
    const others = (next.buckets[id]?.contentList ?? []).filter((other) => other !== key);
    return withBucket(next, id, { contentList: favourite ? [key, ...others] : others });
  }, state);
}

/** Reducer rules for single items, and for lists of items that belong to an event or a tag. */
export const itemRules = [
  on(ContentActions.fetchContentByIdSuccess, (state, item) =>
    withContents(state, { [keyOf(item)]: normalizeContent(item) }),
  ),
  on(ContentActions.fetchContentsByEventId, (state, { eventId }) =>
    withList(state, 'events', eventId, { ...eventsInitialState, isFetching: true }),
  ),
  on(ContentActions.fetchContentsByEventIdSuccess, (state, { eventId, contentList, paging }) => {
    const { ids, entities } = normalizeContentList(contentList);
    const list = { ...eventsInitialState, contentList: ids, paging };
    return withList(withContents(state, entities), 'events', eventId, list);
  }),
  on(ContentActions.fetchContentsByTag, (state, { id }) =>
    withList(state, 'tags', id, tagInitialState),
  ),
  on(ContentActions.fetchNextContentsByTag, (state, { id }) =>
    withList(state, 'tags', id, {
      ...(state.tags[id] ?? tagInitialState),
      error: false,
      isFetching: false,
      isFetchingNext: true,
    }),
  ),
  on(ContentActions.fetchContentsByTagSuccess, (state, { id, contentList, paging }) => {
    const { ids, entities } = normalizeContentList(contentList);
    const list = { ...tagInitialState, isFetching: false, contentList: ids, paging };
    return withList(withContents(state, entities), 'tags', id, list);
  }),
  on(ContentActions.fetchNextContentsByTagSuccess, (state, { id, contentList, paging }) => {
    const { ids, entities } = normalizeContentList(contentList);
    const held = state.tags[id]?.contentList ?? [];
    const list = {
      ...tagInitialState,
      isFetching: false,
      contentList: [...held, ...ids],
      paging,
    };
    return withList(withContents(state, entities), 'tags', id, list);
  }),
  // Show the viewer's choice on the title immediately. The lists of favourites change only after the
  // service has confirmed it.
  on(ContentActions.favouriteContentRequest, markFavourite),
  on(ContentActions.favouriteContentSuccess, (state, choice) => {
    const next = markFavourite(state, choice);
    return isContentVod(next.contents.get(keyOf(choice)))
      ? updateFavouriteRows(next, choice)
      : state;
  }),
  on(ContentActions.favouriteContentFailure, (state, { favourite, ...title }) => {
    const restored = markFavourite(state, { ...title, favourite: !favourite });
    // Let the favourites page reload if it is loaded: its list may already contain the rejected change.
    return state.sections[ContentSection.FAVOURITE]?.request
      ? withSection(restored, ContentSection.FAVOURITE, { isOutdated: true })
      : restored;
  }),
];

const withEvents = (state: ContentState, { events }: { events?: ContentItem[] }) =>
  withItems(state, events);

/**
 * Stores search results. Keeps the stored `favourite` of each title, because search results are the
 * same for all viewers.
 */
function storeSearchResults(
  state: ContentState,
  { data }: { data: Record<ContentKey, ContentItem> },
) {
  const hits = Object.entries(data).map(([key, hit]) => {
    const { favourite = hit.favourite } = state.contents.get(key) ?? {};
    return [key, { ...hit, favourite }];
  });
  return mergeContents(state, Object.fromEntries(hits));
}

function unlockItems(state: ContentState, entries: LicenceEntry[]) {
  const unlock = createUnlocker(entries);
  const opened = [...state.contents].map(([key, item]) => [key, unlock(item)]);
  return withContents(state, Object.fromEntries(opened));
}

/**
 * Reducer rules that store or update items after actions of other slices, for example after a search.
 */
export const otherSliceRules = [
  on(LiveEventActions.fetchSuccess, withEvents),
  on(LiveEventActions.fetchNextPageSuccess, withEvents),
  on(UpcomingActions.fetchSuccess, withEvents),
  on(UpcomingActions.fetchNextPageSuccess, withEvents),
  on(LiveEventActions.addedEvent, (state, { id }) =>
    withItem(state, liveKeyOf(id), { live: true }),
  ),
  on(LiveEventActions.removedEvent, (state, id) => {
    // Mark the event as live before it ends. Otherwise, `hasEnded` wouldn't be set for events whose
    // start was never reported.
    const wasOnAir = withItem(state, liveKeyOf(id), { live: true });
    return withItem(wasOnAir, liveKeyOf(id), { live: false });
  }),
  on(PopularActions.fetchPopularSuccess, (state, { popularEvents, popularVods }) =>
    withItems(state, popularEvents?.events, popularVods?.vods),
  ),
  on(PopularActions.fetchPopularNextPageSuccess, (state, { events, vods }) =>
    withItems(state, events ?? vods),
  ),
  on(PurchaseActions.fetchLicencesSuccess, unlockItems),
  on(SearchActions.fetchSearchSuccess, storeSearchResults),
  on(SearchActions.fetchSearchNextPageSuccess, storeSearchResults),
  on(UpNextActions.fetchSuccess, (state, { precedingVods, followingVods }) =>
    withItems(state, precedingVods, followingVods),
  ),
  on(VideoActions.createVideoSessionSuccess, (state, { video }) => {
    const item = video as ContentItem;
    return state.contents.get(keyOf(item)) ? state : withItems(state, [item]);
  }),
  on(WatchlistActions.fetchByIdSuccess, (state, { content }) =>
    mergeContents(state, normalizeContentList(content).entities),
  ),
  on(WatchlistActions.fetchNextVodsSuccess, (state, { content }) => withItems(state, content)),
];
