import type Hls from 'hls.js';
import type { Events } from 'hls.js';
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../../test/television';
import { openWebPlayer } from '../../../../../../test/webPlayer';

withTelevision();

/** A player, and what it has asked the service for: such as "720/25.m4s". */
async function openHls(config = {}) {
  const set = await openWebPlayer([], config);
  const { log } = set.demo.world;
  return {
    ...set,
    asked: () => log.entries.map(({ path }) => path.split('/').slice(-2).join('/')),
  };
}

test('until the first picture comes, the latest wish says where a film begins', async () => {
  const { address, load, player, position, toldOf, types } = await openHls();
  const film = address('film');
  const wishes = [
    ['HANDLER_ELEMENT_CREATED', 'seekTo', 60, 60],
    ['HANDLER_ELEMENT_CREATED', 'nudge', 10, 111],
    ['DURATION_CHANGE', 'seekTo', 0, 0],
  ] as const;
  for (const [moment, wish, seconds, begin] of wishes) {
    await player.evaluate(
      (player, [moment, wish, seconds]) => player.once(moment, () => void player[wish](seconds)),
      [moment, wish, seconds] as const,
    );
    await load(film, { startFrom: 101, autoplay: 'NO' });
    await expect.poll(position).toBe(begin);
  }

  // Who left it at its very end sees it end.
  await load(film, { startFrom: 1e6 });
  await expect.poll(types).toContain('ENDED');
  expect(await toldOf('ERROR')).toEqual([]);
});

test('a live stream begins at a date, and loads only the captions that are chosen', async () => {
  const { address, asked, load, player, seePlaying } = await openHls();
  const date = new Date(Date.now() - 3_600_000);
  expect(await load(address('hours'), { startFrom: date })).toBeUndefined();
  await seePlaying();
  // As the engine does once it finds texts within the picture.
  await player.evaluate(async (player) => {
    const texts = Object.assign(document.createElement('track'), { kind: 'captions', label: 'CC' });
    texts.track.mode = 'hidden';
    player.getHandlerElement()?.append(texts);
    await new Promise((done) => globalThis.setTimeout(done));
  });
  const standing = await player.evaluate((player) => ({
    isLive: player.getIsLive(),
    canDvr: player.getHandler().getCanDvr(),
    date: (player.getStartDate()?.getTime() ?? 0) + player.getCurrentTime() * 1000,
    texts: player.getTextTracks().map(({ lang }) => lang),
    text: player.getCurrentTextTrack(),
  }));
  expect(standing).toMatchObject({ isLive: true, canDvr: true, texts: ['en-US', 'de-DE', ''] });
  expect(standing.text).toBeUndefined();
  expect(Math.abs(standing.date - date.getTime())).toBeLessThan(10_000);

  await player.evaluate((player) => player.setCurrentTextTrack(player.getTextTracks()[1]));
  const cues = () =>
    player.evaluate((player) => {
      const { textTracks } = player.getHandlerElement() as HTMLVideoElement;
      return [...textTracks].find(({ mode }) => mode === 'showing')?.cues?.length;
    });
  await expect.poll(cues).toBeGreaterThan(0);
  expect(asked().filter((file) => file.startsWith('subtitles-en'))).toEqual([]);
});

test('a date that can be seen no more stands for the first one that can', async () => {
  const { address, load, player } = await openHls();
  expect(await load(address('live'), { startFrom: new Date(0) })).toBeUndefined();
  const [position = 0, start = 0] = await player.evaluate((player) => [
    player.getCurrentTime(),
    player.getSeekableRange().start,
  ]);
  expect(position - start).toBeLessThan(8);
});

test('a viewer who saves data gets a smaller picture, from whichever server', async () => {
  const { address, asked, load, page, player } = await openHls({
    bandwidthUsage: { defaultValue: 'DATA_SAVER', dataSaverMaxBandwidth: 400_000 },
  });
  // Each quality a second time, on the other server.
  await page.route('**/main.m3u8', async (route) => {
    const response = await route.fetch();
    const playlist = await response.text();
    const again = playlist
      .slice(playlist.indexOf('#EXT-X-STREAM-INF'))
      .replace(/^\d+/gm, (name) => address('film', 'hls-spare', name));
    await route.fulfill({ response, body: playlist + again });
  });
  const qualities = () => asked().filter((file) => /(216|432|720)\.m3u8$/.test(file));
  expect(await load(address('film'))).toBeUndefined();
  expect(await player.evaluate((player) => player.getLevelVariants())).toBe(2);
  await player.evaluate((player) => player.setCurrentLevelVariant(1));
  await expect.poll(qualities).toHaveLength(2);
  expect(await player.evaluate((player) => player.getCurrentLevelVariant())).toBe(1);
  expect(new Set(qualities().map((file) => file.split('/')[1]))).toEqual(new Set(['432.m3u8']));
});

test('what cannot be played is told of once, and plays as soon as it can', async () => {
  const { address, demo, load, page, player, seePlaying, toldOf } = await openHls();
  await page.route('**/broken.m3u8', (route) => route.fulfill({ body: 'Not a playlist' }));
  await page.route('**/hls-spare/**/0.m4s', (route) => route.fulfill({ body: 'No picture' }));
  const film = address('film');
  const folder = new URL(film).pathname.replace('main.m3u8', '');
  for (const track of ['216', '432', '720']) {
    demo.world.faults.add({ path: `${folder}${track}/*`, status: 404 });
  }
  const sources = [
    ['TOTAL_FAILURE', address('film', 'hls', 'none.m3u8')],
    ['TOTAL_FAILURE', address('film', 'hls', 'broken.m3u8')],
    ['SOURCE_ERROR', address('film', 'hls-spare')],
    ['SOURCE_ERROR', film],
  ] as const;
  for (const [, url] of sources) expect(await load(url)).toBeTypeOf('string');
  demo.world.faults.clear();
  await player.evaluate((player) => player.play());
  await seePlaying();
  expect((await toldOf('ERROR')).map(({ type }) => type)).toEqual(sources.map(([type]) => type));
});

test('a network that is gone for some seconds is waited for', async () => {
  const { address, demo, load, seePlaying, toldOf } = await openHls();
  const film = address('film');
  const folder = new URL(film).pathname.replace('main.m3u8', '');
  for (const file of ['main.m3u8', '720.m3u8', '720/0.m4s']) {
    demo.world.faults.add({ path: folder + file, drop: true, times: 1 });
  }
  expect(await load(film)).toBeUndefined();
  await seePlaying();
  expect(await toldOf('ERROR')).toEqual([]);
});

test('a film plays for who skips while its first piece is on the way', async () => {
  const { address, load, player, position } = await openWebPlayer();
  await player.evaluate((player) =>
    player.once('HANDLER_CREATED', ({ handler }) => {
      const hls = handler.getEngine() as Hls;
      const skip = () => void player.seekTo(130);
      hls.once('hlsFragLoading' as Events.FRAG_LOADING, () => void setTimeout(skip));
    }),
  );
  await load(address('film'), { startFrom: 1200, autoplay: 'NO' });
  await expect.poll(position).toBe(130);
});
