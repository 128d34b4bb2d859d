/*
 * Keeps the loaded partitions and their options, with separate progress flags and errors for
 * loading partitions, loading further options and updating the selection. Each page passes through
 * `withDefaults` before it is stored, so the stored options have an item list and paging data. A
 * first page replaces the list, a further page is appended to it, and a further page of options
 * goes to the partition with the same name. An update changes only its own flag and error: the
 * options keep their status here.
 */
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

/**
 * The initial state and the pages without paging data share this one object, so it must not be
 * mutated.
 */
const noPages: PagingInfo = { lastSeen: '', moreDataAvailable: false };

const initialState: PartitionsState = {
  data: [],
  isFetching: false,
  hasFetched: false,
  isFetchingOptions: false,
  isUpdating: false,
  pagingResponse: noPages,
};

/** Returns a page with defaults for missing fields: no items, and no further pages. */
const withDefaults = <Item>({
  items = [],
  pagingResponse = noPages,
}: Partial<Page<Item>> = {}): Page<Item> => ({ items, pagingResponse });
/**
 * Fills in defaults at two levels: the page and the options of each partition. A partition without
 * options gets `{ items: [], pagingResponse: noPages }`. `normalizeNextPageData` relies on this,
 * because it spreads `type.options.items` without a check.
 */
const normalizeTypes = (page: Page<PartitionType>): Page<PartitionType> => {
  const { items, pagingResponse } = withDefaults(withoutNulls(page));
  return {
    items: items.map((type) => ({ ...type, options: withDefaults(type.options) })),
    pagingResponse,
  };
};

/** Adds a further page of options, such as teams, to those that are already loaded for a partition. */
const normalizeNextPageData = (
  types: PartitionType[] | undefined,
  { partitionName, ...page }: Page<PartitionOption> & { partitionName: string },
): PartitionType[] => {
  // Defaults in a destructuring pattern replace undefined but not null, so `withoutNulls` has to
  // run before `withDefaults`.
  const { items, pagingResponse } = withDefaults(withoutNulls(page));
  // If no partition has this name, the entries stay as they are and the page is dropped. Values
  // aren't compared: 20 loaded options and a page of 20 give 40, even if some occur twice.
  return (types ?? []).map((type) =>
    type.name === partitionName
      ? { ...type, options: { items: [...type.options.items, ...items], pagingResponse } }
      : type,
  );
};
/**
 * @public Adds a further page of options to a partition, for forms that store the partitions in their
 * own state.
 */
export const PartitionsTransformers = { normalizeNextPageData };

/**
 * Must be spread after `state` in the success handlers, or the old flag and error would win.
 */
const loaded = { isFetching: false, fetchingError: undefined };
const startFetching = (state: PartitionsState): PartitionsState => ({
  ...state,
  isFetching: true,
  fetchingError: undefined,
});
const stopFetching = (state: PartitionsState, fetchingError: unknown): PartitionsState => ({
  ...state,
  isFetching: false,
  fetchingError,
});

export const partitionsReducer = reducerOf<PartitionsState>(
  initialState,
  on(PartitionsActions.fetchPartitionsRequest, startFetching),
  on(PartitionsActions.fetchPartitionsNextPageRequest, startFetching),
  on(PartitionsActions.fetchPartitionsSuccess, (state, page) => {
    const { items, pagingResponse } = normalizeTypes(page);
    // The whole list is replaced, including its options, so the flag for further options is reset
    // too. `hasFetched` then stays true until `clearPartitions`, even if a later request fails.
    const others = { isFetchingOptions: false, hasFetched: true };
    return { ...state, ...loaded, ...others, data: items, pagingResponse };
  }),
  on(PartitionsActions.fetchPartitionsNextPageSuccess, (state, page) => {
    const { items, pagingResponse } = normalizeTypes(page);
    // Partitions are appended without comparing names. The paging data of the new page replaces
    // the old, so the next request continues from the last page.
    return { ...state, ...loaded, data: [...state.data, ...items], pagingResponse };
  }),
  on(PartitionsActions.fetchPartitionsFailure, stopFetching),
  on(PartitionsActions.fetchPartitionsNextPageFailure, stopFetching),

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
