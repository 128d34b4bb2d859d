import { expect, test } from 'vitest';
import { openPlayer } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

type Shown = Partial<Parameters<Awaited<ReturnType<typeof openPlayer>>['show']>[0]>;

/** A video that plays, with the arrows in the hands of its controls. */
async function watch(
  shown: Shown = {},
  { direction = 'ltr', place = 'film' as 'film' | 'hours' } = {},
) {
  const set = await openPlayer({ direction });
  const native = await set.load<typeof import('../uiManager')>('platform/uiManager');
  const giveArrows = (toControls: boolean) =>
    native.evaluate(({ uiManager }, on) => uiManager.enableNativeDpad?.(on), toControls);
  const subtitles = ['en', 'de'].map((language) => ({
    language,
    type: 'text/vtt' as const,
    uri: set.address('film', 'texts', `subtitles-${language}.vtt`),
  }));
  const thumbnailsPreview = set.address('film', 'texts', 'previews.bif');
  const source = { uri: set.address(place), subtitles, thumbnailsPreview };
  await set.show({ ...shown, source });
  await giveArrows(true);
  await set.page.waitForFunction(() => !document.querySelector('.player-wait'));
  return {
    ...set,
    source,
    giveArrows,
    isShown: () => set.page.locator('[data-shown=true]').isVisible(),
    isPaused: () => set.page.$eval('video', ({ paused }) => paused),
    position: () => set.page.$eval('video', ({ currentTime }) => currentTime),
    /** All at once, since the video follows after a moment; tells what is seen until then. */
    hold: (key: string, repeats: number) =>
      set.page.evaluate(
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
    /** Leads the focus to a control and presses it. */
    async pressOn(key: string) {
      await set.press('ArrowDown');
      await set.page.focus(`[data-focus-key="${key}"]`);
      await set.press('Enter');
    },
    reports: async (name: string) =>
      (await set.told()).filter((told) => told.name === name).map(({ report }) => report),
  };
}

test('hidden controls come with a key, and only select and the arrows to the side do more', async () => {
  const set = await watch({ overlayAutoHideTimeout: 1000 });
  for (const [key, moved, isPaused] of [
    ['ArrowUp', 0, false],
    ['ArrowDown', 0, false],
    ['ArrowRight', 10, false],
    ['Enter', 0, true],
  ] as const) {
    await expect.poll(set.isShown).toBe(false);
    const before = await set.position();
    await set.press(key);
    expect([await set.isShown(), await set.focus()]).toEqual([true, 'PLAYER_TIMELINE']);
    await expect.poll(set.position).toBeGreaterThanOrEqual(before + moved);
    expect(await set.position()).toBeLessThan(before + moved + 5);
    expect(await set.isPaused()).toBe(isPaused);
  }
});

test('in a layout from right to left the left key goes forward', async () => {
  const { press, position } = await watch({}, { direction: 'rtl' });
  await press('ArrowLeft');
  await expect.poll(position).toBeGreaterThanOrEqual(10);
  await press('ArrowRight');
  await expect.poll(position).toBeLessThan(10);
});

test('the client gets the arrows and its focus back, while the media keys stay', async () => {
  const { page, press, focus, giveArrows, show, source, isPaused, isShown } = await watch();
  await page.evaluate(() => {
    const button = Object.assign(document.createElement('button'), { textContent: 'Client' });
    button.dataset.focusKey = 'CLIENT';
    document.body.append(button);
  });
  await press('ArrowDown', 'ArrowDown');
  expect(await focus()).toBe('PLAY_PAUSE');

  await giveArrows(false);
  expect(await focus()).toBe('CLIENT');
  await press('ArrowUp', 'ArrowLeft', 'Enter');
  expect([await focus(), await isPaused()]).toEqual(['CLIENT', false]);
  await press('MediaPlayPause');
  expect([await isPaused(), await isShown()]).toEqual([true, false]);

  await giveArrows(true);
  expect(await focus()).toBe('PLAYER_TIMELINE');
  await show({ source, controls: false, mediaKeys: false });
  await press('MediaPlayPause');
  expect([await focus(), await isPaused()]).toEqual(['CLIENT', true]);
});

test('idle controls hide while the video plays, and stay while it is paused', async () => {
  const { page, press, focus, isShown } = await watch({ overlayAutoHideTimeout: 1000 });
  await press('ArrowDown', 'ArrowDown', 'Enter');
  // Longer than idle ones are shown.
  await page.waitForTimeout(1300);
  expect([await isShown(), await focus()]).toEqual([true, 'PLAY_PAUSE']);
  await press('Enter');
  await expect.poll(isShown).toBe(false);
  expect(await focus()).toBe('PLAYER_TIMELINE');
});

test('a held key moves the bar at each step, and the video once it rests', async () => {
  const { hold, position } = await watch();
  const held = await hold('ArrowRight', 11);
  expect(held.bar).toBe(Math.round(held.video + 120));
  expect(held.text).toMatch(/^2:\d\d/);
  await expect.poll(position).toBeGreaterThanOrEqual(held.video + 120);
});

test('while the viewer jumps, the picture of the place stands above the bar', async () => {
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
])('in %s, that picture stays between the ends of the bar', async (direction, key, ends) => {
  const { page, hold } = await watch({}, { direction });
  /** In the page, since the picture goes as soon as the video follows. */
  const placeOfPicture = () =>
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
    const [place] = await Promise.all([placeOfPicture(), hold(key, number * 300)]);
    expect(place).toBeCloseTo(end);
    await page.waitForSelector('[data-previewed=true]', { state: 'detached' });
  }
});

