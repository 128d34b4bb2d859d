import { describe, expect, test } from 'vitest';
import { openPlayer, playerKinds, startEvents } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

describe.each(playerKinds)('the %s player', (kind) => {
  test('a film resumes where the viewer left it, and only once', async () => {
    const { streamUrl, position, getEventLog, resume, getStreamRequests } = await openPlayer({
      kind,
    });
    const film = streamUrl('film');
    await resume(film, 1201);
    await expect.poll(getEventLog).toEqual(startEvents);
    expect(getStreamRequests().filter((path) => path.endsWith('/0.m4s'))).toEqual([]);
    await expect.poll(position).toBeGreaterThan(1202);
    await resume(film, 1201);
    expect(await position()).toBeGreaterThan(1202);
  });

  test('only a new URL loads the video again, and the same film then continues at its position', async () => {
    const { streamUrl, show, position, getEventLog, seekTo, getStreamRequests } = await openPlayer({
      kind,
    });
    const uri = streamUrl('film');
    const licences = { id: '1', contentUrl: uri, licensingServerUrl: uri, croToken: 'Bearer 1' };
    const source = { uri, drm: { ...licences, drmScheme: 'widevine' as const } };
    const loads = async () => (await getEventLog()).filter((name) => name === 'onLoad').length;
    await show({ source });
    await expect.poll(loads).toBe(1);
    await seekTo(1800);
    await show({ source, isFavourite: true });
    await expect.poll(position).toBeGreaterThan(1800.5);
    expect(getStreamRequests().filter((path) => path.endsWith('main.m3u8'))).toHaveLength(1);

    await show({ source: { uri: streamUrl('film', 'hls-spare') } });
    await expect.poll(loads).toBe(2);
    expect(await position()).toBeGreaterThan(1800);
    await show({ source: { uri, id: '2' } });
    await expect.poll(loads).toBe(3);
    expect(await position()).toBeLessThan(5);
  });

  test('the client can pause a video before it has started, and a render does not change that', async () => {
    const { streamUrl, show, getEventLog, setNativeProps, isPaused } = await openPlayer({ kind });
    const source = { uri: streamUrl('film') };
    await show({ source });
    await setNativeProps({ paused: true });
    await expect.poll(getEventLog).toEqual([...startEvents.slice(0, 2), 'onPlaybackRateChange 0']);
    await show({ source, isFavourite: true });
    expect(await isPaused()).toBe(true);
    await setNativeProps({ paused: false });
    await expect.poll(async () => (await getEventLog()).at(-1)).toBe('onPlaybackRateChange 1');
    expect(await isPaused()).toBe(false);
  });

  test('controls that the client has hidden return when the property changes', async () => {
    const { page, streamUrl, load, show, setNativeProps } = await openPlayer({ kind });
    const native = await load<typeof import('../uiManager')>('platform/uiManager');
    await native.evaluate(({ uiManager }) => uiManager.enableNativeDpad?.(true));
    const source = { uri: streamUrl('film') };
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
    const { page, streamUrl, show } = await openPlayer({ kind, direction: 'rtl' });
    const metadata = {
      logoUrl: "data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 2 1'/>",
      logoPosition: 'TOP_RIGHT',
      logoStaticDimension: 'width',
      logoPlayerSizeRatio: 0.1,
    };
    await show({ source: { uri: streamUrl('film'), metadata } });
    const logo = await page.locator('.player-watermark').boundingBox();
    expect(logo).toMatchObject({ x: 1920 - 48 - 192, y: 48, width: 192 });
  });

  test('a film reports that it is about to end, ends, and can be played again', async () => {
    const { page, streamUrl, show, position, getEventLog, seekTo } = await openPlayer({ kind });
    await show({ source: { uri: streamUrl('film') } });
    await expect.poll(getEventLog).toEqual(startEvents);
    await seekTo((await page.$eval('video', ({ duration }) => duration)) - 1);
    const ending = ['onVideoAboutToEnd true', 'onPlaybackRateChange 0', 'onEnd'];
    const getEndEvents = async () =>
      (await getEventLog()).filter((name) => /End|Rate/.test(name)).slice(1);
    await expect.poll(getEndEvents).toEqual(ending);
    await seekTo(0);
    await expect
      .poll(async () => (await getEndEvents()).slice(ending.length).sort())
      .toEqual(['onPlaybackRateChange 1', 'onVideoAboutToEnd false']);
    expect(await position()).toBeLessThan(5);
  });

  test('a live programme can be watched from its beginning', async () => {
    const { streamUrl, show, position, getEventLog } = await openPlayer({ kind });
    const start = Date.now() - 40 * 60_000;
    await show({
      source: {
        uri: streamUrl('liveDvr', 'dash'),
        contentType: 'application/dash+xml',
        limitedSeekableRange: { start, end: start + 60 * 60_000, seekToStart: true },
      },
    });
    await expect.poll(getEventLog).toEqual(startEvents);
    // Positions in the test channel are in seconds since 1970.
    expect(Math.abs((await position()) - start / 1000)).toBeLessThan(5);
  });

  test('closed players send no requests and leave no elements, even if they had not started', async () => {
    const { page, streamUrl, show, getEvents, getStreamRequests } = await openPlayer({ kind });
    const source = { uri: streamUrl('film') };
    for (let count = 0; count < 10; count++) {
      await show({ key: String(count), source });
      await page.waitForTimeout(count * 40);
    }
    await show();
    const before = await getEvents();
    // Wait until pending requests have finished. After that, a closed player must not send any more.
    await page.waitForTimeout(500);
    const requests = getStreamRequests().length;
    await page.waitForTimeout(1000);
    expect(await getEvents()).toEqual(before);
    expect(getStreamRequests()).toHaveLength(requests);
    expect(before.filter(({ name }) => name === 'onError')).toEqual([]);
    expect(await page.$$('video, .player-texts')).toEqual([]);
  });

  test('a video is paused while the client is in the background', async () => {
    const { page, streamUrl, show, getEventLog, isPaused } = await openPlayer({ kind });
    await show({ source: { uri: streamUrl('film') } });
    await expect.poll(getEventLog).toEqual(startEvents);
    await page.evaluate(() => {
      Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
      document.dispatchEvent(new Event('visibilitychange'));
    });
    expect(await isPaused()).toBe(true);
  });
});
