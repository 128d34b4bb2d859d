import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openScene } from '../../../../test/scene';
import { withTelevision } from '../../../../test/television';

withTelevision();

type Page = typeof import('../../../../test/pages/watchlist');

/** An opened watchlist with these titles, as the service keeps it. */
async function open(...titles: number[]) {
  const set = await openScene();
  const { page, setFocus, press } = set;
  const cardOf = (id: number) => `[data-focus-key^="WATCHLIST_VIDEO_CARD-${id}-"]`;
  let content = titles.map((id) => ({ id, type: 'VOD', title: `Title ${id}` }));
  const platform = { status: 200, isTime: Promise.resolve() };
  await page.route('**/user/watchlist/**', async (route) => {
    const [, id] = /content\/VOD\/(\d+)$/.exec(route.request().url()) ?? [];
    if (id) await platform.isTime;
    content = content.filter((title) => String(title.id) !== id);
    const { status } = platform;
    return route.fulfill({ status, json: { watchlistExternalId: 'w', content } });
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
    platform,
    async askToRemove(id: number) {
      await page.locator(cardOf(id)).focus();
      await press('Enter');
      await page.locator('[data-focus-key=DIALOG-Remove]:focus').waitFor();
      expect(await page.textContent('dialog')).toContain(`Title ${id}`);
    },
    isGone: (id: number) => page.locator(cardOf(id)).waitFor({ state: 'detached' }),
  };
}

test.each([
  ['the next one takes its place', [1, 2, 3, 4, 5], 2, 'WATCHLIST_VIDEO_CARD-3-1'],
  ['the next one comes up from the row below', [1, 2, 3, 4, 5], 3, 'WATCHLIST_VIDEO_CARD-4-2'],
  ['the one before it stays', [1, 2, 3, 4], 4, 'WATCHLIST_VIDEO_CARD-3-2'],
  ['the last one leaves the focus on the page', [1], 1, 'sn:focusable'],
])('when a title is taken out, %s', async (_, titles, removed, focused) => {
  const { askToRemove, isGone, press, focus, page } = await open(...titles);
  await askToRemove(removed);
  await press('Enter');
  await isGone(removed);
  await expect.poll(focus).toContain(focused);
  // The viewer may go on taking titles out.
  expect(await page.getByText('Cancel').count()).toBe(titles.length > 1 ? 1 : 0);
});

test('a title can be asked about while another is on its way out', async () => {
  const { askToRemove, isGone, platform, press, focus } = await open(1, 2, 3, 4, 5);
  let letThrough = () => {};
  platform.isTime = new Promise((resolve) => {
    letThrough = resolve;
  });
  await askToRemove(1);
  await press('Enter');
  await askToRemove(4);
  letThrough();
  await isGone(1);
  expect(await focus()).toBe('DIALOG-Remove');
  await press('Escape');
  // It has moved up into the first row meanwhile.
  await expect.poll(focus).toBe('WATCHLIST_VIDEO_CARD-4-2');
});

test('a list that was deleted elsewhere says so', async () => {
  const { askToRemove, platform, press, page } = await open(1, 2);
  platform.status = 404;
  await askToRemove(1);
  await press('Enter');
  await page.getByText("This watchlist doesn't exist").waitFor();
});
