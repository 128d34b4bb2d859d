import type { JSHandle, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../../test/television';
import type { HtmlTextTrackDisplaySettings } from './displaySettings';

withTelevision();

/** What a page knows of the look of captions, and what it makes of it. */
async function settingsOn(page: Page) {
  const file = '/src/webPlayer/controls/captions/TextTrackSettings.ts';
  const module = await page.evaluateHandle(`import('${file}')`);
  const settings = module as JSHandle<typeof import('./TextTrackSettings')>;
  return {
    begin: () =>
      settings.evaluate(({ TextTrackSettings }) => TextTrackSettings.setInitialDisplaySettings()),
    update: (part: HtmlTextTrackDisplaySettings) =>
      settings.evaluate(
        ({ TextTrackSettings }, part) => TextTrackSettings.updateDisplaySettings(part),
        part,
      ),
    reset: () =>
      settings.evaluate(({ TextTrackSettings }) => TextTrackSettings.resetDisplaySettings()),
    /** One for the window, and one for the text in it. */
    rules: () =>
      page.evaluate(() => {
        const style = document.querySelector<HTMLStyleElement>('#tk-text-track-styles');
        return Array.from(style?.sheet?.cssRules ?? [], ({ cssText }) => cssText);
      }),
  };
}

const red = { identifier: 'RED', value: 'rgba(255, 0, 0, 0.5)', opacityLabel: '50%' };
const fontSize = { identifier: '150%', value: '1.5em' };

test('the look of captions outlasts the page until it is taken back', async () => {
  const { page, context } = await openModules({ isItsOwn: true });
  const settings = await settingsOn(page);
  expect(await settings.begin()).toEqual({});
  expect(await settings.rules()).toEqual([]);
  await settings.update({ fontColor: red, windowColor: red });
  const look = { fontColor: red, windowColor: red, fontSize };
  expect(await settings.update({ fontSize })).toEqual(look);

  const later = await context.newPage();
  await later.goto(page.url());
  const kept = await settingsOn(later);
  expect(await kept.begin()).toEqual(look);
  expect(await kept.rules()).toEqual([
    '.tk-text-track .tk-text-track__wrapper { font-size: 1.5em; background-color: rgba(255, 0, 0, 0.5); }',
    '.tk-text-track .tk-text-track__text { color: rgba(255, 0, 0, 0.5); }',
  ]);

  expect(await kept.reset()).toEqual({});
  expect(await kept.rules()).toEqual([]);
  expect(await later.evaluate(() => localStorage.length)).toBe(0);
});

test('a set that keeps nothing, or something else, shows the look that is chosen', async () => {
  const { page } = await openModules();
  const warnings: string[] = [];
  page.on('console', (message) => warnings.push(message.text()));
  await page.evaluate(() => {
    localStorage.setItem('TAVIK_TEXT_TRACK_DISPLAY_SETTINGS', '{"fontColor":');
    Storage.prototype.setItem = () => {
      throw new DOMException('', 'QuotaExceededError');
    };
  });
  const settings = await settingsOn(page);
  expect(await settings.begin()).toEqual({});
  expect(await settings.update({ fontColor: red })).toEqual({ fontColor: red });
  expect((await settings.rules())[1]).toContain(red.value);
  expect(warnings).toEqual(['The look of captions will be forgotten with this page']);
});
