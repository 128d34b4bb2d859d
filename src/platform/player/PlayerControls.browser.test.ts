import { expect, test } from 'vitest';
import { openPlayer } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

type Shown = Partial<Parameters<Awaited<ReturnType<typeof openPlayer>>['show']>[0]>;

/** Plays a video and lets its controls handle the arrow keys. */
async function watch(
  shown: Shown = {},
  { direction = 'ltr', place = 'film' as 'film' | 'liveDvr' } = {},
) {
  const device = await openPlayer({ direction });
  const native = await device.load<typeof import('../uiManager')>('platform/uiManager');
  const sendArrowsToControls = (toControls: boolean) =>
    native.evaluate(({ uiManager }, on) => uiManager.enableNativeDpad?.(on), toControls);
  const subtitles = ['en', 'de'].map((language) => ({
    language,
    type: 'text/vtt' as const,
    uri: device.streamUrl('film', 'texts', `subtitles-${language}.vtt`),
  }));
  const thumbnailsPreview = device.streamUrl('film', 'texts', 'previews.bif');
  const source = { uri: device.streamUrl(place), subtitles, thumbnailsPreview };
  await device.show({ ...shown, source });
  await sendArrowsToControls(true);
  await device.page.waitForFunction(() => !document.querySelector('.player-wait'));
  return {
    ...device,
    source,
    sendArrowsToControls,
    isShown: () => device.page.locator('[data-shown=true]').isVisible(),
    isPaused: () => device.page.$eval('video', ({ paused }) => paused),
    position: () => device.page.$eval('video', ({ currentTime }) => currentTime),
    /**
     * Holds a key by sending all its events at once. Returns the positions of the video and of the seek
     * bar immediately afterwards.
     */
    hold: (key: string, repeats: number) =>
      device.page.evaluate(
        ([key, repeats]) => {
          for (let count = 0; count <= repeats; count++) {
            window.dispatchEvent(new KeyboardEvent('keydown', { key, repeat: count > 0 }));
          }
          const bar = document.querySelector('[role=slider]');
          const { currentTime = 0 } = document.querySelector('video') ?? {};
          return { video: currentTime, bar: Number(bar?.ariaValueNow), text: bar?.textContent };
        },
        [key, repeats] as const,
      ),
    /** Moves the focus to a control and presses it. */
    async pressOn(key: string) {
      await device.press('ArrowDown');
      await device.page.focus(`[data-focus-key="${key}"]`);
      await device.press('Enter');
    },
    getEventData: async (name: string) =>
      (await device.getEvents()).filter((event) => event.name === name).map(({ data }) => data),
  };
}

test('any key displays hidden controls, and only select, left and right also control the video', async () => {
  const device = await watch({ overlayAutoHideTimeout: 1000 });
  for (const [key, moved, isPaused] of [
    ['ArrowUp', 0, false],
    ['ArrowDown', 0, false],
    ['ArrowRight', 10, false],
    ['Enter', 0, true],
  ] as const) {
    await expect.poll(device.isShown).toBe(false);
    const before = await device.position();
    await device.press(key);
    expect([await device.isShown(), await device.focus()]).toEqual([true, 'PLAYER_TIMELINE']);
    await expect.poll(device.position).toBeGreaterThanOrEqual(before + moved);
    expect(await device.position()).toBeLessThan(before + moved + 5);
    expect(await device.isPaused()).toBe(isPaused);
  }
});

test('in a right-to-left layout, the left key seeks forward', async () => {
  const { press, position } = await watch({}, { direction: 'rtl' });
  await press('ArrowLeft');
  await expect.poll(position).toBeGreaterThanOrEqual(10);
  await press('ArrowRight');
  await expect.poll(position).toBeLessThan(10);
});

