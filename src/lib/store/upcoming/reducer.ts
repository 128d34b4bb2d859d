import type { ContentKey } from '../content/model';
import { normalizeContentList } from '../content/normalise';
import { union } from '../core/lists';
import { type PagingInfo, transformV2PaginationToV4 } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { UpcomingActions, type UpcomingAnswer } from './actions';

export interface UpcomingState {
  error: boolean;
  /** The keys of the events, in display order. */
  ids: ContentKey[];
  isFetching: boolean;
  paging: PagingInfo;
}

const initialState: UpcomingState = {
  error: false,
  ids: [],
  // Start with false: nothing is requested until the welcome page for guests opens.
  isFetching: false,
  paging: { lastSeen: null, moreDataAvailable: false, page: 0 },
};

const startFetching = (state: UpcomingState) => ({ ...state, isFetching: true });
const toState = (answer: UpcomingAnswer, previousIds: ContentKey[]): UpcomingState => ({
  error: false,
  ids: union(previousIds, normalizeContentList(answer.events).ids),
  isFetching: false,
  paging: transformV2PaginationToV4(answer),
});

/**
 * Merges the reloaded first page with the loaded events of later pages, so that viewers who scrolled
 * there don't lose their place. Keeps only the first page if it has no event in common with the old
 * list.
 */
function mergeFirstPage({ ids }: UpcomingState, answer: UpcomingAnswer): UpcomingState {
  const first = toState(answer, []);
  const rest = ids.slice(ids.findLastIndex((id) => first.ids.includes(id)) + 1);
  if (rest.length === 0 || rest.length === ids.length) return first;
  const renewed = union(first.ids, rest);
  // Calculate the number of the last complete page again, because past events have left the list.
  const page = Math.floor(renewed.length / first.ids.length);
  return { ...first, ids: renewed, paging: transformV2PaginationToV4({ ...answer, page }) };
}

/** Stores the upcoming events on the welcome page for guests. */
export const upcomingReducer = reducerOf<UpcomingState>(
  initialState,
  on(UpcomingActions.fetchRequest, startFetching),
  on(UpcomingActions.fetchNextPageRequest, startFetching),
  on(UpcomingActions.fetchSuccess, mergeFirstPage),
  on(UpcomingActions.fetchNextPageSuccess, ({ ids }, answer) => toState(answer, ids)),
  on(UpcomingActions.fetchFailure, (state) => ({ ...state, isFetching: false, error: true })),
  on(UpcomingActions.emptyUpcomingEvents, () => initialState),
);
