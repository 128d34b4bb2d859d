import type { Id } from '../content/model';
import type { AppState } from '../slices';
import type { Creator } from './actions';
import { api, dataOf } from './api';
import { startsWith, union, uniqBy } from './lists';
import type { Cursor, PagingInfo } from './paging';
import { on, type Rule, reducerOf } from './reducers';
import { selectorFactory } from './selectors';
import { withoutInvalidFields } from './withoutInvalidFields';

/**
 * The state of a slice whose records are requested by id, such as seasons. Each record contains a list
 * that is loaded page by page, such as the episodes of a season.
 */
export interface RecordsState<Item> {
  data: Record<string, Item | undefined>;
  /** Ids of the loaded records, in the order in which they first arrived. */
  ids: Id[];
  isFetching: boolean;
  isFetchingNext: boolean;
  error: boolean;
}

interface Actions<Item> {
  fetchRequest: { type: string };
  fetchNextRequest: { type: string };
  fetchSuccess: Creator<Item>;
  fetchNextSuccess: Creator<Item>;
  fetchFailure: { type: string };
}

interface Paged {
  id: Id;
  paging?: PagingInfo;
}

interface Entries<Item, Entry> {
  /** The field of a record that contains its list, such as "episodes" in a season. */
  list: keyof Item;
  /** The field that identifies an entry in the list, such as "id". */
  key: keyof Entry;
  transform?: (entry: Entry) => Entry;
}

/**
 * Returns a function that merges a response into the stored record. If `isNext` is true, the response
 * is a further page of the record's list.
 */
function createMerger<Item extends Paged, Entry>({ list, key, transform }: Entries<Item, Entry>) {
  const entriesOf = (item?: Item) => (item?.[list] ?? []) as Entry[];
  const keysOf = (entries: Entry[]) => entries.map((entry) => entry[key]);
  return (sent: Item, held: Item | undefined, isNext: boolean): Item => {
    const answer = withoutInvalidFields(sent);
    const page = entriesOf(answer).map((entry) => transform?.(entry) ?? entry);
    const before = entriesOf(held);
    if (isNext) return { ...held, ...answer, [list]: uniqBy([...before, ...page], key) };
    // If a reload returns the same first page as before, keep the later pages that were loaded already,
    // so that viewers who scrolled there don't lose their place.
    const isStart = answer.paging?.moreDataAvailable && startsWith(keysOf(before), keysOf(page));
    if (!isStart) return { ...answer, [list]: page };
    const rest = before.slice(page.length);
    return { ...answer, [list]: [...page, ...rest], paging: held?.paging };
  };
}

export function recordsReducer<Item extends Paged, Entry>(
  actions: Actions<Item>,
  entries: Entries<Item, Entry>,
  ...rules: Rule<RecordsState<Item>>[]
) {
  const mergeResponse = createMerger(entries);
  const store = (state: RecordsState<Item>, record: Item): RecordsState<Item> => ({
    data: { ...state.data, [record.id]: record },
    ids: union(state.ids, [record.id]),
    isFetching: false,
    isFetchingNext: false,
    error: false,
  });
  const withFlags = (flags: Partial<RecordsState<Item>>) => (state: RecordsState<Item>) => ({
    ...state,
    isFetching: false,
    isFetchingNext: false,
    error: false,
    ...flags,
  });
  return reducerOf<RecordsState<Item>>(
    { data: {}, ids: [], isFetching: false, isFetchingNext: false, error: false },
    on(actions.fetchRequest as Creator<unknown>, withFlags({ isFetching: true })),
    on(actions.fetchNextRequest as Creator<unknown>, withFlags({ isFetchingNext: true })),
    on(actions.fetchSuccess, (state, answer) =>
      store(state, mergeResponse(answer, state.data[answer.id], false)),
    ),
    on(actions.fetchNextSuccess, (state, answer) =>
      store(state, mergeResponse(answer, state.data[answer.id], true)),
    ),
    on(actions.fetchFailure as Creator<unknown>, withFlags({ error: true })),
    ...rules,
  );
}

/** Creates the selectors of a slice that uses `recordsReducer`. */
export function recordSelectors<Item>(getState: (state: AppState) => RecordsState<Item>) {
  const getById = (state: AppState, id: Id) => getState(state).data[id];
  const getData = (state: AppState) =>
    getState(state).ids.flatMap((id) => getById(state, id) ?? []);
  return {
    getState,
    getData,
    getById,
    makeGetState: selectorFactory(getState),
    makeGetData: selectorFactory(getData),
    makeGetById: selectorFactory(getById),
  };
}

/**
 * Returns a function that requests one page of an item's list, such as the episodes of season 7:
 * `pageFetcher<SeasonRecord>('/season')(7, { lastSeen })`.
 */
export const pageFetcher =
  <Item>(path: string) =>
  (id: Id, { lastSeen, rpp }: { lastSeen?: Cursor; rpp?: number } = {}) =>
    dataOf(
      api.get<Item>(`${path}/${encodeURIComponent(id)}`, {
        version: 'v4',
        queryParams: { lastSeen: lastSeen || undefined, rpp: rpp || undefined },
      }),
    );
