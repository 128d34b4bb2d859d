import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/** Where the languages to choose from stand, seen from the first one; there are two lines of them. */
async function placesOfLanguages({ isOlder }: { isOlder: boolean }) {
  const { page, focus } = await openModules();
  await page.setViewportSize({ width: 900, height: 600 });
  await page.setContent('<div id="root"></div>');
  if (isOlder) {
    await page.addStyleTag({ content: '* { gap: 0 !important }' });
    await page.evaluate(() => Reflect.deleteProperty(globalThis, 'WeakRef'));
    await page.evaluate(`import('/src/platform/olderGaps.ts')`);
  }
  await page.evaluate(`import('/test/pages/overlays.tsx')`);
  await expect.poll(focus).toBe('ONE');
  await page.evaluate(`import('/test/pages/overlays.tsx').then(({ overlays }) =>
    overlays.openOverlay('overlay/languageToggle'))`);
  await expect.poll(focus).toBe('LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON-en');
  return page.$$eval('[data-focus-key^=LANGUAGE_TOGGLE_OVERLAY]', ([...options]) => {
    const places = options.map((option) => option.getBoundingClientRect());
    const { x = 0, y = 0 } = places[0] ?? {};
    return places.map((place) => [Math.round(place.x - x), Math.round(place.y - y)]);
  });
}

test('what stands in several lines is as far apart as where the browser knows gaps', async () => {
  const places = await placesOfLanguages({ isOlder: false });
  expect(new Set(places.map(([, y]) => y)).size).toBe(2);
  expect(await placesOfLanguages({ isOlder: true })).toEqual(places);
});
