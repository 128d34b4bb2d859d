import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';
import type { SearchField } from '../../platform/nativeSearch';

withTelevision();

const searchInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { searchReducer } = await import('/src/lib/store/search/reducer.ts');
  const { nativeSearch } = await import('/src/platform/nativeSearch.ts');
  const { Search } = await import('/src/screens/Search/Search.tsx');

  const store = createAppStore();
  store.injectReducer('search', searchReducer);
  const device = { query: () => store.getState().search.query };
  nativeSearch.present = (field) => {
    device.field = field;
    return () => delete device.field;
  };
  const root = ReactDOM.createRoot(document.body);
  root.render(React.createElement(Search));
  return Object.assign(device, { leave: () => root.unmount() });
})()`;

interface AppleTv {
  field?: SearchField;
  query(): string;
  leave(): void;
}

test('on Apple TV, the viewer types in the search field of the operating system', async () => {
  const { page } = await openModules({ platform: 'tvos' });
  const device = await runInPage<AppleTv>(page, searchInPage);
  const hasField = () => device.evaluate(({ field }) => Boolean(field));
  await expect.poll(hasField).toBe(true);
  expect(await page.locator('input').count()).toBe(0);

  await device.evaluate(({ field }) => field?.onChangeText('night'));
  // Simulate the device, which reports an empty text each time that its search field appears. The query
  // must stay the same.
  await device.evaluate(({ field }) => field?.onChangeText(''));
  await expect.poll(() => device.evaluate(({ query }) => query())).toBe('night');

  await device.evaluate(({ leave }) => leave());
  await expect.poll(hasField).toBe(false);
});
