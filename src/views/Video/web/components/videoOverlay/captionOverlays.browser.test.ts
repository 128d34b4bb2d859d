import { expect, test } from 'vitest';
import { runInPage } from '../../../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../../../test/television';

withTelevision();

type TestPage = typeof import('../../../../../../test/pages/captionOverlays');
type Languages = Parameters<TestPage['openLanguages']>[0];

const both: Languages = {
  audio: [
    ['en', 'English'],
    ['de', 'Deutsch'],
  ],
  subtitles: [
    ['', 'Off'],
    ['en-US', 'English'],
    ['xx', ''],
  ],
};

/** Opens the menu for audio and subtitles with these tracks in a test page. */
async function open(languages: Languages, screen?: { width: number; height: number }) {
  const { page, press, focus } = await openModules({ platform: 'webos' });
  if (screen) await page.setViewportSize(screen);
  await page.goto(new URL('/test/pages/overlays.html', page.url()).href);
  await expect.poll(focus).toBe('ONE');
  const testPage = await runInPage<TestPage>(page, `import('/test/pages/captionOverlays.tsx')`);
  await testPage.evaluate((testPage, languages) => testPage.openLanguages(languages), languages);
  return {
    page,
    press,
    focus,
    /**
     * Returns the calls to the player and to the account service since `takeRecords` was last called.
     */
    takeRecords: () => testPage.evaluate(({ records }) => records.splice(0)),
    getCaptionStyles: () => testPage.evaluate(({ getCaptionStyles }) => getCaptionStyles()),
    example: () => page.getByText('Closed Caption Preview'),
  };
}

const SETTINGS = 'PLAYER_CONTROL_OVERLAY_CAPTION_OPTIONS';

test('only select changes a language, and the arrow keys reach all columns', async () => {
  const { page, press, focus, takeRecords } = await open(both);
  await expect.poll(focus).toBe('OVERLAY_LANGUAGES-audio-0');
  await press('ArrowDown', 'Enter', 'ArrowLeft');
  expect(await focus()).toBe('OVERLAY_LANGUAGES-subtitle-Off');
  // Press down more often than there are rows: the focus must not move to another column.
  await press('ArrowDown', 'ArrowDown', 'ArrowDown');
  expect(await focus()).toBe('OVERLAY_LANGUAGES-subtitle-English');
  expect(await takeRecords()).toEqual([['audio', { id: 1, lang: 'de', label: 'Deutsch' }]]);
  await press('Enter');
  const calls = await takeRecords();
  expect(calls.slice(0, 9).every(([name]) => name === 'style')).toBe(true);
  expect(calls.slice(9)).toEqual([
    ['subtitles', { lang: 'en-US', label: 'English' }],
    ['account', { subTitleLanguage: 'en-US' }],
  ]);
  await press('ArrowRight');
  expect(await focus()).toBe('OVERLAY_LANGUAGES-audio-1');
  await press('ArrowRight', 'ArrowRight');
  expect(await focus()).toBe(SETTINGS);
  await press('Escape');
  await expect.poll(focus).toBe('PLAYER_CONTROL_LANGUAGE');
  expect(await page.locator('[role=dialog]').count()).toBe(0);
  // Expect no calls: closing the menu must not resume the video, which the viewer may have paused.
  expect(await takeRecords()).toEqual([]);
});

test('without audio tracks, the subtitles have the focus, and a long list scrolls with it', async () => {
  const labels = Array.from({ length: 14 }, (_, index) => `Language ${index}`);
  const { page, press, focus } = await open({ subtitles: labels.map((label) => [label, label]) });
  await expect.poll(focus).toBe('OVERLAY_LANGUAGES-subtitle-Language 0');
  const last = page.getByText('Language 13');
  const isSeen = () =>
    last.evaluate((text) => {
      const { left, top } = text.getBoundingClientRect();
      return text.contains(document.elementFromPoint(left + 5, top + 5));
    });
  expect(await isSeen()).toBe(false);
  const goDown = () => press('ArrowDown').then(focus);
  await expect.poll(goDown, { interval: 20 }).toBe('OVERLAY_LANGUAGES-subtitle-Language 13');
  await expect.poll(isSeen).toBe(true);
});

test('a new caption style is applied and saved immediately, and the back key closes one menu at a time', async () => {
  const { press, focus, takeRecords, example, getCaptionStyles } = await open(both);
  // Expect captions without a saved style to look the same before and after the default style is
  // applied.
  const { before, after } = await getCaptionStyles();
  expect(after).toEqual(before);
  const colour = () => example().evaluate((text) => getComputedStyle(text).color);
  await expect.poll(focus).toBe('OVERLAY_LANGUAGES-audio-0');
  await press('ArrowRight', 'Enter');
  await expect.poll(focus).toBe('OVERLAY_CAPTION_OPTIONS-fontStyle-0');
  // Opening the settings must apply the nine parts of the caption style to the video, and pause the
  // video.
  expect((await takeRecords()).map(([name]) => name)).toEqual([...Array(9).fill('style'), 'pause']);

  await press('ArrowDown', 'ArrowRight', 'ArrowDown', 'ArrowDown', 'Enter');
  expect(await colour()).toBe('rgb(255, 0, 0)');
  await press('ArrowLeft', 'ArrowDown', 'ArrowRight', 'ArrowUp', 'ArrowUp', 'Enter');
  expect(await colour()).toBe('rgba(255, 0, 0, 0.25)');
  expect(await takeRecords()).toMatchObject([
    ['style', { fontColor: { value: 'rgba(255,0,0,1)' } }],
    ['style', { fontColor: { value: 'rgba(255,0,0,0.25)' } }],
  ]);

  await press('Escape');
  await expect.poll(focus).toBe('OVERLAY_LANGUAGES-audio-0');
  await press('ArrowRight', 'Enter');
  await expect.poll(focus).toBe('OVERLAY_CAPTION_OPTIONS-fontStyle-0');
  expect(await colour()).toBe('rgba(255, 0, 0, 0.25)');
  await press('ArrowDown', 'ArrowDown', 'ArrowRight', ...Array(4).fill('ArrowDown'), 'Enter');
  await expect.poll(colour).toBe('rgb(255, 255, 255)');
  await press('Escape');
  await expect.poll(focus).toBe('OVERLAY_LANGUAGES-audio-0');
  await press('Escape');
  await expect.poll(focus).toBe('PLAYER_CONTROL_LANGUAGE');
  const calls = (await takeRecords()).map(([name]) => name).filter((name) => name !== 'style');
  expect(calls).toEqual(['play', 'pause', 'play']);
});

test('all caption settings fit on a small screen', async () => {
  const { page, press, focus } = await open(both, { width: 960, height: 540 });
  await expect.poll(focus).toBe('OVERLAY_LANGUAGES-audio-0');
  await press('ArrowRight', 'Enter');
  const { y = 0, height = 0 } = (await page.getByTestId('reset-settings').boundingBox()) ?? {};
  expect(y).toBeGreaterThan(0);
  expect(y + height).toBeLessThan(540);
});

test.each<[string, Languages]>([
  ['without subtitles', { audio: both.audio }],
  ['whose player renders captions itself', { ...both, hasStyles: false }],
])('a video %s offers no caption settings', async (_, languages) => {
  const { page, focus } = await open(languages);
  await expect.poll(focus).toBe('OVERLAY_LANGUAGES-audio-0');
  expect(await page.locator(`[data-focus-key=${SETTINGS}]`).count()).toBe(0);
});