test('the client can take the arrow keys and the focus back, while media keys still control the video', async () => {
  const { page, press, focus, sendArrowsToControls, show, source, isPaused, isShown } =
    await watch();
  await page.evaluate(() => {
    const button = Object.assign(document.createElement('button'), { textContent: 'Client' });
    button.dataset.focusKey = 'CLIENT';
    document.body.append(button);
  });
  await press('ArrowDown', 'ArrowDown');
  expect(await focus()).toBe('PLAY_PAUSE');

  await sendArrowsToControls(false);
  expect(await focus()).toBe('CLIENT');
  await press('ArrowUp', 'ArrowLeft', 'Enter');
  expect([await focus(), await isPaused()]).toEqual(['CLIENT', false]);
  await press('MediaPlayPause');
  expect([await isPaused(), await isShown()]).toEqual([true, false]);

  await sendArrowsToControls(true);
  expect(await focus()).toBe('PLAYER_TIMELINE');
  await show({ source, controls: false, mediaKeys: false });
  await press('MediaPlayPause');
  expect([await focus(), await isPaused()]).toEqual(['CLIENT', true]);
});

test('idle controls hide while the video plays, and stay while it is paused', async () => {
  const { page, press, focus, isShown } = await watch({ overlayAutoHideTimeout: 1000 });
  await press('ArrowDown', 'ArrowDown', 'Enter');
  // Wait longer than the controls stay visible while a video plays.
  await page.waitForTimeout(1300);
  expect([await isShown(), await focus()]).toEqual([true, 'PLAY_PAUSE']);
  await press('Enter');
  await expect.poll(isShown).toBe(false);
  expect(await focus()).toBe('PLAYER_TIMELINE');
});

test('a held key moves the seek bar at each step, and the video once the key is released', async () => {
  const { hold, position } = await watch();
  const held = await hold('ArrowRight', 11);
  expect(held.bar).toBe(Math.round(held.video + 120));
  expect(held.text).toMatch(/^2:\d\d/);
  await expect.poll(position).toBeGreaterThanOrEqual(held.video + 120);
});

test('while the viewer seeks, the thumbnail of the position is displayed above the seek bar', async () => {
  const { page, hold, source } = await watch();
  const file = Buffer.from(await (await fetch(source.thumbnailsPreview)).arrayBuffer());
  const preview = page.locator('[data-previewed=true] .player-preview');
  expect(await preview.count()).toBe(0);

  const { bar } = await hold('ArrowRight', 100);
  await preview.waitFor();
  const seen = await preview.locator('img').evaluate(async (picture: HTMLImageElement) => {
    await picture.decode();
    return [...new Uint8Array(await (await fetch(picture.src)).arrayBuffer())];
  });
  const entry = 64 + 8 * Math.floor((bar * 1000) / file.readUInt32LE(16));
  const picture = file.subarray(file.readUInt32LE(entry + 4), file.readUInt32LE(entry + 12));
  expect(picture.equals(Buffer.from(seen))).toBe(true);
  await preview.waitFor({ state: 'detached' });
});

test.each([
  ['ltr', 'ArrowRight', [0, 1]],
  ['rtl', 'ArrowLeft', [1, 0]],
])('in %s, the thumbnail stays between the ends of the seek bar', async (direction, key, ends) => {
  const { page, hold } = await watch({}, { direction });
  /** Measures the thumbnail in the page itself, because the thumbnail disappears after a moment. */
  const getThumbnailPosition = () =>
    page.evaluate(async () => {
      const boxOf = (selector: string) => document.querySelector(selector)?.getBoundingClientRect();
      for (;;) {
        const picture = boxOf('[data-previewed=true] .player-preview');
        const bar = boxOf('.player-seek-bar');
        if (picture && bar) return (picture.x - bar.x) / (bar.width - picture.width);
        await new Promise(requestAnimationFrame);
      }
    });
  for (const [number, end] of ends.entries()) {
    const [place] = await Promise.all([getThumbnailPosition(), hold(key, number * 300)]);
    expect(place).toBeCloseTo(end);
    await page.waitForSelector('[data-previewed=true]', { state: 'detached' });
  }
});

