import { expect, test } from 'vitest';
import { openPlayer, playerKinds } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

const formats = ['hls', 'dash', 'hls-spare'] as const;

/** Opens a player whose stream is available on three servers, and plays the stream of the first one. */
async function openWithSpares(kind: (typeof playerKinds)[number], name: 'film' | 'liveDvr') {
  const player = await openPlayer({ kind });
  const { page, demo, streamUrl, show, getEventLog } = player;
  const uris = formats.map((format) => streamUrl(name, format));
  const showSource = (index: number) =>
    show({
      source: {
        uri: uris[index],
        contentType: formats[index] === 'dash' ? 'application/dash+xml' : 'application/x-mpegURL',
        alternatives: uris.slice(index + 1),
      },
    });
  /** Waits until the player has called this callback so many times. */
  const waitForEvents = (event: string, count: number) =>
    expect
      .poll(async () => (await getEventLog()).filter((name) => name === event).length)
      .toBe(count);
  await showSource(0);
  await waitForEvents('onLoad', 1);
  return {
    ...player,
    showSource,
    waitForEvents,
    failServer: (index: number) =>
      demo.world.faults.add({ path: `/media/${formats[index]}/*`, status: 503 }),
    /** Seeks to the end of the loaded part, so that the video soon needs new data. */
    skipLoadedPart: () =>
      page.$eval('video', (video) => {
        const { buffered, currentTime } = video;
        const ends = Array.from({ length: buffered.length }, (_, index) => buffered.end(index));
        video.currentTime = (ends.find((end) => end > currentTime) ?? currentTime) - 0.5;
      }),
  };
}

test.each(playerKinds)(
  'the %s player: a film keeps its position while one server after another fails, and stays paused if the viewer pauses it meanwhile',
  async (kind) => {
    const player = await openWithSpares(kind, 'film');
    const { demo, press, position, isPaused, seekTo, showSource, waitForEvents } = player;
    await seekTo(1200);
    await expect.poll(position).toBeGreaterThan(1200.5);
    player.failServer(0);
    await player.skipLoadedPart();
    await waitForEvents('onError', 1);

    player.failServer(1);
    const requests = demo.world.log.requestsTo('/media/dash/*').length;
    await showSource(1);
    await expect
      .poll(() => demo.world.log.requestsTo('/media/dash/*').length)
      .toBeGreaterThan(requests);
    await press('MediaPlayPause');
    await waitForEvents('onError', 2);

    await showSource(2);
    await waitForEvents('onLoad', 2);
    expect(await isPaused()).toBe(true);
    expect(await position()).toBeGreaterThan(1200);
    const progress = (await player.getEvents()).filter(({ name }) => name === 'onProgress');
    expect(progress.at(-1)?.data).toEqual({ currentTime: expect.closeTo(await position(), 0) });
  },
);

test.each(playerKinds)(
  'the %s player: a live stream watched with a delay keeps its delay when another server takes over',
  async (kind) => {
    const player = await openWithSpares(kind, 'liveDvr');
    const { position, isPaused, seekTo, showSource, waitForEvents } = player;
    const place = (await position()) - 600;
    await seekTo(place);
    await expect.poll(position).toBeGreaterThan(place + 0.5);
    player.failServer(0);
    await player.skipLoadedPart();
    await waitForEvents('onError', 1);
    await showSource(1);
    await waitForEvents('onLoad', 2);
    // Positions in the DASH stream are in seconds since 1970.
    const delay = Date.now() / 1000 - (await position());
    expect(delay).toBeGreaterThan(500);
    expect(delay).toBeLessThan(650);
    expect(await isPaused()).toBe(false);
  },
);
