import type { PagingInfo } from '../core/paging';
import { ContentMap } from './ContentMap';
import type { ContentListState, ContentState, SectionState } from './model';
import { ContentSection } from './vocabulary';

const unread: PagingInfo = { lastSeen: null, moreDataAvailable: false };

/**
 * The state of a section before its first request. It counts as loading, so that screens don't show it
 * as empty.
 */
export const sectionInitialState: SectionState = {
  bucketIds: [],
  bucketShortcuts: { items: [], paging: unread, isFetchingNext: false },
  error: false,
  heroes: [],
  isFetching: true,
  isFetchingNext: false,
  paging: unread,
};

export const eventsInitialState: ContentListState = {
  contentList: [],
  isFetching: false,
  error: false,
  isFetchingNext: false,
  paging: unread,
};
export const tagInitialState: ContentListState = { ...eventsInitialState, isFetching: true };

const { BROWSE, FAVOURITE, HISTORY, HOME, NEWS, PLAYLIST, SCHEDULE } = ContentSection;

export const contentInitialState: ContentState = {
  buckets: {},
  clearCount: 0,
  contents: new ContentMap(),
  events: {},
  sections: Object.fromEntries(
    [BROWSE, FAVOURITE, HISTORY, HOME, NEWS, PLAYLIST, SCHEDULE].map((name) => [
      name,
      sectionInitialState,
    ]),
  ),
  tags: {},
};
