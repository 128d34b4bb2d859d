import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../../test/television';
import { waitUntilStable } from '../../../../test/waiting';

withTelevision();

interface Screen {
  rename(id: number, title: string): void;
  /** The service sends rows in this order, the first of them for the first time. */
  renew(): void;
  /** The titles whose cards were drawn since the last call. */
  drawn(): number[];
}

// As text, since the test runner rewrites imports that it sees.
const homeInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { ContentActions } = await import('/src/lib/store/content/actions.ts');
  const { contentReducer } = await import('/src/lib/store/content/reducer.ts');
  const { Home } = await import('/src/screens/Main/Home/Home.tsx');

  let drawn = [];
  // A card reads its cover each time that it is drawn, and nothing else does.
  const series = (id, title = 'Title ' + id) => ({
    id,
    title,
    type: 'VOD_SERIES',
    get smallCoverUrl() {
      drawn.push(id);
      return '';
    },
  });
  const row = (exid, ...ids) => ({
    exid,
    type: 'SERIES',
    name: exid,
    contentList: ids.map((id) => series(id)),
    paging: { lastSeen: exid, moreDataAvailable: false },
  });

  const store = createAppStore();
  store.injectReducer('content', contentReducer);
  store.dispatch(
    ContentActions.fetchContentSuccess({
      section: 'home',
      buckets: [row('first', 1, 2, 3), row('second', 4, 5, 6)],
      paging: { lastSeen: 'second', moreDataAvailable: false },
    }),
  );
  document.body.innerHTML = '<div style="position: fixed; inset: 0"></div>';
  ReactDOM.createRoot(document.body.firstChild).render(React.createElement(Home));
  return {
    renew: () =>
      store.dispatch(
        ContentActions.fetchContentSuccess({
          section: 'home',
          buckets: [row('new', 7, 8, 9), row('second', 6, 4, 5)],
          bucketShortcuts: { items: ['new', 'first', 'second'].map((exid) => ({ exid })) },
        }),
      ),
    rename: (id, title) =>
      store.dispatch(ContentActions.fetchContentByIdSuccess(series(id, title))),
    drawn: () => [...new Set(drawn.splice(0))],
  };
})()`;

test('a title that changes in the store draws its own card and no other', async () => {
  const { page } = await openModules();
  const home = (await page.evaluateHandle(homeInPage)) as JSHandle<Screen>;
  await page.waitForSelector('text=Title 6');
  const drawn = () => home.evaluate(({ drawn }) => drawn());
  await expect.poll(drawn, { interval: 200 }).toEqual([]);

  await home.evaluate(({ rename }) => rename(4, 'Another title'));

  // What is spoken is the title, too.
  await page.getByLabel('Another title').getByText('Another title').waitFor();
  expect(await drawn()).toEqual([4]);
});

test('a row that comes above and another order leave the focus at its card, as high as before', async () => {
  const { page } = await openModules();
  const home = (await page.evaluateHandle(homeInPage)) as JSHandle<Screen>;
  await page.getByLabel('Title 4').focus();
  const card = page.locator('[aria-label="Title 4"]:focus');
  const height = async () => (await card.boundingBox())?.y;
  const before = await waitUntilStable(height);
  await home.evaluate(({ renew }) => renew());
  await page.getByLabel('Title 9').waitFor({ state: 'attached' });
  await expect.poll(height).toBe(before);
});
