import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../test/television';
import type { HtmlTextTrackDisplaySettings } from './displaySettings';

withTelevision();

/** Returns functions that change the caption settings on a page and read the resulting style rules. */
async function openSettings(page: Page) {
  const settings = await runInPage<typeof import('./TextTrackSettings')>(
    page,
    `import('/src/webPlayer/controls/captions/TextTrackSettings.ts')`,
  );
  return {
    restore: () =>
      settings.evaluate(({ TextTrackSettings }) => TextTrackSettings.setInitialDisplaySettings()),
    update: (part: HtmlTextTrackDisplaySettings) =>
      settings.evaluate(
        ({ TextTrackSettings }, part) => TextTrackSettings.updateDisplaySettings(part),
        part,
      ),
    reset: () =>
      settings.evaluate(({ TextTrackSettings }) => TextTrackSettings.resetDisplaySettings()),
    /** Returns two style rules: for the window around the captions, and for the text. */
    rules: () =>
      page.evaluate(() => {
        const style = document.querySelector<HTMLStyleElement>('#tk-text-track-styles');
        return Array.from(style?.sheet?.cssRules ?? [], ({ cssText }) => cssText);
      }),
  };
}

const red = { identifier: 'RED', value: 'rgba(255, 0, 0, 0.5)', opacityLabel: '50%' };
const fontSize = { identifier: '150%', value: '1.5em' };

test('the caption settings are stored until they are reset', async () => {
  const { page, context } = await openModules({ isIsolated: true });
  const settings = await openSettings(page);
  expect(await settings.restore()).toEqual({});
  expect(await settings.rules()).toEqual([]);
  await settings.update({ fontColor: red, windowColor: red });
  const all = { fontColor: red, windowColor: red, fontSize };
  expect(await settings.update({ fontSize })).toEqual(all);

  const later = await context.newPage();
  await later.goto(page.url());
  const restored = await openSettings(later);
  expect(await restored.restore()).toEqual(all);
  expect(await restored.rules()).toEqual([
    '.tk-text-track .tk-text-track__wrapper { font-size: 1.5em; background-color: rgba(255, 0, 0, 0.5); }',
    '.tk-text-track .tk-text-track__text { color: rgba(255, 0, 0, 0.5); }',
  ]);

  expect(await restored.reset()).toEqual({});
  expect(await restored.rules()).toEqual([]);
  expect(await later.evaluate(() => localStorage.length)).toBe(0);
});

test('the caption settings apply even if the storage is full and contains invalid data', async () => {
  const { page } = await openModules();
  const warnings: string[] = [];
  page.on('console', (message) => warnings.push(message.text()));
  await page.evaluate(() => {
    localStorage.setItem('TAVIK_TEXT_TRACK_DISPLAY_SETTINGS', '{"fontColor":');
    Storage.prototype.setItem = () => {
      throw new DOMException('', 'QuotaExceededError');
    };
  });
  const settings = await openSettings(page);
  expect(await settings.restore()).toEqual({});
  expect(await settings.update({ fontColor: red })).toEqual({ fontColor: red });
  expect((await settings.rules())[1]).toContain(red.value);
  expect(warnings).toEqual([
    'The caption settings could not be stored: they are lost when the page is closed',
  ]);
});
