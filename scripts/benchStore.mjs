import { runnerImport } from 'vite';

const ROWS = 50;
const HELD_PER_ROW = 100;
const PER_PAGE = 15;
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

/** How long each of many pages of one row takes to be folded into a large store, in milliseconds. */
export async function timeFolds() {
  const load = async (file) => (await runnerImport(`./src/lib/store/content/${file}.ts`)).module;
  const [{ contentReducer }, { ContentActions }] = [await load('reducer'), await load('actions')];
  const fold = (state, answer) =>
    contentReducer(state, ContentActions.fetchContentSuccess({ section: 'home', ...answer }));

  const buckets = numbers(ROWS).map((number) => row(number, number * HELD_PER_ROW, HELD_PER_ROW));
  const store = fold(undefined, { buckets, paging: pagingAt(1) });
  return numbers(RUNS).map((run) => {
    const page = row(0, (ROWS + run) * HELD_PER_ROW, PER_PAGE);
    const started = performance.now();
    fold(store, { buckets: [page], paginatedBucketId: page.exid, paging: pagingAt(1) });
    return performance.now() - started;
  });
}
