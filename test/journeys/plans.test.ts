import { expect, test } from 'vitest';
import { goDownTo, goOnTo, goToRow, watch } from '../playing';
import { answerStore } from '../store';
import { withTelevision } from '../television';

withTelevision();

const LOCKED = '-1102-';

test('a guest presses a locked film, signs in, buys its plan at the second try and watches it', async () => {
  const set = await goToRow('new');
  const { demo, focus, page, press } = set;
  const openFilm = async () => {
    await goOnTo(LOCKED, 'ArrowRight', set);
    await press('Enter');
    await page.locator('[data-focus-key$="-purchase"]:focus').waitFor();
    await press('Enter');
  };
  await openFilm();
  await page.locator('[data-focus-key=PIN_LOGIN_GO_TO_EMAIL_BUTTON]:focus').waitFor();
  await press('Enter');
  await page.locator('[data-focus-key=LOGIN_PAGE_EMAIL]:focus').waitFor();
  for (const text of [demo.signIn.email, demo.signIn.password]) {
    await page.keyboard.type(text);
    await press('Enter');
  }
  await press('Enter');

  await page.locator('[data-focus-key^=Home]:focus').waitFor();
  await goDownTo('new', set);
  await openFilm();
  await page.getByText('Choose a plan to watch this video').waitFor();
  await page.locator('[data-focus-key^=LICENSES_ROW]:focus').waitFor();
  const plan = await focus();
  await press('Enter');
  await answerStore(set, 'cancel');
  await expect.poll(focus).toBe(plan);
  expect(await page.getByRole('alertdialog').count()).toBe(0);

  await press('Enter');
  await answerStore(set, 'buy');
  await page.locator('[data-focus-key^=Home]:focus').waitFor();
  await goDownTo('new', set);
  await goOnTo(LOCKED, 'ArrowRight', set);
  await watch(set);
  expect(demo.world.log.on('/api/v2/googlePlay/receipt')).toHaveLength(1);
});
