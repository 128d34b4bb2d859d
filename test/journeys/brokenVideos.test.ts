import { describe, expect, test } from 'vitest';
import { channels } from '../../demo/catalogue/titles';
import { DAY } from '../../demo/core/clock';
import {
  dialogSelector,
  moveFocusTo,
  openTitlePage,
  playTitle,
  turnOnAtRow,
  videoOf,
  waitForPlayback,
} from '../playing';
import { type Television, withTelevision } from '../television';

withTelevision();

test('a missing video displays an error at once, and the back key returns to its card', async () => {
  const device = await turnOnAtRow('new', ({ demo }) =>
    demo.world.faults.add({ path: '/api/playback/*', status: 404, body: {} }),
  );
  const card = await device.focus();
  await openTitlePage(device);
  await device.press('Enter');
  await device.page.getByText('Sorry, something went wrong').waitFor({ timeout: 5000 });
  await device.press('Escape');
  await expect.poll(device.focus).toBe(card);
});

test('a film can be replayed after its end, even if the URLs of its streams have expired', async () => {
  const device = await turnOnAtRow('new');
  await playTitle(device);
  await device.page.evaluate(() => {
    const video = document.querySelector('video');
    if (video) video.currentTime = video.duration - 1;
  });
  await expect.poll(device.focus).toMatch(/-vod-play$/);
  device.demo.world.clock.forward(2 * DAY);
  await device.press('Enter');
  await waitForPlayback(device);
});

test('a paused film can be continued after the URLs of its streams have expired', async () => {
  const device = await turnOnAtRow('new');
  await playTitle(device);
  await device.press('MediaPlayPause');
  device.demo.world.clock.forward(2 * DAY);
  await device.press(...Array(10).fill('ArrowRight'));
  const getPosition = async () => (await videoOf(device))?.position ?? 0;
  await expect.poll(getPosition).toBeGreaterThan(60);
  const position = await getPosition();
  await device.press('MediaPlayPause');
  await device.page.locator(dialogSelector).getByText('Reload').waitFor();
  await device.press('Enter');
  expect(await waitForPlayback(device)).toBeGreaterThan(position);
});

test('a film can be reloaded after errors of its media server', async () => {
  const device = await turnOnAtRow('new', ({ demo }) =>
    demo.world.faults.add({ path: '/media/*', status: 503 }),
  );
  await openTitlePage(device);
  await device.press('Enter');
  await device.page.getByText(/^try again$/i).waitFor();
  device.demo.world.faults.clear();
  device.demo.world.faults.add({ path: '/media/*', status: 404 });
  await device.page.locator(dialogSelector).getByText('Reload').waitFor();
  device.demo.world.faults.clear();
  await device.press('Enter');
  await waitForPlayback(device);
});

test.each([
  ['DASH', 'dash', ['hls', 'hls-spare']],
  ['the second HLS stream', 'hls-spare', ['hls']],
])(
  'on webos, a live channel whose only working source is %s continues after its server has failed',
  async (_, working, broken) => {
    const breakOthers = ({ demo }: Television) => {
      for (const source of broken)
        demo.world.faults.add({ path: `/media/${source}/*`, status: 404 });
    };
    const prepare = async (device: Television) => {
      breakOthers(device);
      if (working === 'dash') return;
      await device.page.route('**/api/playback/**', async (route) => {
        const response = await route.fetch();
        const { dash, ...others } = await response.json();
        await route.fulfill({ response, json: others });
      });
    };
    const device = await turnOnAtRow('live', prepare, 'webos');
    await moveFocusTo(`-${channels[0]?.eventId}-`, 'ArrowRight', device);
    await device.press('Enter');
    await waitForPlayback(device);
    device.demo.world.faults.add({ path: `/media/${working}/*`, status: 503 });
    await device.page.getByText('Trying to load the video').waitFor();
    // Wait until the streaming engine no longer repeats its requests. Then the player loads the video again.
    await device.page.waitForTimeout(12_000);
    device.demo.world.faults.clear();
    breakOthers(device);
    await waitForPlayback(device);
    expect(await device.page.locator(dialogSelector).count()).toBe(0);
  },
);

