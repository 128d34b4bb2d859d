/*
 * Tests in a real page how the focus, the dialog and the messages behave when titles are removed
 * from a watchlist. `open` replaces the watchlist service with a small fake that keeps its content
 * in memory. The tests steer the fake through the shared `service` object, then press keys and
 * read the focused key.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { withTelevision } from '../../../../test/television';
import { openTestPage } from '../../../../test/testPage';

withTelevision();

/**
 * Only a type. The module itself is imported inside the browser, by the string passed to
 * `runInPage`.
 */
type Page = typeof import('../../../../test/pages/watchlist');

/** Opens a watchlist that contains titles with these ids, and starts to edit it. */
async function open(...titles: number[]) {
  const device = await openTestPage();
  const { page, setFocus, press } = device;
  // The dash after the id keeps title 1 from matching title 10. The rest of the key is left open
  // because it changes when titles move up.
  const getSelector = (id: number) => `[data-focus-key^="WATCHLIST_VIDEO_CARD-${id}-"]`;
  let content = titles.map((id) => ({ id, type: 'VOD', title: `Title ${id}` }));
  // The route handler reads this object at each request, so a test can change the status or the
  // delay after the list has loaded.
  const service = { status: 200, delay: Promise.resolve() };
  await page.route('**/user/watchlist/**', async (route) => {
    // Only the address of a single title yields an id. For other requests `id` is undefined, so
    // there is no delay and the filter keeps all titles.
    const [, id] = /content\/VOD\/(\d+)$/.exec(route.request().url()) ?? [];
    if (id) await service.delay;
    content = content.filter((title) => String(title.id) !== id);
    const { status } = service;
    return route.fulfill({ status, json: { watchlistExternalId: 'w', content } });
  });
  const testPage = await runInPage<Page>(page, `import('/test/pages/watchlist.tsx')`);
  await testPage.evaluate(({ openWatchlist }) => openWatchlist());
  await page.locator(getSelector(titles[0] ?? 0)).waitFor();
  await setFocus('WATCHLIST_buttons');
  await press('Enter');
  return {
    ...device,
    service,
    // Stops at the open dialog, with the focus on its Remove button. The next Enter confirms the
    // removal.
    async pressTitle(id: number) {
      await page.locator(getSelector(id)).focus();
      await press('Enter');
      await page.locator('[data-focus-key=DIALOG-Remove]:focus').waitFor();
      expect(await page.textContent('dialog')).toContain(`Title ${id}`);
    },
    waitForRemoval: (id: number) => page.locator(getSelector(id)).waitFor({ state: 'detached' }),
  };
}

// The last number of an expected key is the title's new position, counted from 0. Removing 2 from
// 1 to 5 leaves 1, 3, 4, 5, so title 3 is at position 1.
test.each([
  ['the next title', [1, 2, 3, 4, 5], 2, 'WATCHLIST_VIDEO_CARD-3-1'],
  [
    'the next title, which moves up from the row below',
    [1, 2, 3, 4, 5],
    3,
    'WATCHLIST_VIDEO_CARD-4-2',
  ],
  ['the previous title if it was the last one', [1, 2, 3, 4], 4, 'WATCHLIST_VIDEO_CARD-3-2'],
  ['the message about the empty list', [1], 1, 'sn:focusable'],
])('when a title is removed, the focus moves to %s', async (_, titles, removed, focused) => {
  const { pressTitle, waitForRemoval, press, focus, page } = await open(...titles);
  await pressTitle(removed);
  await press('Enter');
  await waitForRemoval(removed);
  await expect.poll(focus).toContain(focused);
  // Editing continues until the last title is removed. In the meantime, the button says "Cancel".
  expect(await page.getByText('Cancel').count()).toBe(titles.length > 1 ? 1 : 0);
});

test('the dialog for a title stays open while another title is removed', async () => {
  const { pressTitle, waitForRemoval, service, press, focus } = await open(1, 2, 3, 4, 5);
  let endDelay = () => {};
  // The promise runs its function at once, so `endDelay` can already end the delay when the
  // removal is requested.
  service.delay = new Promise((resolve) => {
    endDelay = resolve;
  });
  await pressTitle(1);
  await press('Enter');
  await pressTitle(4);
  endDelay();
  await waitForRemoval(1);
  // Checked once, without polling: the focus must still be in the dialog after title 1 has gone.
  expect(await focus()).toBe('DIALOG-Remove');
  await press('Escape');
  // The focus returns to title 4, which has moved to the first row because title 1 was removed.
  await expect.poll(focus).toBe('WATCHLIST_VIDEO_CARD-4-2');
});

test('a message is displayed if the watchlist was deleted elsewhere', async () => {
  const { pressTitle, service, press, page } = await open(1, 2);
  // Set after `open`, so the list itself loads normally and only the later requests fail.
  service.status = 404;
  await pressTitle(1);
  await press('Enter');
  await page.getByText("This watchlist doesn't exist").waitFor();
});
