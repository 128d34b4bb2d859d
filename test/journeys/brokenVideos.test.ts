import { describe, expect, test } from 'vitest';
import { DAY } from '../../demo/core/clock';
import {
  dialogSelector,
  openTitlePage,
  playTitle,
  turnOnAtRow,
  videoOf,
  waitForPlayback,
} from '../playing';
import { type Television, withTelevision } from '../television';

withTelevision();

test('a video that is gone for good says so at once, and back leads to its card', async () => {
  const set = await turnOnAtRow('new', ({ demo }) =>
    demo.world.faults.add({ path: '/api/playback/*', status: 404, body: {} }),
  );
  const card = await set.focus();
  await openTitlePage(set);
  await set.press('Enter');
  await set.page.getByText('Sorry, something went wrong').waitFor({ timeout: 5000 });
  await set.press('Escape');
  await expect.poll(set.focus).toBe(card);
});

test('a film starts again after its end, though the addresses of its streams have expired', async () => {
  const set = await turnOnAtRow('new');
  await playTitle(set);
  await set.page.evaluate(() => {
    const video = document.querySelector('video');
    if (video) video.currentTime = video.duration - 1;
  });
  await expect.poll(set.focus).toMatch(/-vod-play$/);
  set.demo.world.clock.forward(2 * DAY);
  await set.press('Enter');
  await waitForPlayback(set);
});

test('a film goes on after a pause during which the addresses of its streams have expired', async () => {
  const set = await turnOnAtRow('new');
  await playTitle(set);
  await set.press('MediaPlayPause');
  set.demo.world.clock.forward(2 * DAY);
  await set.press(...Array(10).fill('ArrowRight'));
  const getPosition = async () => (await videoOf(set))?.position ?? 0;
  await expect.poll(getPosition).toBeGreaterThan(60);
  const position = await getPosition();
  await set.press('MediaPlayPause');
  await set.page.locator(dialogSelector).getByText('Reload').waitFor();
  await set.press('Enter');
  expect(await waitForPlayback(set)).toBeGreaterThan(position);
});

test('a film that fails while its server is in trouble can be loaded again', async () => {
  const set = await turnOnAtRow('new', ({ demo }) =>
    demo.world.faults.add({ path: '/media/*', status: 503 }),
  );
  await openTitlePage(set);
  await set.press('Enter');
  await set.page.getByText(/^try again$/i).waitFor();
  set.demo.world.faults.clear();
  set.demo.world.faults.add({ path: '/media/*', status: 404 });
  await set.page.locator(dialogSelector).getByText('Reload').waitFor();
  set.demo.world.faults.clear();
  await set.press('Enter');
  await waitForPlayback(set);
});

describe.each(['androidtv', 'webos'] as const)('on %s', (platform) => {
  const goTo = (row: string, before?: (set: Television) => unknown) =>
    turnOnAtRow(row, before, platform);

  test('a broken source makes room for the next one; when none works, one message leads back', async () => {
    const set = await goTo('new', ({ demo }) =>
      demo.world.faults.add({ path: '/media/hls/*', status: 404 }),
    );
    const card = await set.focus();
    await playTitle(set);
    await set.press('Escape');

    set.demo.world.faults.add({ path: '/media/*', status: 404 });
    await openTitlePage(set);
    await set.press('Enter');
    const message = set.page.locator(dialogSelector);
    await message.getByText('There was an error accessing this video').waitFor();
    await set.press('Enter');
    await expect.poll(set.focus).toBe(card);
    expect(await message.count()).toBe(0);
  });

  test('a film whose server hangs keeps its picture, says so, and goes on by itself', async () => {
    const set = await goTo('new');
    await playTitle(set);
    set.demo.world.faults.add({ path: '/media/*', delay: 600_000 });
    const video = set.page.locator('.player-picture video');
    const end = await video.evaluate((video: HTMLVideoElement) => {
      const end = video.buffered.end(0);
      video.currentTime = end - 1;
      return end;
    });
    await set.page.getByText('Trying to load the video').waitFor();
    const hasPicture = video.evaluate(({ readyState }: HTMLVideoElement) => readyState > 1);
    expect(await hasPicture).toBe(true);
    set.demo.world.faults.clear();
    expect(await waitForPlayback(set)).toBeGreaterThan(end - 2);
    expect(await set.page.locator(dialogSelector).count()).toBe(0);
  });

  test('a video whose server is in trouble can be tried again, and begins by itself', async () => {
    const set = await goTo('new', ({ demo }) =>
      demo.world.faults.add({ path: '/media/*', status: 503 }),
    );
    await openTitlePage(set);
    await set.press('Enter');
    const button = set.page.getByText(/^try again$/i);
    await button.waitFor();
    await expect.poll(() => set.page.locator(':focus').textContent()).toMatch(/^try again$/i);
    await set.press('Enter');
    await button.waitFor({ state: 'hidden' });
    await button.waitFor();
    set.demo.world.faults.clear();
    await waitForPlayback(set);
    expect(await button.count()).toBe(0);
  });

  test.each([
    ['before its first picture', false],
    // The first heartbeat is lost, and the next one is due five seconds later.
    ['while it plays', true],
  ])('a video that is refused %s stands still until it is left', async (_, hasBegun) => {
    const set = await goTo('new', ({ demo }) => {
      if (hasBegun) demo.world.faults.add({ path: '/beacon', status: 503, times: 1 });
      demo.world.faults.add({ path: '/beacon', status: 409, body: { status: 409 } });
    });
    const card = await set.focus();
    await openTitlePage(set);
    await set.press('Enter');
    if (hasBegun) await waitForPlayback(set);
    await set.page.locator(dialogSelector).waitFor();
    const isReady = () => set.page.evaluate('document.querySelector("video")?.readyState > 1');
    await expect.poll(isReady).toBe(true);
    const button = await set.focus();
    expect(button).toMatch(/^(DIALOG|ALERT)/);
    await set.press('MediaPlayPause', 'ArrowUp');
    expect([await set.focus(), await videoOf(set)]).toMatchObject([button, { isPaused: true }]);
    await set.press('Escape');
    await expect.poll(set.focus).toBe(card);
  });

  test('the only source of a video can be asked for again', async () => {
    const set = await goTo('new', async ({ page, demo }) => {
      await page.route('**/api/playback/vod/**', async (route) => {
        const response = await route.fetch();
        const { hls, dash, ...others } = await response.json();
        await route.fulfill({ response, json: { ...others, hls: hls.slice(0, 1) } });
      });
      demo.world.faults.add({ path: '/media/hls/*', status: 404 });
    });
    await openTitlePage(set);
    await set.press('Enter');
    const reload = set.page.locator(dialogSelector).getByText('Reload');
    await reload.waitFor();
    set.demo.world.faults.clear();
    await set.press('Enter');
    await waitForPlayback(set);
  });
});
