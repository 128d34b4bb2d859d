import { withoutNulls } from '../../../foundation/withoutNulls';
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

const unread: PagingInfo = { lastSeen: '', moreDataAvailable: false };

const initialState: PartitionsState = {
  data: [],
  isFetching: false,
  hasFetched: false,
  isFetchingOptions: false,
  isUpdating: false,
  pagingResponse: unread,
};

/** What the service leaves out is an empty list that ends. */
const whole = <Item>({
  items = [],
  pagingResponse = unread,
}: Partial<Page<Item>> = {}): Page<Item> => ({ items, pagingResponse });
const typesIn = (page: Page<PartitionType>): Page<PartitionType> => {
  const { items, pagingResponse } = whole(withoutNulls(page));
  return {
    items: items.map((type) => ({ ...type, options: whole(type.options) })),
    pagingResponse,
  };
};

/** Puts a page of options behind those that their partition has. */
const normalizeNextPageData = (
  types: PartitionType[] | undefined,
  { partitionName, ...page }: Page<PartitionOption> & { partitionName: string },
): PartitionType[] => {
  const { items, pagingResponse } = whole(withoutNulls(page));
  return (types ?? []).map((type) =>
    type.name === partitionName
      ? { ...type, options: { items: [...type.options.items, ...items], pagingResponse } }
      : type,
  );
};
/** @public For forms that hold the options themselves. */
export const PartitionsTransformers = { normalizeNextPageData };

const loaded = { isFetching: false, fetchingError: undefined };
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
  on(PartitionsActions.fetchPartitionsSuccess, (state, page) => {
    const { items, pagingResponse } = typesIn(page);
    const others = { isFetchingOptions: false, hasFetched: true };
    return { ...state, ...loaded, ...others, data: items, pagingResponse };
  }),
  on(PartitionsActions.fetchPartitionsNextPageSuccess, (state, page) => {
    const { items, pagingResponse } = typesIn(page);
    return { ...state, ...loaded, data: [...state.data, ...items], pagingResponse };
  }),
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
