import { expect, test } from 'vitest';
import { goOnTo, openPageOf, watch } from '../playing';
import { signIn } from '../signIn';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** The account's area, with the focus in its menu. */
async function openAccount() {
  const set = await turnOn({
    async before(set) {
      await signIn(set);
      await fetch(`${set.demo.address}/control/realm-settings`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ watchlistsEnabled: false }),
      });
    },
  });
  await set.page.waitForSelector('text=New films');
  await goOnTo('SIDE_NAV_BAR', 'ArrowLeft', set);
  await goOnTo('ACCOUNT', 'ArrowDown', set);
  await set.press('Enter');
  await expect.poll(set.focus).toBe('SIDE_NAV_BAR-HISTORY');
  return set;
}

/** The first cards of the list that is shown: how many more are drawn differs. */
const cardsOf = ({ page }: Television) =>
  page.evaluate(() =>
    [...document.querySelectorAll<HTMLElement>('[data-focus-key*=_VIDEO_CARD-]')]
      .filter((card) => card.checkVisibility())
      .map(({ dataset }) => dataset.focusKey?.split('-')[1])
      .slice(0, 6),
  );

test('after a video the viewer is where they were in their history and among their favourites', async () => {
  const set = await openAccount();
  const { press, focus, page } = set;
  await page.waitForSelector('[data-focus-key^=HISTORY_VIDEO_CARD]');
  await press('ArrowRight', 'ArrowDown');
  const watched = await focus();
  const history = await cardsOf(set);
  await watch(set);
  await press('Escape');
  await expect.poll(focus).toBe(watched);
  expect(await cardsOf(set)).toEqual(history);

  // From anywhere in the list, its entry in the menu leads to the beginning: what was just watched.
  await press('ArrowDown', 'ArrowDown', 'ArrowDown');
  await goOnTo('SIDE_NAV_BAR', 'ArrowLeft', set);
  await press('Enter');
  await expect.poll(focus).toBe(watched);

  await press('ArrowLeft', 'ArrowDown', 'Enter');
  await expect.poll(focus).toContain('FAVOURITE_VIDEO_CARD');
  const favourites = await cardsOf(set);
  await press('ArrowRight');
  await openPageOf(set);
  await goOnTo('favourites', 'ArrowRight', set);
  await press('Enter');
  await page.waitForSelector('text=Add to Favorites');
  await press('Escape');
  // The next one has taken the place of the one that is no favourite any more.
  await expect.poll(focus).toBe(`FAVOURITE_VIDEO_CARD-${favourites[2]}-1`);
  expect((await cardsOf(set)).slice(0, 5)).toEqual(favourites.toSpliced(1, 1));
});
