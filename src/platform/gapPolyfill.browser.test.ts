import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/**
 * Returns the positions of the options in the language menu, relative to the first one. The options
 * take up two lines.
 */
async function measureLanguageOptions({ isOlder }: { isOlder: boolean }) {
  const { page, focus } = await openModules();
  await page.setViewportSize({ width: 900, height: 600 });
  await page.setContent('<div id="root"></div>');
  if (isOlder) {
    await page.addStyleTag({ content: '* { gap: 0 !important }' });
    await page.evaluate(() => Reflect.deleteProperty(globalThis, 'WeakRef'));
    await page.evaluate(`import('/src/platform/gapPolyfill.ts')`);
  }
  await page.evaluate(`import('/test/pages/overlays.tsx')`);
  await expect.poll(focus).toBe('ONE');
  await page.evaluate(`import('/test/pages/overlays.tsx').then(({ overlays }) =>
    overlays.openOverlay('overlay/languageToggle'))`);
  await expect.poll(focus).toBe('LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON-en');
  return page.$$eval('[data-focus-key^=LANGUAGE_TOGGLE_OVERLAY]', ([...options]) => {
    const positions = options.map((option) => option.getBoundingClientRect());
    const { x = 0, y = 0 } = positions[0] ?? {};
    return positions.map((position) => [Math.round(position.x - x), Math.round(position.y - y)]);
  });
}

test('with the polyfill, wrapped views are as far apart as with the browser itself', async () => {
  const positions = await measureLanguageOptions({ isOlder: false });
  expect(new Set(positions.map(([, y]) => y)).size).toBe(2);
  expect(await measureLanguageOptions({ isOlder: true })).toEqual(positions);
});
