import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../test/television';
import { waitUntilStable } from '../../../../test/waiting';

withTelevision();

interface Screen {
  rename(id: number, title: string): void;
  /**
   * Updates the section in the store: adds a row at the top, and changes the order of the titles in the
   * row "second".
   */
  reload(): void;
  /** Returns the ids of the titles whose cards were rendered since the previous call. */
  rendered(): number[];
}

const homeInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { ContentActions } = await import('/src/lib/store/content/actions.ts');
  const { contentReducer } = await import('/src/lib/store/content/reducer.ts');
  const { Home } = await import('/src/screens/Main/Home/Home.tsx');

  let rendered = [];
  // Detect renders of a card: only the card reads this property, each time that it is rendered.
  const series = (id, title = 'Title ' + id) => ({
    id,
    title,
    type: 'VOD_SERIES',
    get smallCoverUrl() {
      rendered.push(id);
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
    reload: () =>
      store.dispatch(
        ContentActions.fetchContentSuccess({
          section: 'home',
          buckets: [row('new', 7, 8, 9), row('second', 6, 4, 5)],
          bucketShortcuts: { items: ['new', 'first', 'second'].map((exid) => ({ exid })) },
        }),
      ),
    rename: (id, title) =>
      store.dispatch(ContentActions.fetchContentByIdSuccess(series(id, title))),
    rendered: () => [...new Set(rendered.splice(0))],
  };
})()`;

test('a title that changes in the store renders only its own card', async () => {
  const { page } = await openModules();
  const home = await runInPage<Screen>(page, homeInPage);
  await page.waitForSelector('text=Title 6');
  const rendered = () => home.evaluate(({ rendered }) => rendered());
  await expect.poll(rendered, { interval: 200 }).toEqual([]);

  await home.evaluate(({ rename }) => rename(4, 'Another title'));

  // The text for screen readers has to contain the new title as well.
  await page.getByLabel('Another title').getByText('Another title').waitFor();
  expect(await rendered()).toEqual([4]);
});

test('the focused card keeps its place when a row is added above and titles change their order', async () => {
  const { page } = await openModules();
  const home = await runInPage<Screen>(page, homeInPage);
  await page.getByLabel('Title 4').focus();
  const card = page.locator('[aria-label="Title 4"]:focus');
  const height = async () => (await card.boundingBox())?.y;
  const before = await waitUntilStable(height);
  await home.evaluate(({ reload }) => reload());
  await page.getByLabel('Title 9').waitFor({ state: 'attached' });
  await expect.poll(height).toBe(before);
});
