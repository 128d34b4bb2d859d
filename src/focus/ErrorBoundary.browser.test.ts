/*
 * Opens a page with a failing screen and checks the error text, the focused button and the reload.
 */
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

test('a screen that fails to render is replaced by a button that reloads the client', async () => {
  const { page, press, focus } = await openModules();
  await page.goto(new URL('/test/pages/brokenScreen.html', page.url()).href);
  await page.getByText('Sorry, something went wrong!').waitFor();
  await page.getByText('AT BROKEN').waitFor();
  expect(await focus()).toBe('ERROR_BUTTON');

  // Start waiting before the press, or the load event could be missed.
  const restart = page.waitForEvent('load');
  await press('Enter');
  await restart;
});
