import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../test/television';
import type { SearchField } from '../../platform/nativeSearch';

withTelevision();

// As text, since the test runner rewrites imports that it sees.
const searchInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { searchReducer } = await import('/src/lib/store/search/reducer.ts');
  const { nativeSearch } = await import('/src/platform/nativeSearch.ts');
  const { Search } = await import('/src/screens/Search/Search.tsx');

  const store = createAppStore();
  store.injectReducer('search', searchReducer);
  const set = { query: () => store.getState().search.query };
  nativeSearch.present = (field) => {
    set.field = field;
    return () => delete set.field;
  };
  const root = ReactDOM.createRoot(document.body);
  root.render(React.createElement(Search));
  return Object.assign(set, { leave: () => root.unmount() });
})()`;

interface AppleSet {
  field?: SearchField;
  query(): string;
  leave(): void;
}

test('on Apple sets the viewer types in the field of the set', async () => {
  const { page } = await openModules({ platform: 'tvos' });
  const set = (await page.evaluateHandle(searchInPage)) as JSHandle<AppleSet>;
  const isThere = () => set.evaluate(({ field }) => Boolean(field));
  await expect.poll(isThere).toBe(true);
  expect(await page.locator('input').count()).toBe(0);

  await set.evaluate(({ field }) => field?.onChangeText('night'));
  // The set tells of an empty text when its field appears anew.
  await set.evaluate(({ field }) => field?.onChangeText(''));
  await expect.poll(() => set.evaluate(({ query }) => query())).toBe('night');

  await set.evaluate(({ leave }) => leave());
  await expect.poll(isThere).toBe(false);
});
