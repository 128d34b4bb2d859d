/*
 * Times the client's content reducer in Node, without a browser. It loads the reducer and its
 * actions through Vite, fills a store with 50 rows of 100 cards, then times the addition of a
 * 15-card page to row 0.
 */
import { runnerImport } from 'vite';

const ROWS = 50;
const CARDS_PER_ROW = 100;
const CARDS_PER_PAGE = 15;
const RUNS = 300;

const pagingAt = (lastSeen) => ({ lastSeen, moreDataAvailable: true });
const numbers = (count) => Array.from({ length: count }, (_, index) => index);

const row = (number, firstId, count) => ({
  exid: `row-${number}`,
  type: 'VOD_VIDEO',
  contentList: numbers(count).map((index) => ({
    id: firstId + index,
    type: 'VOD',
    title: 'A title',
    licenceIds: [1],
  })),
  paging: pagingAt(firstId),
});

/**
 * Measures how long the reducer takes to add one page of a row to a large store. Returns the time of
 * each run, in milliseconds.
 */
export async function timeReducer() {
  const load = async (file) => (await runnerImport(`./src/lib/store/content/${file}.ts`)).module;
  const [{ contentReducer }, { ContentActions }] = [await load('reducer'), await load('actions')];
  const reduce = (state, answer) =>
    contentReducer(state, ContentActions.fetchContentSuccess({ section: 'home', ...answer }));

  const buckets = numbers(ROWS).map((number) => row(number, number * CARDS_PER_ROW, CARDS_PER_ROW));
  const store = reduce(undefined, { buckets, paging: pagingAt(1) });
  return numbers(RUNS).map((run) => {
    // The store holds the ids 0 to 4999, so run 0 adds 5000 to 5014 and run 1 starts at 5100: no
    // card is a duplicate.
    const page = row(0, (ROWS + run) * CARDS_PER_ROW, CARDS_PER_PAGE);
    const started = performance.now();
    // The result is dropped, so each run starts from the same `store`.
    reduce(store, { buckets: [page], paginatedBucketId: page.exid, paging: pagingAt(1) });
    return performance.now() - started;
  });
}
