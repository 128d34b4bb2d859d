import { expect, test } from 'vitest';
import { videoOf, waitForPlayback } from '../../../test/playing';
import { turnOn, withTelevision } from '../../../test/television';

withTelevision();

test('the player page plays each kind of stream, and can be used with the pointer and with keys', async () => {
  const device = await turnOn({ path: '/player.html' });
  const { page } = device;
  const links = page.getByRole('navigation');
  const chosen = () => page.locator('[aria-current]').allTextContents();
  await waitForPlayback(device);
  expect(await chosen()).toEqual(['Film', 'DASH']);
  await links.waitFor({ state: 'hidden' });
  await device.press('Tab');
  await links.waitFor();
  expect(await device.focus()).not.toBe('PLAYER_TIMELINE');
  await device.press('Shift+Tab');

  // Hold the Space key down. This must pause the video and not start it again.
  for (const _ of ['pressed', 'held']) await page.keyboard.down(' ');
  await page.keyboard.up(' ');
  expect(await videoOf(device)).toMatchObject({ isPaused: true });
  await device.press('ArrowDown', 'Enter');
  await waitForPlayback(device);

  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('menuitem', { name: 'Subtitles/CC' }).click();
  await page.getByRole('menuitemradio', { name: 'German (Germany)' }).click();
  await page.locator('.tk-text-track', { hasText: /\w/ }).waitFor();

  for (const choice of ['Live channel', 'DASH on the second engine', 'Audio only', 'HLS']) {
    await page.mouse.move(choice.length, 100);
    await page.getByRole('link', { name: choice, exact: true }).click();
    await waitForPlayback(device);
    expect(await chosen()).toContain(choice);
  }
});

test('the page has the language and the text direction of the browser', async () => {
  const device = await turnOn({ path: '/player.html?case=live', locale: 'ar-AE' });
  await waitForPlayback(device);
  await device.press('ArrowDown', 'ArrowDown');
  await device.page.getByRole('button', { name: 'مباشر' }).waitFor();
  expect(await device.page.locator('.tk-menu__heading').allTextContents()).toEqual(['الترجمة']);
  expect(await device.page.evaluate(() => document.dir)).toBe('rtl');
});

test('the page displays an error message', async () => {
  const { page } = await turnOn({
    path: '/player.html',
    before: ({ page }) => page.route('**/*.m4s', (route) => route.fulfill({ status: 404 })),
  });
  const problem = page.getByRole('alert');
  await expect
    .poll(() => problem.textContent())
    .toBe('A part of this video could not be loadedOne of its files is not available');
});

test("the gallery displays each control and icon in the tenant's colour, without a player", async () => {
  const { focus, page, press } = await turnOn({
    path: '/player.html?case=gallery',
    realm: { settings: { PRIMARY_COLOR: '#102030' } },
  });
  await page.getByText('PlayPause', { exact: true }).waitFor();
  expect(await focus()).toBe('AdsSkipAdIcon');
  const last = page.locator('.tk-error-modal__close:focus');
  for (let row = 0; row < 60 && !(await last.isVisible()); row++) await press('ArrowDown');
  expect(await last.isVisible()).toBe(true);
  const emptyExamples = page.locator('figure > div:empty');
  expect(await emptyExamples.count()).toBe(0);
  expect(await page.locator('video').count()).toBe(0);
  expect(await page.locator('.gallery').getAttribute('style')).toContain('#102030');
});