test('languages are chosen in a menu, which the back key closes before the client hears it', async () => {
  const { page, press, pressOn, focus, load, reports } = await watch();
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
  expect(await reports('onSubtitleTrackChanged')).toEqual([
    { nativeEvent: { language: 'en' } },
    { nativeEvent: { language: '' } },
  ]);

  // The last one has no neighbour in the shorter list.
  await press('ArrowDown', 'ArrowDown', 'ArrowLeft');
  expect(await focus()).toBe('AUDIO_TRACK_SELECTION-1');

  await press('Escape');
  expect([await focus(), await page.title()]).toEqual(['PLAYER_CONTROL_LANGUAGE', '']);
  await press('Escape');
  expect(await page.title()).toBe('left');
});

test('each button of the client tells it once', async () => {
  const buttons = { annotations: true, epg: true, favourite: true, stats: true, watchlist: true };
  const { pressOn, told } = await watch({ buttons });
  for (const key of ['CALENDAR', 'SUBEVENTS', 'ANNOTATION', 'FAVOURITE', 'WATCHLIST']) {
    await pressOn(`PLAYER_CONTROL_${key}`);
  }
  const presses = (await told()).map(({ name }) => name).filter((name) => /Click$/.test(name));
  expect(presses).toEqual([
    'onEpgIconClick',
    'onStatsIconClick',
    'onAnnotationsButtonClick',
    'onFavouriteButtonClick',
    'onWatchlistButtonClick',
  ]);
});

test('more videos open beside the next one, unless the client has a page for them', async () => {
  const items = ['a', 'b', 'c', 'd'].map((id) => ({ id, type: 'VOD', title: id }));
  const { press, pressOn, focus, reports, scene } = await watch({
    relatedVideos: { items, headIndex: 1 },
  });
  await pressOn('PLAYER_CONTROL_NEXT');
  expect(await focus()).toBe('PLAYER_VIDEO-b');
  await press('ArrowRight', 'Enter');
  expect(await reports('onRelatedVideoClicked')).toEqual([{ id: 'c', type: 'VOD' }]);

  await scene.evaluate(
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

test('behind what is on air, a button leads back to it', async () => {
  const { page, press, pressOn, position } = await watch({}, { place: 'hours' });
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
