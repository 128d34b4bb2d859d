import { union } from '../core/lists';
import type { Cursor } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import { ExternalEPGActions, type ExternalEpgEntry, type ExternalTableAnswer } from './actions';

export interface ExternalEpgState {
  canFetchMore?: boolean;
  data: Record<string, ExternalEpgEntry | undefined>;
  error: boolean;
  /** The keys of `data`, in the order of the schedule. */
  ids: string[];
  isFetching: boolean;
  isFetchingNext: boolean;
  fromTs: number;
  toTs: number;
  lastSeen?: Cursor;
}

export const externalEPGInitialState: ExternalEpgState = {
  canFetchMore: false,
  data: {},
  error: false,
  ids: [],
  isFetching: true,
  isFetchingNext: false,
  fromTs: 0,
  toTs: 0,
  lastSeen: 0,
};

function normalizeData(
  { ids, data }: Pick<ExternalEpgState, 'ids' | 'data'>,
  rows: ExternalTableAnswer['epg'],
  append: boolean,
) {
  const entries = withoutInvalidFields(rows ?? []).map(({ videoID, ...entry }) => ({
    ...entry,
    id: videoID,
  }));
  const keys = entries.map(({ id, startTime }) => `${id}.${startTime}`);
  const newData = Object.fromEntries(entries.map((entry, index) => [keys[index], entry]));
  return append
    ? { ids: union(ids, keys), data: { ...data, ...newData } }
    : { ids: union(keys, []), data: newData };
}
/**
 * @public Converts the schedules of live events that aren't on a channel of the guide, for screens that
 * store these schedules in their own state.
 */
export const ExternalEPGTransformers = { normalizeData };

const storePage = (state: ExternalEpgState, answer: ExternalTableAnswer, append: boolean) => ({
  ...state,
  ...normalizeData(state, answer.epg, append),
  canFetchMore: answer.pagingResponse?.moreDataAvailable,
  lastSeen: answer.pagingResponse?.lastSeen,
  error: false,
});

/**
 * Stores the schedule of a live event that isn't on a channel of the guide. The schedule comes from a
 * table that the tenant maintains.
 */
export const externalEPGReducer = reducerOf<ExternalEpgState>(
  externalEPGInitialState,
  on(ExternalEPGActions.fetchRequest, (state, { fromTs, toTs }) => ({
    ...state,
    fromTs,
    toTs,
    isFetching: true,
    error: false,
  })),
  on(ExternalEPGActions.fetchSuccess, (state, answer) => ({
    ...storePage(state, answer, false),
    isFetching: false,
  })),
  on(ExternalEPGActions.fetchFailure, (state) => ({ ...state, isFetching: false, error: true })),
  on(ExternalEPGActions.fetchNextPageRequest, (state) => ({ ...state, isFetchingNext: true })),
  on(ExternalEPGActions.fetchNextPageSuccess, (state, answer) => ({
    ...storePage(state, answer, true),
    isFetchingNext: false,
  })),
);
