import type { Id } from '../content/model';
import type { AppState } from '../slices';
import type { Creator } from './actions';
import { api, dataOf } from './api';
import { startsWith, union, uniqBy } from './lists';
import type { Cursor, PagingInfo } from './paging';
import { on, type Rule, reducerOf } from './reducers';
import { selectorFactory } from './selectors';
import { withoutInvalidFields } from './withoutInvalidFields';

/** Records that are asked for by their ids and read page by page. */
export interface RecordsState<Item> {
  data: Record<string, Item | undefined>;
  /** In the order of their arrival. */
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
  /** Names what is read page by page of a record. */
  list: keyof Item;
  /** Tells its entries apart. */
  key: keyof Entry;
  asKept?: (entry: Entry) => Entry;
}

/** Joins an answer to what is held of its record. */
function folder<Item extends Paged, Entry>({ list, key, asKept }: Entries<Item, Entry>) {
  const entriesOf = (item?: Item) => (item?.[list] ?? []) as Entry[];
  const keysOf = (entries: Entry[]) => entries.map((entry) => entry[key]);
  return (sent: Item, held: Item | undefined, isNext: boolean): Item => {
    const answer = withoutInvalidFields(sent);
    const page = entriesOf(answer).map((entry) => asKept?.(entry) ?? entry);
    const before = entriesOf(held);
    if (isNext) return { ...held, ...answer, [list]: uniqBy([...before, ...page], key) };
    // The first page of what was read further leaves the rest to the viewer who is there.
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
  const fold = folder(entries);
  const store = (state: RecordsState<Item>, record: Item): RecordsState<Item> => ({
    data: { ...state.data, [record.id]: record },
    ids: union(state.ids, [record.id]),
    isFetching: false,
    isFetchingNext: false,
    error: false,
  });
  const flagged = (flags: Partial<RecordsState<Item>>) => (state: RecordsState<Item>) => ({
    ...state,
    isFetching: false,
    isFetchingNext: false,
    error: false,
    ...flags,
  });
  return reducerOf<RecordsState<Item>>(
    { data: {}, ids: [], isFetching: false, isFetchingNext: false, error: false },
    on(actions.fetchRequest as Creator<unknown>, flagged({ isFetching: true })),
    on(actions.fetchNextRequest as Creator<unknown>, flagged({ isFetchingNext: true })),
    on(actions.fetchSuccess, (state, answer) =>
      store(state, fold(answer, state.data[answer.id], false)),
    ),
    on(actions.fetchNextSuccess, (state, answer) =>
      store(state, fold(answer, state.data[answer.id], true)),
    ),
    on(actions.fetchFailure as Creator<unknown>, flagged({ error: true })),
    ...rules,
  );
}

/** Reads a slice of records that are kept by their ids. */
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

/** Asks for one page of a record: `pageOf<SeasonRecord>('/season')(7, { lastSeen })`. */
export const pageFetcher =
  <Item>(path: string) =>
  (id: Id, { lastSeen, rpp }: { lastSeen?: Cursor; rpp?: number } = {}) =>
    dataOf(
      api.get<Item>(`${path}/${encodeURIComponent(id)}`, {
        version: 'v4',
        queryParams: { lastSeen: lastSeen || undefined, rpp: rpp || undefined },
      }),
    );
