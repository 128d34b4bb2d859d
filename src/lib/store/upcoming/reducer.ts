import type { ContentKey } from '../content/model';
import { normalizeContentList } from '../content/normalise';
import { union } from '../core/lists';
import { type PagingInfo, transformV2PaginationToV4 } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { UpcomingActions, type UpcomingAnswer } from './actions';

export interface UpcomingState {
  error: boolean;
  /** In list order. */
  ids: ContentKey[];
  isFetching: boolean;
  paging: PagingInfo;
}

const initialState: UpcomingState = {
  error: false,
  ids: [],
  // Nobody asks before the page for guests is shown.
  isFetching: false,
  paging: { lastSeen: null, moreDataAvailable: false, page: 0 },
};

const begin = (state: UpcomingState) => ({ ...state, isFetching: true });
const fold = (answer: UpcomingAnswer, held: ContentKey[]): UpcomingState => ({
  error: false,
  ids: union(held, normalizeContentList(answer.events).ids),
  isFetching: false,
  paging: transformV2PaginationToV4(answer),
});

/**
 * The first page asked for again brings the list up to date. What the viewer has seen beyond it
 * stays; since the list has moved up, the pages are counted anew.
 */
function renew({ ids }: UpcomingState, answer: UpcomingAnswer): UpcomingState {
  const first = fold(answer, []);
  const rest = ids.slice(ids.findLastIndex((id) => first.ids.includes(id)) + 1);
  if (rest.length === 0 || rest.length === ids.length) return first;
  const renewed = union(first.ids, rest);
  const page = Math.floor(renewed.length / first.ids.length);
  return { ...first, ids: renewed, paging: transformV2PaginationToV4({ ...answer, page }) };
}

/** The events that guests are shown before they come in. */
export const upcomingReducer = reducerOf<UpcomingState>(
  initialState,
  on(UpcomingActions.fetchRequest, begin),
  on(UpcomingActions.fetchNextPageRequest, begin),
  on(UpcomingActions.fetchSuccess, renew),
  on(UpcomingActions.fetchNextPageSuccess, ({ ids }, answer) => fold(answer, ids)),
  on(UpcomingActions.fetchFailure, (state) => ({ ...state, isFetching: false, error: true })),
  on(UpcomingActions.emptyUpcomingEvents, () => initialState),
);
