import type { PagingInfo } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { type Page, type PartitionOption, PartitionsActions, type PartitionType } from './actions';

interface PartitionsState {
  data: PartitionType[];
  fetchingError?: unknown;
  fetchingOptionsError?: unknown;
  updatingError?: unknown;
  isFetching: boolean;
  hasFetched: boolean;
  isFetchingOptions: boolean;
  isUpdating: boolean;
  pagingResponse: PagingInfo;
}

const initialState: PartitionsState = {
  data: [],
  isFetching: false,
  hasFetched: false,
  isFetchingOptions: false,
  isUpdating: false,
  pagingResponse: { lastSeen: '', moreDataAvailable: false },
};

/** Puts a page of options behind those that their partition has. */
const normalizeNextPageData = (
  types: PartitionType[] | undefined,
  { items = [], pagingResponse, partitionName }: Page<PartitionOption> & { partitionName: string },
): PartitionType[] =>
  (types ?? []).map((type) =>
    type.name === partitionName
      ? { ...type, options: { items: [...type.options.items, ...items], pagingResponse } }
      : type,
  );
export const PartitionsTransformers = { normalizeNextPageData };

const begin = (state: PartitionsState): PartitionsState => ({
  ...state,
  isFetching: true,
  fetchingError: undefined,
});
const fail = (state: PartitionsState, fetchingError: unknown): PartitionsState => ({
  ...state,
  isFetching: false,
  fetchingError,
});

export const partitionsReducer = reducerOf<PartitionsState>(
  initialState,
  on(PartitionsActions.fetchPartitionsRequest, begin),
  on(PartitionsActions.fetchPartitionsNextPageRequest, begin),
  on(PartitionsActions.fetchPartitionsSuccess, (state, { items = [], pagingResponse }) => ({
    ...state,
    data: items,
    pagingResponse,
    isFetching: false,
    hasFetched: true,
    fetchingError: undefined,
  })),
  on(PartitionsActions.fetchPartitionsNextPageSuccess, (state, { items = [], pagingResponse }) => ({
    ...state,
    data: [...state.data, ...items],
    pagingResponse,
    isFetching: false,
    fetchingError: undefined,
  })),
  on(PartitionsActions.fetchPartitionsFailure, fail),
  on(PartitionsActions.fetchPartitionsNextPageFailure, fail),

  on(PartitionsActions.fetchPartitionOptionsNextPageRequest, (state) => ({
    ...state,
    isFetchingOptions: true,
    fetchingOptionsError: undefined,
  })),
  on(PartitionsActions.fetchPartitionOptionsNextPageSuccess, (state, page) => ({
    ...state,
    data: normalizeNextPageData(state.data, page),
    isFetchingOptions: false,
    fetchingOptionsError: undefined,
  })),
  on(PartitionsActions.fetchPartitionOptionsNextPageFailure, (state, fetchingOptionsError) => ({
    ...state,
    isFetchingOptions: false,
    fetchingOptionsError,
  })),

  on(PartitionsActions.updateUserPartitionsRequest, (state) => ({
    ...state,
    isUpdating: true,
    updatingError: undefined,
  })),
  on(PartitionsActions.updateUserPartitionsSuccess, (state) => ({
    ...state,
    isUpdating: false,
    updatingError: undefined,
  })),
  on(PartitionsActions.updateUserPartitionsFailure, (state, updatingError) => ({
    ...state,
    isUpdating: false,
    updatingError,
  })),

  on(PartitionsActions.clearPartitionsErrors, (state) => ({
    ...state,
    fetchingError: undefined,
    fetchingOptionsError: undefined,
    updatingError: undefined,
  })),
  on(PartitionsActions.clearPartitions, () => ({ ...initialState })),
);
