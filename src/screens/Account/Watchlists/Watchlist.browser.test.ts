import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openScene } from '../../../../test/scene';
import { withTelevision } from '../../../../test/television';

withTelevision();

type Page = typeof import('../../../../test/pages/watchlist');

/** An opened watchlist with these titles, as the platform keeps it. */
async function open(...titles: number[]) {
  const set = await openScene();
  const { page, setFocus, press } = set;
  const cardOf = (id: number) => `[data-focus-key^="WATCHLIST_VIDEO_CARD-${id}-"]`;
  let content = titles.map((id) => ({ id, type: 'VOD', title: `Title ${id}` }));
  await page.route('**/user/watchlist/**', (route) => {
    const [, id] = /content\/VOD\/(\d+)$/.exec(route.request().url()) ?? [];
    content = content.filter((title) => String(title.id) !== id);
    return route.fulfill({ json: { watchlistExternalId: 'w', content } });
  });
  const scene = (await page.evaluateHandle(
    `import('/test/pages/watchlist.tsx')`,
  )) as JSHandle<Page>;
  await scene.evaluate(({ openWatchlist }) => openWatchlist());
  await page.locator(cardOf(titles[0] ?? 0)).waitFor();
  await setFocus('WATCHLIST_buttons');
  await press('Enter');
  return {
    ...set,
    async remove(id: number) {
      await page.locator(cardOf(id)).focus();
      await press('Enter');
      await page.locator('[data-focus-key=DIALOG-Remove]:focus').waitFor();
      expect(await page.textContent('dialog')).toContain(`Title ${id}`);
      await press('Enter');
      await page.locator(cardOf(id)).waitFor({ state: 'detached' });
    },
  };
}

test.each([
  ['the next one takes its place', [1, 2, 3, 4, 5], 2, 'WATCHLIST_VIDEO_CARD-3-1'],
  ['the next one comes up from the row below', [1, 2, 3, 4, 5], 3, 'WATCHLIST_VIDEO_CARD-4-2'],
  ['the one before it stays', [1, 2, 3, 4], 4, 'WATCHLIST_VIDEO_CARD-3-2'],
  ['nothing is left but the menu', [1], 1, 'SIDE_NAV_BAR-WATCHLISTS'],
])('when a title is taken out, %s', async (_, titles, removed, focused) => {
  const { remove, focus, page } = await open(...titles);
  await remove(removed);
  await expect.poll(focus).toBe(focused);
  // The viewer may go on taking titles out.
  expect(await page.getByText('Cancel').count()).toBe(titles.length > 1 ? 1 : 0);
});
