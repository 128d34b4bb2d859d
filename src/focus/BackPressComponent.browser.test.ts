import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

type Screen = typeof import('../../test/pages/backKey').screen;

test('a screen handles the Back key while it is current, and an overlay above it comes first', async () => {
  const { page, press } = await openModules();
  await page.goto(new URL('/test/pages/backKey.html', page.url()).href);
  const screen = (await page.evaluateHandle(
    `import('/test/pages/backKey.tsx').then(({ screen }) => screen)`,
  )) as JSHandle<Screen>;
  const draw = (name: string) => screen.evaluate((screen, name) => screen.draw(name), name);
  const setFocused = (isFocused: boolean) =>
    screen.evaluate((screen, isFocused) => screen.setFocused(isFocused), isFocused);
  const told = () => screen.evaluate((screen) => screen.told());

  await expect.poll(told).toEqual(['first comes']);
  await draw('second');
  await press('Escape');
  expect(await told()).toEqual(['second']);

  await setFocused(false);
  await press('Escape');
  expect(await told()).toEqual(['second goes', 'root']);

  await setFocused(true);
  await draw('third lets it pass');
  await press('Escape');
  expect(await told()).toEqual(['second comes', 'third lets it pass', 'root']);

  await screen.evaluate((screen) => screen.openOverlay());
  await draw('fourth');
  await press('Escape');
  expect(await told()).toEqual(['overlay']);
});
