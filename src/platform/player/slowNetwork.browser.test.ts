import { expect, test } from 'vitest';
import { audioTracks, videoTracks } from '../../../demo/media/clips';
import { openPlayer, playerKinds, startEvents } from '../../../test/player';
import { withTelevision } from '../../../test/television';
import type { NativeVideoSource } from './contract';

withTelevision();

test('seeking loses no part of a video while the playlist of a better quality is loading', async () => {
  const { page, demo, streamUrl, load } = await openPlayer();
  const uri = streamUrl('film');
  const { pathname } = new URL('720.m3u8', uri);
  demo.world.faults.add({ path: pathname, delay: 1500 });
  const better = page.waitForRequest((request) => request.url().endsWith(pathname));
  const module = await load<typeof import('./engine')>('platform/player/engine');
  await module.evaluate(async ({ createEngine, loadSource }, uri) => {
    const video = document.createElement('video');
    const texts = document.createElement('div');
    document.body.append(video, texts);
    const engine = await createEngine(video, texts, () => {});
    // Start with a low quality, so that the engine has to switch to a better one during the test.
    engine.configure({ abr: { defaultBandwidthEstimate: 200_000 } });
    const source = { uri, preferredAudioTracks: [], limitedSeekableRange: {} };
    await loadSource(engine, source as unknown as NativeVideoSource, {});
    // Switch soon: the engine needs much data to measure the speed of the network itself.
    engine.configure({ abr: { defaultBandwidthEstimate: 20_000_000 } });
    video.play();
  }, uri);
  await better;
  const jumpTo = (currentTime: number) =>
    page.$eval('video', (video, place) => void Object.assign(video, place), { currentTime });
  await jumpTo(1201);
  // Wait until the engine has requested data for this position. Otherwise the next seek would have
  // nothing to interrupt.
  await page.waitForTimeout(300);
  await jumpTo(1231);
  /** Returns the position up to which the video is loaded without a gap, in seconds. */
  const end = () => page.$eval('video', ({ buffered }) => buffered.length && buffered.end(0));
  await expect.poll(end).toBeGreaterThan(1255);
});

test.each(playerKinds)(
  'the %s player: a video that stops is loaded again and continues at the same position',
  async (kind) => {
    const device = await openPlayer({ kind, hasFakeClock: true });
    const { page, demo, streamUrl, show, position, getEventLog, seekTo } = device;
    const uri = streamUrl('film');
    await show({ source: { uri } });
    await expect.poll(getEventLog).toEqual(startEvents);
    const { pathname } = new URL('720/300.m4s', uri);
    demo.world.faults.add({ path: pathname, delay: 60_000, times: 1 });
    await seekTo(1200.5);
    await expect.poll(() => demo.world.log.requestsTo(pathname).length).toBe(1);
    await expect.poll(getEventLog).toContain('onBuffer');
    await page.clock.fastForward(6000);
    await expect.poll(position).toBeGreaterThan(1201);
    expect(await position()).toBeLessThan(1204);
    expect(await getEventLog()).not.toContain('onError');
  },
);

test.each(playerKinds)(
  'the %s player: without a network, the player displays a message, accepts keys and continues later',
  async (kind) => {
    const device = await openPlayer({ kind, hasFakeClock: true });
    const { context, page, streamUrl, show, position, isPaused, press, getEventLog, seekTo } =
      device;
    await show({ source: { uri: streamUrl('film') } });
    await expect.poll(getEventLog).toEqual(startEvents);
    const message = page.getByText('Please connect to the internet');
    await context.setOffline(true);
    await seekTo(1200);
    await message.waitFor();
    // Wait longer than the player does before it loads a stalled video again.
    await page.clock.fastForward(7000);
    await page.evaluate(() => {
      const key = 'MediaFastForward';
      for (const _ of [1, 2]) window.dispatchEvent(new KeyboardEvent('keydown', { key }));
    });
    await press('MediaPlayPause');
    await expect.poll(position).toBeGreaterThanOrEqual(1220);
    await context.setOffline(false);
    await expect.poll(() => page.$eval('video', ({ readyState }) => readyState)).toBe(4);
    expect(await isPaused()).toBe(true);
    await press('MediaPlayPause');
    await expect.poll(position).toBeGreaterThan(1220.5);
    expect(await message.count()).toBe(0);
    expect(await getEventLog()).not.toContain('onError');
  },
);

test.each(playerKinds)(
  'the %s player: an error is reported if the server rejects the rest of a video',
  async (kind) => {
    const { demo, streamUrl, show, getEventLog, seekTo } = await openPlayer({ kind });
    const uri = streamUrl('film');
    await show({ source: { uri } });
    await expect.poll(getEventLog).toEqual(startEvents);
    for (const quality of Object.keys(videoTracks)) {
      demo.world.faults.add({ path: new URL(`${quality}/*`, uri).pathname, status: 404 });
    }
    await seekTo(1200);
    await expect.poll(getEventLog).toContain('onError');
  },
);

