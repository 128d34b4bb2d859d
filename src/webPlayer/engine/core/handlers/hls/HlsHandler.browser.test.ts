import type Hls from 'hls.js';
import type { Events } from 'hls.js';
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../../test/television';
import { openWebPlayer } from '../../../../../../test/webPlayer';

withTelevision();

/**
 * Opens a player. `requested` returns the end of each path that the page has requested, such as
 * "720/25.m4s".
 */
async function openHls(config = {}) {
  const device = await openWebPlayer([], config);
  const { log } = device.demo.world;
  return {
    ...device,
    requested: () => log.entries.map(({ path }) => path.split('/').slice(-2).join('/')),
  };
}

test('a seek before the first frame changes where a film begins', async () => {
  const { streamUrl, load, player, position, getEvents, getEventTypes } = await openHls();
  const film = streamUrl('film');
  const commands = [
    ['HANDLER_ELEMENT_CREATED', 'seekTo', 60, 60],
    ['HANDLER_ELEMENT_CREATED', 'nudge', 10, 111],
    ['DURATION_CHANGE', 'seekTo', 0, 0],
  ] as const;
  for (const [moment, command, seconds, begin] of commands) {
    await player.evaluate(
      (player, [moment, command, seconds]) =>
        player.once(moment, () => void player[command](seconds)),
      [moment, command, seconds] as const,
    );
    await load(film, { startFrom: 101, autoplay: 'NO' });
    await expect.poll(position).toBe(begin);
  }

  // Start after the end, like a viewer who continues a film that they left at its very end. The player
  // must emit `ENDED` again.
  await load(film, { startFrom: 1e6 });
  await expect.poll(getEventTypes).toContain('ENDED');
  expect(await getEvents('ERROR')).toEqual([]);
});

test('a live stream begins at a date, and loads only the captions that are chosen', async () => {
  const { streamUrl, requested, load, player, waitForPlayback } = await openHls();
  const date = new Date(Date.now() - 3_600_000);
  expect(await load(streamUrl('liveDvr'), { startFrom: date })).toBeUndefined();
  await waitForPlayback();
  // Add a captions track like hls.js does when it finds captions inside the video.
  await player.evaluate(async (player) => {
    const texts = Object.assign(document.createElement('track'), { kind: 'captions', label: 'CC' });
    texts.track.mode = 'hidden';
    player.getHandlerElement()?.append(texts);
    await new Promise((done) => globalThis.setTimeout(done));
  });
  const state = await player.evaluate((player) => ({
    isLive: player.getIsLive(),
    canDvr: player.getHandler().getCanDvr(),
    date: (player.getStartDate()?.getTime() ?? 0) + player.getCurrentTime() * 1000,
    texts: player.getTextTracks().map(({ lang }) => lang),
    text: player.getCurrentTextTrack(),
  }));
  expect(state).toMatchObject({ isLive: true, canDvr: true, texts: ['en-US', 'de-DE', ''] });
  expect(state.text).toBeUndefined();
  expect(Math.abs(state.date - date.getTime())).toBeLessThan(10_000);

  await player.evaluate((player) => player.setCurrentTextTrack(player.getTextTracks()[1]));
  const cues = () =>
    player.evaluate((player) => {
      const { textTracks } = player.getHandlerElement() as HTMLVideoElement;
      return [...textTracks].find(({ mode }) => mode === 'showing')?.cues?.length;
    });
  await expect.poll(cues).toBeGreaterThan(0);
  expect(requested().filter((file) => file.startsWith('subtitles-en'))).toEqual([]);
});

test('a start date before the seekable range starts a stream at its oldest segment', async () => {
  const { streamUrl, load, player } = await openHls();
  expect(await load(streamUrl('live'), { startFrom: new Date(0) })).toBeUndefined();
  const [position = 0, start = 0] = await player.evaluate((player) => [
    player.getCurrentTime(),
    player.getSeekableRange().start,
  ]);
  expect(position - start).toBeLessThan(8);
});

test('saving data limits the quality on each server', async () => {
  const { streamUrl, requested, load, page, player } = await openHls({
    bandwidthUsage: { defaultValue: 'DATA_SAVER', dataSaverMaxBandwidth: 400_000 },
  });
  // Offer each quality a second time, on another server.
  await page.route('**/main.m3u8', async (route) => {
    const response = await route.fetch();
    const playlist = await response.text();
    const again = playlist
      .slice(playlist.indexOf('#EXT-X-STREAM-INF'))
      .replace(/^\d+/gm, (name) => streamUrl('film', 'hls-spare', name));
    await route.fulfill({ response, body: playlist + again });
  });
  const qualities = () => requested().filter((file) => /(216|432|720)\.m3u8$/.test(file));
  expect(await load(streamUrl('film'))).toBeUndefined();
  expect(await player.evaluate((player) => player.getLevelVariants())).toBe(2);
  await player.evaluate((player) => player.setCurrentLevelVariant(1));
  await expect.poll(qualities).toHaveLength(2);
  expect(await player.evaluate((player) => player.getCurrentLevelVariant())).toBe(1);
  expect(new Set(qualities().map((file) => file.split('/')[1]))).toEqual(new Set(['432.m3u8']));
});

