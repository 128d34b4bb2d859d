import type { Response } from 'playwright-core';
import { expect, test } from 'vitest';
import { moveFocusTo, playTitle, turnOnAtRow, waitForPlayback } from '../playing';
import { signIn } from '../signIn';
import { type Television, withTelevision } from '../television';

withTelevision();

async function skipMinute(device: Television) {
  await device.page.evaluate(() => {
    const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
    if (video) video.currentTime += 60;
  });
  await waitForPlayback(device);
}

test('in "Continue watching", a watched title becomes the first one and keeps the focus, until it has ended', async () => {
  const device = await turnOnAtRow('resume', signIn);
  const { page, press, focus } = device;
  const cards = () =>
    page
      .locator('[data-focus-key^=VIDEO_LIST-home-resume]')
      .evaluateAll((cards) => cards.map((card) => card.getAttribute('aria-label')?.split(',')[0]));
  const titles = await cards();
  await press('ArrowRight', 'ArrowRight');
  const [first, second, third, ...others] = titles;
  const id = (await focus())?.split('-').at(-2);

  await playTitle(device);
  await skipMinute(device);
  await press('Escape');
  await expect.poll(cards).toEqual([third, first, second, ...others]);
  expect(await focus()).toBe(`VIDEO_LIST-home-resume-${id}-0`);
  await press('ArrowRight', 'ArrowLeft');
  expect(await focus()).toBe(`VIDEO_LIST-home-resume-${id}-0`);

  await playTitle(device);
  await page.evaluate(() => {
    const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
    if (video) video.currentTime = video.duration - 1;
  });
  // Wait for the page of the film, which is displayed again after the end of the film.
  await page.locator('[data-focus-key$="-play"]:focus').waitFor();
  await press('Escape');
  await expect.poll(cards).toEqual([first, second, ...others]);
  await expect.poll(focus).toMatch(/^VIDEO_LIST-home-resume-.*-0$/);
});

test('a guest gets the row "Continue watching" with the first title, even if the service first sends older responses, and the focus stays on its card', async () => {
  let home: Promise<Response> | undefined;
  const device = await turnOnAtRow('new', ({ page }) => {
    home = page.waitForResponse(/\/content\/home\?/);
  });
  const { page, press, focus, demo } = device;
  const film = page.waitForResponse(/\/vod\/\d+$/);
  const row = page.locator('[data-focus-key^=VIDEO_LIST-home-resume]');
  expect(await row.count()).toBe(0);
  const card = await focus();
  await playTitle(device);
  await skipMinute(device);
  for (const older of [await home, await home, await film]) {
    if (!older) continue;
    const path = new URL(older.url()).pathname;
    const body = await older.json();
    demo.world.faults.add({ method: 'GET', path, status: 200, body, times: 1 });
  }
  await press('Escape');
  await expect.poll(() => row.count()).toBe(1);
  expect(await focus()).toBe(card);
  await moveFocusTo('-home-resume-', 'ArrowUp', device);
});