test('languages are selected in a menu, which the back key closes without reaching the client', async () => {
  const { page, press, pressOn, focus, load, getEventData } = await watch();
  const remote = await load<typeof import('../remote')>('platform/remote');
  await remote.evaluate(({ onBackKey }) => {
    onBackKey(() => {
      document.title = 'left';
      return true;
    });
  });
  const chosen = () =>
    page.$$eval('[aria-checked=true]', (tracks) => tracks.map((track) => track.textContent));

  await pressOn('PLAYER_CONTROL_LANGUAGE');
  expect(await chosen()).toEqual(['English', '']);
  await press('ArrowDown', 'Enter');
  await expect.poll(chosen).toEqual(['Deutsch', '']);
  await press('ArrowRight', 'ArrowDown', 'Enter');
  await expect.poll(chosen).toEqual(['Deutsch', 'English']);
  await press('ArrowUp', 'Enter');
  await expect.poll(chosen).toEqual(['Deutsch', '']);
  expect(await getEventData('onSubtitleTrackChanged')).toEqual([
    { nativeEvent: { language: 'en' } },
    { nativeEvent: { language: '' } },
  ]);

  // Move left from the last subtitles. The list of audio tracks is shorter and has no entry beside
  // them.
  await press('ArrowDown', 'ArrowDown', 'ArrowLeft');
  expect(await focus()).toBe('AUDIO_TRACK_SELECTION-1');

  await press('Escape');
  expect([await focus(), await page.title()]).toEqual(['PLAYER_CONTROL_LANGUAGE', '']);
  await press('Escape');
  expect(await page.title()).toBe('left');
});

test('each button of the client calls its callback once', async () => {
  const buttons = { annotations: true, epg: true, favourite: true, stats: true, watchlist: true };
  const { pressOn, getEvents } = await watch({ buttons });
  for (const key of ['CALENDAR', 'SUBEVENTS', 'ANNOTATION', 'FAVOURITE', 'WATCHLIST']) {
    await pressOn(`PLAYER_CONTROL_${key}`);
  }
  const presses = (await getEvents()).map(({ name }) => name).filter((name) => /Click$/.test(name));
  expect(presses).toEqual([
    'onEpgIconClick',
    'onStatsIconClick',
    'onAnnotationsButtonClick',
    'onFavouriteButtonClick',
    'onWatchlistButtonClick',
  ]);
});

test('the row of related videos opens at the next one, unless the client opens a page for them', async () => {
  const items = ['a', 'b', 'c', 'd'].map((id) => ({ id, type: 'VOD', title: id }));
  const { press, pressOn, focus, getEventData, testPage } = await watch({
    relatedVideos: { items, headIndex: 1 },
  });
  await pressOn('PLAYER_CONTROL_NEXT');
  expect(await focus()).toBe('PLAYER_VIDEO-b');
  await press('ArrowRight', 'Enter');
  expect(await getEventData('onRelatedVideoClicked')).toEqual([{ id: 'c', type: 'VOD' }]);

  await testPage.evaluate(
    ({ show }, items) =>
      show({
        source: {},
        relatedVideos: { items, headIndex: 1 },
        onRelatedVideosIconClicked: () => true,
      }),
    items,
  );
  await pressOn('PLAYER_CONTROL_NEXT');
  expect(await focus()).toBe('PLAYER_CONTROL_NEXT');
});

test('a viewer who is behind a live stream can return to it with a button', async () => {
  const { page, press, pressOn, position } = await watch({}, { place: 'liveDvr' });
  const goLive = page.locator('[data-focus-key=PLAYER_GO_LIVE]');
  const badge = page.getByText('Live', { exact: true });
  expect([await goLive.count(), await badge.count()]).toEqual([0, 1]);
  const live = await position();
  await press('ArrowLeft', 'ArrowLeft', 'ArrowLeft');
  await goLive.waitFor();
  expect(await badge.count()).toBe(0);
  await expect.poll(position).toBeLessThan(live - 20);
  await pressOn('PLAYER_GO_LIVE');
  await goLive.waitFor({ state: 'detached' });
  expect(await position()).toBeGreaterThan(live - 10);
});

test.each(['ltr', 'rtl'])(
  'the badge "Live" has a distance from the times, even if the browser supports no gaps (%s)',
  async (direction) => {
    const { page, show, source } = await watch({}, { direction, place: 'liveDvr' });
    await page.addStyleTag({ content: '* { gap: 0 !important }' });
    const now = Date.now();
    await show({ source, nowPlaying: { startDate: now, endDate: now + 3_600_000 } });
    const distance = await page.locator('.player-title strong').evaluate((badge) => {
      const times = document.createRange();
      times.selectNode(badge.nextSibling as Node);
      const [first, second] = [badge, times]
        .map((part) => part.getBoundingClientRect())
        .sort((one, other) => one.left - other.left);
      return (second?.left ?? 0) - (first?.right ?? 0);
    });
    expect(distance).toBeGreaterThan(10);
  },
);
