import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';

withTelevision();

const searchInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { SearchActions } = await import('/src/lib/store/search/actions.ts');
  const { searchReducer } = await import('/src/lib/store/search/reducer.ts');
  const { Search } = await import('/src/screens/Search/Search.tsx');

  const store = createAppStore();
  store.injectReducer('search', searchReducer);
  document.body.innerHTML = '<div style="position: fixed; inset: 0"></div>';
  ReactDOM.createRoot(document.body.firstChild).render(React.createElement(Search));
  return {
    begin: (query) => store.dispatch(SearchActions.fetchSearchRequest(query)),
    succeed: (query) =>
      store.dispatch(SearchActions.fetchSearchSuccess({ query, results: [], data: {} })),
    fail: (query) => store.dispatch(SearchActions.fetchSearchFailure(query)),
    pending: () => {
      const { isFetching, query } = store.getState().search;
      return isFetching ? query : undefined;
    },
  };
})()`;

interface SearchScreen {
  begin(query: string): void;
  succeed(query: string): void;
  fail(query: string): void;
  /** Returns the text of the search that is pending. */
  pending(): string | undefined;
}

/** Opens the search on a page whose clock stands still until the test moves it. */
async function openSearch() {
  const { page } = await openModules({ isIsolated: true });
  const search = await runInPage<SearchScreen>(page, searchInPage);
  await page.getByRole('textbox').waitFor();
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 1000);
  return { page, search, pending: () => search.evaluate(({ pending }) => pending()) };
}

test('the retry of a failed search does not replace a search that has begun meanwhile', async () => {
  const { page, search, pending } = await openSearch();
  await search.evaluate(({ fail }) => fail('night'));
  await page.getByText('sorrySomethingWentWrong').waitFor();
  // Begin the next search shortly before the retry, which follows after 750 to 1000 ms.
  await page.clock.runFor(700);
  await search.evaluate(({ begin }) => begin('night train'));
  await page.clock.runFor(350);
  expect(await pending()).toBe('night train');

  await search.evaluate(({ fail }) => fail('night train'));
  expect(await pending()).toBeUndefined();
  await page.clock.runFor(2500);
  expect(await pending()).toBe('night train');
});

test.each([
  ['successful', false],
  ['successful at the second attempt', true],
])(
  'a failed search is retried soon, even if many searches before it were %s',
  async (_, hasFailed) => {
    const { page, search, pending } = await openSearch();
    const fail = (query: string) => search.evaluate(({ fail }, query) => fail(query), query);
    for (const query of ['n', 'ni', 'nig', 'nigh', 'night']) {
      await search.evaluate(({ begin }, query) => begin(query), query);
      // Wait until the loading indicator is displayed.
      await page.clock.runFor(500);
      if (hasFailed) {
        await fail(query);
        await page.clock.runFor(1050);
        expect(await pending()).toBe(query);
      }
      await search.evaluate(({ succeed }, query) => succeed(query), query);
      await page.clock.runFor(500);
    }
    await search.evaluate(({ begin }) => begin('night train'));
    await page.clock.runFor(500);
    await fail('night train');
    await page.clock.runFor(1050);
    expect(await pending()).toBe('night train');
  },
);

test('"Try again" does not shorten the delays between the automatic retries', async () => {
  const { page, search, pending } = await openSearch();
  const fail = () => search.evaluate(({ fail }) => fail('night'));
  await fail();
  await page.getByText('sorrySomethingWentWrong').waitFor();
  for (const delay of [1000, 2000, 4000]) {
    await page.clock.runFor(delay + 50);
    expect(await pending()).toBe('night');
    await fail();
  }
  await page.locator('[data-focus-key=ERROR_BUTTON]').click();
  await expect.poll(pending).toBe('night');
  await page.clock.runFor(500);
  await fail();
  await page.clock.runFor(4000);
  expect(await pending()).toBeUndefined();
});
