import type { ContentKey } from '../content/model';
import { liveKeyOf, normalizeContentList } from '../content/normalise';
import { union } from '../core/lists';
import { type PagingInfo, transformV2PaginationToV4 } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { LiveEventActions, type LiveEventsAnswer } from './actions';

export interface LiveEventState {
  error: boolean;
  /** In list order. */
  ids: ContentKey[];
  isFetching: boolean;
  isFetchingNext: boolean;
  /** How many events are live, also beyond the pages that were read. */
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

const fold = (answer: LiveEventsAnswer, held: ContentKey[]): LiveEventState => ({
  error: false,
  ids: union(held, normalizeContentList(answer.events).ids),
  isFetching: false,
  isFetchingNext: false,
  totalResults: answer.totalResults ?? 0,
  paging: transformV2PaginationToV4(answer),
});

/** The events that are live now. Real-time messages change only the event that is being watched. */
export const liveEventReducer = reducerOf<LiveEventState>(
  initialState,
  on(LiveEventActions.fetchRequest, (state) => ({ ...state, isFetching: true })),
  on(LiveEventActions.fetchSuccess, (_, answer) => fold(answer, [])),
  on(LiveEventActions.fetchNextPageRequest, (state) => ({ ...state, isFetchingNext: true })),
  on(LiveEventActions.fetchNextPageSuccess, ({ ids }, answer) => fold(answer, ids)),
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
