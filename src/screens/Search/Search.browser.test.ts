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
    fail: (query) => store.dispatch(SearchActions.fetchSearchFailure(query)),
    pending: () => {
      const { isFetching, query } = store.getState().search;
      return isFetching ? query : undefined;
    },
  };
})()`;

interface SearchScreen {
  begin(query: string): void;
  fail(query: string): void;
  /** Returns the text of the search that is pending. */
  pending(): string | undefined;
}

test('the retry of a failed search does not replace a search that has begun meanwhile', async () => {
  const { page } = await openModules({ isIsolated: true });
  const search = await runInPage<SearchScreen>(page, searchInPage);
  await page.getByRole('textbox').waitFor();
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 1000);
  const pending = () => search.evaluate(({ pending }) => pending());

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