test.each(
  playerKinds.flatMap((kind) =>
    (['hls', 'dash'] as const).map((format) => [kind, format] as const),
  ),
)(
  'the %s player sends few requests for a film in %s while its server fails, and continues although its manifest still fails',
  async (kind, format) => {
    const device = await openPlayer({ kind, hasFakeClock: true });
    const { page, demo, streamUrl, getStreamRequests, show, position, getEventLog, seekTo } =
      device;
    const contentType = format === 'dash' ? 'application/dash+xml' : 'application/x-mpegURL';
    const uri = streamUrl('film', format);
    await show({ source: { uri, contentType } });
    await expect.poll(getEventLog).toEqual(startEvents);
    demo.world.faults.add({ path: '/media/*', status: 503 });
    await seekTo(1200);
    await page.getByText('Trying to load the video').waitFor();
    await page.clock.fastForward(10_000);
    const countRequestsIn3Seconds = async () => {
      const before = getStreamRequests().length;
      await page.waitForTimeout(3000);
      return getStreamRequests().length - before;
    };
    // Check repeatedly: an engine first finishes the attempts that it has begun.
    await expect.poll(countRequestsIn3Seconds).toBeLessThan(4);
    demo.world.faults.clear();
    demo.world.faults.add({ path: new URL(uri).pathname, status: 503 });
    await expect.poll(position).toBeGreaterThan(1200.5);
    expect(await getEventLog()).not.toContain('onError');
  },
);

test.each(playerKinds)(
  'the %s player: a film starts by itself once its server works, even if responses to HEAD are unreadable',
  async (kind) => {
    const { page, demo, streamUrl, show, getEventLog } = await openPlayer({ kind });
    await page.route('**/media/**', (route) =>
      route.request().method() === 'HEAD' ? route.abort() : route.continue(),
    );
    demo.world.faults.add({ path: '/media/*', status: 503 });
    await show({ source: { uri: streamUrl('film') } });
    await page.getByText('Trying to load the video').waitFor();
    demo.world.faults.clear();
    await expect.poll(getEventLog).toEqual(['onInterruption', ...startEvents]);
  },
);

test.each(playerKinds)(
  'the %s player: without another source, a film waits for a server that only sends playlists',
  async (kind) => {
    const device = await openPlayer({ kind, hasFakeClock: true });
    const { page, demo, streamUrl, show, position, getEventLog, seekTo } = device;
    const uri = streamUrl('film');
    await show({ source: { uri } });
    await expect.poll(getEventLog).toEqual(startEvents);
    for (const track of Object.keys({ ...videoTracks, ...audioTracks })) {
      demo.world.faults.add({ path: new URL(`${track}/*`, uri).pathname, status: 503 });
    }
    await seekTo(1200);
    await page.getByText('Trying to load the video').waitFor();
    // Let the player load the film again several times.
    for (let time = 0; time < 60_000; time += 5000) {
      await page.clock.fastForward(5000);
      await page.waitForTimeout(300);
    }
    demo.world.faults.clear();
    await expect.poll(position).toBeGreaterThan(1200.5);
    expect(await getEventLog()).not.toContain('onError');
  },
);

test.each(playerKinds)(
  'the %s player: another source is only tried if its server answers',
  async (kind) => {
    const { page, demo, streamUrl, show, getEventLog } = await openPlayer({ kind });
    const alternatives = [streamUrl('film', 'hls-spare')];
    demo.world.faults.add({ path: '/media/*', drop: true });
    await show({ source: { uri: streamUrl('film'), alternatives } });
    const message = page.getByText('Trying to load the video');
    await message.waitFor();
    expect(await getEventLog()).toEqual(['onInterruption']);
    demo.world.faults.clear();
    demo.world.faults.add({ path: '/media/hls/*', status: 503 });
    await expect.poll(getEventLog).toEqual(['onInterruption', 'onError']);
    // The message stays, because the viewer is still waiting for the video.
    expect(await message.count()).toBe(1);
    await show({ source: { uri: alternatives[0] } });
    await expect.poll(getEventLog).toEqual(['onInterruption', 'onError', ...startEvents]);
  },
);

test('a stream plays even if its engine takes long to load', async () => {
  const { page, streamUrl, show, getEventLog } = await openPlayer({ kind: 'web' });
  await page.route(/assets.dash/, async (route) => {
    await page.evaluate(() => {
      const { now } = Date;
      Date.now = () => now() + 10_000;
    });
    await route.continue();
  });
  await show({ source: { uri: streamUrl('film', 'dash'), contentType: 'application/dash+xml' } });
  await expect.poll(getEventLog).toEqual(startEvents);
});

test('a viewer who watches with a delay stays there if a quality fails during an update', async () => {
  const { demo, streamUrl, show, position, getEventLog, seekTo } = await openPlayer();
  const uri = streamUrl('liveDvr');
  const limitedSeekableRange = { start: Date.now() - 300 * 60_000, seekToStart: true };
  await show({ source: { uri, limitedSeekableRange } });
  await expect.poll(getEventLog).toEqual(startEvents);
  const place = (await position()) + 120;
  const pathOf = (file: string) => new URL(file, uri).pathname;
  // The update arrives while the playlists of another quality are loading.
  for (const track of [...Object.keys(videoTracks), 'en']) {
    demo.world.faults.add({ path: pathOf(`${track}.m3u8`), delay: 2000 });
  }
  const countUpdates = () => demo.world.log.requestsTo(pathOf('720.m3u8')).length;
  const updates = countUpdates();
  await expect.poll(countUpdates).toBeGreaterThan(updates);
  demo.world.faults.add({ path: pathOf('720/*'), status: 503 });
  await seekTo(place);
  await expect.poll(position).toBeGreaterThan(place + 1);
  expect(await position()).toBeLessThan(place + 60);
});