test('a source that fails is reported once, and plays when it works again', async () => {
  const { streamUrl, demo, load, page, player, waitForPlayback, getEvents } = await openHls();
  await page.route('**/broken.m3u8', (route) => route.fulfill({ body: 'Not a playlist' }));
  await page.route('**/hls-spare/**/0.m4s', (route) => route.fulfill({ body: 'No picture' }));
  const film = streamUrl('film');
  const folder = new URL(film).pathname.replace('main.m3u8', '');
  for (const track of ['216', '432', '720']) {
    demo.world.faults.add({ path: `${folder}${track}/*`, status: 404 });
  }
  const sources = [
    ['TOTAL_FAILURE', streamUrl('film', 'hls', 'none.m3u8')],
    ['TOTAL_FAILURE', streamUrl('film', 'hls', 'broken.m3u8')],
    ['SOURCE_ERROR', streamUrl('film', 'hls-spare')],
    ['SOURCE_ERROR', film],
  ] as const;
  for (const [, url] of sources) expect(await load(url)).toBeTypeOf('string');
  demo.world.faults.clear();
  await player.evaluate((player) => player.play());
  await waitForPlayback();
  expect((await getEvents('ERROR')).map(({ type }) => type)).toEqual(sources.map(([type]) => type));
});

test('a film survives a short failure of the network', async () => {
  const { streamUrl, demo, load, waitForPlayback, getEvents } = await openHls();
  const film = streamUrl('film');
  const folder = new URL(film).pathname.replace('main.m3u8', '');
  for (const file of ['main.m3u8', '720.m3u8', '720/0.m4s']) {
    demo.world.faults.add({ path: folder + file, drop: true, times: 1 });
  }
  expect(await load(film)).toBeUndefined();
  await waitForPlayback();
  expect(await getEvents('ERROR')).toEqual([]);
});

test('a film whose first segments fail begins once they load, even if they load slowly', async () => {
  const { streamUrl, load, page, waitForPlayback } = await openHls();
  // Time after which the first request for each file fails, in milliseconds. The audio fails last: hls.js then stops
  // loading while it requests the playlist of another quality.
  const failures = new Map([
    ['720/300.m4s', 0],
    ['720/init.mp4', 50],
    ['en/300.m4s', 50],
    ['en/init.mp4', 100],
  ]);
  await page.route('**/*.m3u8', async (route) => {
    await page.waitForTimeout(200);
    return route.continue();
  });
  await page.route(/(300\.m4s|init\.mp4)$/, async (route) => {
    const file = route.request().url().split('/').slice(-2).join('/');
    const delay = failures.get(file);
    failures.delete(file);
    await page.waitForTimeout(delay ?? 300);
    return delay === undefined ? route.continue() : route.abort();
  });
  expect(await load(streamUrl('film'), { startFrom: 1200 })).toBeUndefined();
  await waitForPlayback();
});

test('a live stream watched with a delay keeps its delay while its server fails', async () => {
  const { streamUrl, demo, requested, load, player, position, waitForPlayback } = await openHls();
  await load(streamUrl('liveDvr'), { startFrom: new Date(Date.now() - 300_000) });
  await waitForPlayback();
  const place = await position();
  // Don't let hls.js retry playlists itself, so that the handler has to continue sooner.
  await player.evaluate((player) => {
    const { errorRetry } = (player.getHandler().getEngine() as Hls).config.playlistLoadPolicy
      .default;
    if (errorRetry) errorRetry.maxNumRetry = 0;
  });
  const countPlaylists = () => requested().filter((file) => file.endsWith('.m3u8')).length;
  const count = countPlaylists();
  demo.world.faults.add({ path: '/media/*', status: 503 });
  await expect.poll(countPlaylists).toBeGreaterThan(count + 7);
  demo.world.faults.clear();
  // Watch on until the player has loaded further segments.
  const end = (await position()) + 5;
  await expect.poll(position).toBeGreaterThan(end);
  expect(await position()).toBeLessThan(place + 60);
});

test('a film plays if the viewer seeks while its first segment loads', async () => {
  const { streamUrl, load, player, position } = await openWebPlayer();
  await player.evaluate((player) =>
    player.once('HANDLER_CREATED', ({ handler }) => {
      const hls = handler.getEngine() as Hls;
      const skip = () => void player.seekTo(130);
      hls.once('hlsFragLoading' as Events.FRAG_LOADING, () => void setTimeout(skip));
    }),
  );
  await load(streamUrl('film'), { startFrom: 1200, autoplay: 'NO' });
  await expect.poll(position).toBe(130);
});