describe.each(['androidtv', 'webos'] as const)('on %s', (platform) => {
  const goTo = (row: string, before?: (device: Television) => unknown) =>
    turnOnAtRow(row, before, platform);

  test('if a source fails, the next one plays; if all fail, one message leads back to the card', async () => {
    const device = await goTo('new', ({ demo }) =>
      demo.world.faults.add({ path: '/media/hls/*', status: 404 }),
    );
    const card = await device.focus();
    await playTitle(device);
    await device.press('Escape');

    device.demo.world.faults.add({ path: '/media/*', status: 404 });
    await openTitlePage(device);
    await device.press('Enter');
    const message = device.page.locator(dialogSelector);
    await message.getByText('There was an error accessing this video').waitFor();
    await device.press('Enter');
    await expect.poll(device.focus).toBe(card);
    expect(await message.count()).toBe(0);
  });

  test('while the server does not respond, a film displays its last image and a message, and continues later', async () => {
    const device = await goTo('new');
    await playTitle(device);
    device.demo.world.faults.add({ path: '/media/*', delay: 600_000 });
    const video = device.page.locator('.player-picture video');
    const end = await video.evaluate((video: HTMLVideoElement) => {
      const end = video.buffered.end(0);
      video.currentTime = end - 1;
      return end;
    });
    await device.page.getByText('Trying to load the video').waitFor();
    const hasPicture = video.evaluate(({ readyState }: HTMLVideoElement) => readyState > 1);
    expect(await hasPicture).toBe(true);
    device.demo.world.faults.clear();
    expect(await waitForPlayback(device)).toBeGreaterThan(end - 2);
    expect(await device.page.locator(dialogSelector).count()).toBe(0);
  });

  test('a video whose server fails can be retried, and starts by itself once the server works', async () => {
    const device = await goTo('new', ({ demo }) =>
      demo.world.faults.add({ path: '/media/*', status: 503 }),
    );
    await openTitlePage(device);
    await device.press('Enter');
    const button = device.page.getByText(/^try again$/i);
    await button.waitFor();
    await expect.poll(() => device.page.locator(':focus').textContent()).toMatch(/^try again$/i);
    await device.press('Enter');
    await button.waitFor({ state: 'hidden' });
    await button.waitFor();
    device.demo.world.faults.clear();
    await waitForPlayback(device);
    expect(await button.count()).toBe(0);
  });

  test.each([
    ['before it starts', false],
    // The first heartbeat fails, so that the service rejects the next one, five seconds later.
    ['while it plays', true],
  ])(
    'a video that the service rejects %s is paused until the viewer leaves it',
    async (_, hasBegun) => {
      const device = await goTo('new', ({ demo }) => {
        if (hasBegun) demo.world.faults.add({ path: '/beacon', status: 503, times: 1 });
        demo.world.faults.add({ path: '/beacon', status: 409, body: { status: 409 } });
      });
      const card = await device.focus();
      await openTitlePage(device);
      await device.press('Enter');
      if (hasBegun) await waitForPlayback(device);
      await device.page.locator(dialogSelector).waitFor();
      const isReady = () => device.page.evaluate('document.querySelector("video")?.readyState > 1');
      await expect.poll(isReady).toBe(true);
      const button = await device.focus();
      expect(button).toMatch(/^(DIALOG|ALERT)/);
      await device.press('MediaPlayPause', 'ArrowUp');
      expect([await device.focus(), await videoOf(device)]).toMatchObject([
        button,
        { isPaused: true },
      ]);
      await device.press('Escape');
      await expect.poll(device.focus).toBe(card);
    },
  );

  test('a video with a single source can be reloaded after an error', async () => {
    const device = await goTo('new', async ({ page, demo }) => {
      await page.route('**/api/playback/vod/**', async (route) => {
        const response = await route.fetch();
        const { hls, dash, ...others } = await response.json();
        await route.fulfill({ response, json: { ...others, hls: hls.slice(0, 1) } });
      });
      demo.world.faults.add({ path: '/media/hls/*', status: 404 });
    });
    await openTitlePage(device);
    await device.press('Enter');
    const reload = device.page.locator(dialogSelector).getByText('Reload');
    await reload.waitFor();
    device.demo.world.faults.clear();
    await device.press('Enter');
    await waitForPlayback(device);
  });
});
