import { union } from '../core/lists';
import type { Cursor } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { ExternalEPGActions, type ExternalEpgEntry, type ExternalTableAnswer } from './actions';

export interface ExternalEpgState {
  canFetchMore?: boolean;
  data: Record<string, ExternalEpgEntry | undefined>;
  error: boolean;
  /** In the order of the table. */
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
  const entries = (rows ?? []).map(({ videoID, ...entry }) => ({ ...entry, id: videoID }));
  const keys = entries.map(({ id, startTime }) => `${id}.${startTime}`);
  const fresh = Object.fromEntries(entries.map((entry, index) => [keys[index], entry]));
  return append
    ? { ids: union(ids, keys), data: { ...data, ...fresh } }
    : { ids: union(keys, []), data: fresh };
}
/** @public For screens that hold such a table themselves. */
export const ExternalEPGTransformers = { normalizeData };

const fold = (state: ExternalEpgState, answer: ExternalTableAnswer, append: boolean) => ({
  ...state,
  ...normalizeData(state, answer.epg, append),
  canFetchMore: answer.pagingResponse?.moreDataAvailable,
  lastSeen: answer.pagingResponse?.lastSeen,
  error: false,
});

/** A schedule that the tenant keeps in a table, for events without a guide channel. */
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
    ...fold(state, answer, false),
    isFetching: false,
  })),
  on(ExternalEPGActions.fetchFailure, (state) => ({ ...state, isFetching: false, error: true })),
  on(ExternalEPGActions.fetchNextPageRequest, (state) => ({ ...state, isFetchingNext: true })),
  on(ExternalEPGActions.fetchNextPageSuccess, (state, answer) => ({
    ...fold(state, answer, true),
    isFetchingNext: false,
  })),
);
