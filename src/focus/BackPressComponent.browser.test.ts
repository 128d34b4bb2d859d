/*
 * Renders a screen in a browser page and checks who receives the back key as the focus, the
 * callback and an open overlay change. `takeRecords` also empties the list of records, so each
 * expectation covers only what has happened since the previous one.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

type Screen = typeof import('../../test/pages/backKey').screen;

test('a screen handles the back key while it is current, and an overlay above it comes first', async () => {
  const { page, press } = await openModules();
  await page.goto(new URL('/test/pages/backKey.html', page.url()).href);
  const screen = await runInPage<Screen>(
    page,
    `import('/test/pages/backKey.tsx').then(({ screen }) => screen)`,
  );
  const render = (name: string) => screen.evaluate((screen, name) => screen.render(name), name);
  const setFocused = (isFocused: boolean) =>
    screen.evaluate((screen, isFocused) => screen.setFocused(isFocused), isFocused);
  const takeRecords = () => screen.evaluate((screen) => screen.takeRecords());

  await expect.poll(takeRecords).toEqual(['first gets the focus']);
  await render('second');
  await press('Escape');
  expect(await takeRecords()).toEqual(['second']);

  await setFocused(false);
  await press('Escape');
  expect(await takeRecords()).toEqual(['second loses the focus', 'root']);

  await setFocused(true);
  await render('third ignores the key');
  await press('Escape');
  expect(await takeRecords()).toEqual(['second gets the focus', 'third ignores the key', 'root']);

  await screen.evaluate((screen) => screen.openOverlay());
  // Changing the callback while the overlay is open must not add a new listener. That one would be
  // called before the overlay's, and the record would be "fourth".
  await render('fourth');
  await press('Escape');
  expect(await takeRecords()).toEqual(['overlay']);
});
