import type { ContentKey } from '../content/model';
import { liveKeyOf, normalizeContentList } from '../content/normalise';
import { union } from '../core/lists';
import { type PagingInfo, transformV2PaginationToV4 } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { LiveEventActions, type LiveEventsAnswer } from './actions';

export interface LiveEventState {
  error: boolean;
  /** The keys of the live events, in the order of the service. */
  ids: ContentKey[];
  isFetching: boolean;
  isFetchingNext: boolean;
  /** Number of all live events, including those on pages that aren't loaded yet. */
  totalResults: number;
  paging: PagingInfo;
}

const initialState: LiveEventState = {
  error: false,
  ids: [],
  isFetching: true,
  isFetchingNext: false,
  totalResults: 0,
  paging: { lastSeen: null, moreDataAvailable: false },
};

const toState = (answer: LiveEventsAnswer, previousIds: ContentKey[]): LiveEventState => ({
  error: false,
  ids: union(previousIds, normalizeContentList(answer.events).ids),
  isFetching: false,
  isFetchingNext: false,
  totalResults: answer.totalResults ?? 0,
  paging: transformV2PaginationToV4(answer),
});

/**
 * Stores the events that are live now. An event that starts or ends while the viewer is watching it is
 * added or removed immediately. Other changes are stored when the list is reloaded.
 */
export const liveEventReducer = reducerOf<LiveEventState>(
  initialState,
  on(LiveEventActions.fetchRequest, (state) => ({ ...state, isFetching: true })),
  on(LiveEventActions.fetchSuccess, (_, answer) => toState(answer, [])),
  on(LiveEventActions.fetchNextPageRequest, (state) => ({ ...state, isFetchingNext: true })),
  on(LiveEventActions.fetchNextPageSuccess, ({ ids }, answer) => toState(answer, ids)),
  on(LiveEventActions.fetchFailure, (state) => ({
    ...state,
    isFetching: false,
    isFetchingNext: false,
    error: true,
  })),
  on(LiveEventActions.addedEvent, (state, { id }) => ({
    ...state,
    ids: union(state.ids, [liveKeyOf(id)]),
  })),
  on(LiveEventActions.removedEvent, (state, id) => ({
    ...state,
    ids: state.ids.filter((key) => key !== liveKeyOf(id)),
  })),
);
