import { describe, expect, test } from 'vitest';
import { begun, openPlayer, owners } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

describe.each(owners)('the player of the %s', (of) => {
  test('a film resumes where the viewer left it, and only once', async () => {
    const { address, position, reports, resume, asked } = await openPlayer({ of });
    const film = address('film');
    await resume(film, 1201);
    await expect.poll(reports).toEqual(begun);
    expect(asked().filter((path) => path.endsWith('/0.m4s'))).toEqual([]);
    await expect.poll(position).toBeGreaterThan(1202);
    await resume(film, 1201);
    expect(await position()).toBeGreaterThan(1202);
  });

  test('only a new URL loads the video again, and the same film then continues at its position', async () => {
    const { address, show, position, reports, seekTo, asked } = await openPlayer({ of });
    const uri = address('film');
    const licences = { id: '1', contentUrl: uri, licensingServerUrl: uri, croToken: 'Bearer 1' };
    const source = { uri, drm: { ...licences, drmScheme: 'widevine' as const } };
    const loads = async () => (await reports()).filter((name) => name === 'onLoad').length;
    await show({ source });
    await expect.poll(loads).toBe(1);
    await seekTo(1800);
    await show({ source, isFavourite: true });
    await expect.poll(position).toBeGreaterThan(1800.5);
    expect(asked().filter((path) => path.endsWith('main.m3u8'))).toHaveLength(1);

    await show({ source: { uri: address('film', 'hls-spare') } });
    await expect.poll(loads).toBe(2);
    expect(await position()).toBeGreaterThan(1800);
    await show({ source: { uri, id: '2' } });
    await expect.poll(loads).toBe(3);
    expect(await position()).toBeLessThan(5);
  });

  test('the client can pause a video before it has started, and a render does not change that', async () => {
    const { address, show, reports, setNativeProps, isPaused } = await openPlayer({ of });
    const source = { uri: address('film') };
    await show({ source });
    await setNativeProps({ paused: true });
    await expect.poll(reports).toEqual([...begun.slice(0, 2), 'onPlaybackRateChange 0']);
    await show({ source, isFavourite: true });
    expect(await isPaused()).toBe(true);
    await setNativeProps({ paused: false });
    await expect.poll(async () => (await reports()).at(-1)).toBe('onPlaybackRateChange 1');
    expect(await isPaused()).toBe(false);
  });

  test('controls that the client has hidden return when the property changes', async () => {
    const { page, address, load, show, setNativeProps } = await openPlayer({ of });
    const native = await load<typeof import('../uiManager')>('platform/uiManager');
    await native.evaluate(({ uiManager }) => uiManager.enableNativeDpad?.(true));
    const source = { uri: address('film') };
    const areThere = async () => (await page.$$('[data-focus-key=PLAYER_TIMELINE]')).length > 0;
    await show({ source });
    expect(await areThere()).toBe(true);
    await setNativeProps({ controls: false });
    await show({ source, isFavourite: true });
    expect(await areThere()).toBe(false);
    await show({ source, controls: false });
    await show({ source, controls: true });
    expect(await areThere()).toBe(true);
  });

  test('a logo stays in its corner in a right-to-left layout', async () => {
    const { page, address, show } = await openPlayer({ of, direction: 'rtl' });
    const metadata = {
      logoUrl: "data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 2 1'/>",
      logoPosition: 'TOP_RIGHT',
      logoStaticDimension: 'width',
      logoPlayerSizeRatio: 0.1,
    };
    await show({ source: { uri: address('film'), metadata } });
    const logo = await page.locator('.player-watermark').boundingBox();
    expect(logo).toMatchObject({ x: 1920 - 48 - 192, y: 48, width: 192 });
  });

  test('a film reports that it is about to end, ends, and can be played again', async () => {
    const { page, address, show, position, reports, seekTo } = await openPlayer({ of });
    await show({ source: { uri: address('film') } });
    await expect.poll(reports).toEqual(begun);
    await seekTo((await page.$eval('video', ({ duration }) => duration)) - 1);
    const ending = ['onVideoAboutToEnd true', 'onPlaybackRateChange 0', 'onEnd'];
    const told = async () => (await reports()).filter((name) => /End|Rate/.test(name)).slice(1);
    await expect.poll(told).toEqual(ending);
    await seekTo(0);
    await expect
      .poll(told)
      .toEqual([...ending, 'onPlaybackRateChange 1', 'onVideoAboutToEnd false']);
    expect(await position()).toBeLessThan(5);
  });

  test('a live programme can be watched from its beginning', async () => {
    const { address, show, position, reports } = await openPlayer({ of });
    const start = Date.now() - 40 * 60_000;
    await show({
      source: {
        uri: address('hours', 'dash'),
        contentType: 'application/dash+xml',
        limitedSeekableRange: { start, end: start + 60 * 60_000, seekToStart: true },
      },
    });
    await expect.poll(reports).toEqual(begun);
    // Positions in the test channel are in seconds since 1970.
    expect(Math.abs((await position()) - start / 1000)).toBeLessThan(5);
  });

  test('closed players send no requests and leave no elements, even if they had not started', async () => {
    const { page, address, show, told, asked } = await openPlayer({ of });
    const source = { uri: address('film') };
    for (let count = 0; count < 10; count++) {
      await show({ key: String(count), source });
      await page.waitForTimeout(count * 40);
    }
    await show();
    const before = await told();
    // Pending requests may still finish. A player that was still loading would then request the next
    // segment.
    await page.waitForTimeout(500);
    const requests = asked().length;
    await page.waitForTimeout(1000);
    expect(await told()).toEqual(before);
    expect(asked()).toHaveLength(requests);
    expect(before.filter(({ name }) => name === 'onError')).toEqual([]);
    expect(await page.$$('video, .player-texts')).toEqual([]);
  });

  test('a video is paused while the client is in the background', async () => {
    const { page, address, show, reports, isPaused } = await openPlayer({ of });
    await show({ source: { uri: address('film') } });
    await expect.poll(reports).toEqual(begun);
    await page.evaluate(() => {
      Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
      document.dispatchEvent(new Event('visibilitychange'));
    });
    expect(await isPaused()).toBe(true);
  });
});
