/*
 * Loads videos into a player in a browser and checks how the plugins for thumbnails, chapters,
 * seek limits, replays and AirPlay behave. Each test opens its own player with just the plugins it
 * needs, given as a module and the name of its export. Functions passed to `evaluate` run inside
 * the page, so values from the test reach them only as arguments and results come back as plain
 * data.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../test/television';
import { openWebPlayer } from '../../../../../test/webPlayer';
import type { AirPlayPlugin } from './AirPlayPlugin';
import type { BifPlugin } from './BifPlugin';
import type { ReplayPlugin } from './ReplayPlugin';
import type { VelmoraVodAnnotationsPlugin } from './VelmoraVodAnnotationsPlugin';

withTelevision();

test('a film has chapters and thumbnails, which are removed with the next film', async () => {
  const { streamUrl, demo, load, page, player } = await openWebPlayer([
    ['core/plugins/BifPlugin', 'addBif'],
    ['core/plugins/VelmoraVodAnnotationsPlugin', 'addVelmoraVodAnnotations'],
  ]);
  const titles = streamUrl('film', 'texts', 'chapters.vtt');
  const thumbnails = streamUrl('film', 'texts', 'stills.vtt');
  const film = `${demo.address}/media/clips/city.mp4`;
  await load(film, { customData: { annotations: { titles, thumbnails } } });
  const chapters = () =>
    player.evaluate((player) =>
      (player.getPluginByName('annotations') as VelmoraVodAnnotationsPlugin).getAnnotations(),
    );
  // The chapters can arrive after `load` has finished, so they are polled. More than two also
  // means that `second` exists below.
  await expect.poll(async () => (await chapters()).length).toBeGreaterThan(2);
  const [opening, second] = await chapters();
  expect(opening).toMatchObject({ start: 0, label: expect.stringMatching(/\w/) });
  expect(second?.thumbnailUrl).toContain('/media/stills');

  const loadThumbnails = (previews?: string) =>
    player.evaluate(async (player, url) => {
      const plugin = player.getPluginByName('bif') as BifPlugin;
      if (url) plugin.loadBif(new Uint8Array(await (await fetch(url)).arrayBuffer()));
      const urls = [0, 1, 200].map((second) => plugin.getImageDataAtSecond(second));
      // A missing or broken image makes `decode` reject. The rejection is swallowed, so such an
      // image counts with a width of 0.
      const widths = urls.map(async (url) => {
        const image = new Image();
        image.src = url ?? '';
        await image.decode().catch(() => {});
        return image.naturalWidth;
      });
      return { urls, widths: await Promise.all(widths) };
    }, previews);
  const first = await loadThumbnails(streamUrl('film', 'texts', 'previews.bif'));
  // Seconds 0 and 1 share one thumbnail, and both calls have to return the same URL for it.
  expect(first.urls[0]).toBe(first.urls[1]);
  expect(Math.min(...first.widths)).toBeGreaterThan(0);

  await load(film);
  expect(await chapters()).toEqual([]);
  // Gives false once `fetch` rejects, as it does for an object URL that has been revoked.
  const isKept = (url = '') => fetch(url).then(Boolean, () => false);
  expect(await page.evaluate(isKept, first.urls[0])).toBe(false);
  // No file is loaded this time, so a width above 0 could only come from the previous film.
  expect((await loadThumbnails()).widths).toEqual([0, 0, 0]);
});

test('seeking in a live channel is limited to the programme until it has ended', async () => {
  const { streamUrl, load, player } = await openWebPlayer([
    ['core/plugins/SeekableRangeLimitsPlugin', 'addSeekableRangeLimits'],
  ]);
  // The programme began 10 minutes ago and lasted one minute, so it ended 9 minutes ago.
  const start = Date.now() - 600_000;
  const limits = { start, end: start + 60_000 };
  await load(streamUrl('liveDvr'), { customData: { seekableRangeLimits: limits } });
  const reached = await player.evaluate(async (player, { start, end }) => {
    const reached: number[] = [];
    // Positions are noted in seconds from the start of the programme, whatever time the stream
    // itself begins with.
    const addPosition = () =>
      reached.push(player.getCurrentTime() - player.getHandler().dateToTime(new Date(start)));
    const anHourAgo = new Date(start - 3_000_000);
    await player.seekTo(anHourAgo);
    addPosition();
    // The expected position of 60 shows that this step stops at `end`, one minute after `start`.
    await player.nudge(end - start);
    addPosition();
    await player.seekTo(0);
    addPosition();
    // Limit the seekable range to the time from now on, as if the next programme had just begun.
    const { customData } = player.getMediaInfo() ?? {};
    if (customData) customData.seekableRangeLimits = { start: Date.now() };
    await player.nudge(-10);
    await player.seekTo(anHourAgo);
    addPosition();
    return reached.map(Math.round);
  }, limits);
  expect(reached.slice(0, 2)).toEqual([0, 60]);
  // The old limits would hold both positions at 60 or less. The new limit begins about 600 seconds
  // after `start`, so 500 leaves some room.
  for (const place of reached.slice(2)) expect(place).toBeGreaterThan(500);
});

test('a replay plays beside the live video and leaves no elements behind', async () => {
  const { demo, load, page, player, position, waitForPlayback } = await openWebPlayer([
    ['core/plugins/ReplayPlugin', 'addReplay'],
  ]);
  await load(`${demo.address}/media/clips/city.mp4`, { startFrom: 8 });
  await waitForPlayback();
  // The handle keeps the array in the page, where the listener goes on filling it. Each
  // `jsonValue` call reads its current content.
  const states = await player.evaluateHandle((player) => {
    const replay = player.getPluginByName('replay') as ReplayPlugin;
    const states: [string, videos: number][] = [];
    // Only videos inside the document are counted, so the video of the replay adds to the count
    // only once it is attached.
    const recordState = () =>
      void states.push([replay.getState(), document.querySelectorAll('video').length]);
    replay.on('REPLAY_STATE_CHANGED', recordState);
    const place = document.createElement('section');
    replay.setRootElement(place);
    replay.startReplay(2, 1);
    document.body.append(place);
    // The first call came while `place` was outside the document. Both calls together may cause
    // only one run of three states.
    replay.startReplay(2, 1);
    return states;
  });
  const before = await position();
  await expect.poll(() => states.jsonValue()).toHaveLength(3);
  expect(await states.jsonValue()).toEqual([
    ['LOADING', 1],
    ['PLAYING', 2],
    ['IDLE', 1],
  ]);
  expect(await position()).toBeGreaterThan(before + 0.8);
  expect(await page.locator('section').innerHTML()).toBe('');

  const cancelled = await player.evaluate((player) => {
    const replay = player.getPluginByName('replay') as ReplayPlugin;
    replay.startReplay(-20, 30);
    const { length } = document.querySelectorAll('section > *');
    // This load fails, which doesn't matter here. The state is read without waiting, so the replay
    // has to end as soon as `load` is called.
    player.load({ source: { url: 'none' } }).catch(() => {});
    return [length, replay.getState(), document.querySelectorAll('section > *').length];
  });
  expect(cancelled).toEqual([1, 'IDLE', 0]);
});

test('AirPlay is available if the browser supports it', async () => {
  const { demo, load, page, player } = await openWebPlayer([
    ['core/plugins/AirPlayPlugin', 'addAirPlay'],
  ]);
  const film = `${demo.address}/media/clips/city.mp4`;
  const state = () =>
    player.evaluate((player) =>
      (player.getPluginByName('airPlay') as AirPlayPlugin).getAirPlayState(),
    );
  await load(film);
  expect(await state()).toBe('NOT_SUPPORTED');
  // Make the browser look like one that supports AirPlay.
  await page.evaluate(() =>
    Object.assign(HTMLVideoElement.prototype, { webkitShowPlaybackTargetPicker: () => {} }),
  );
  await load(film);
  expect(await state()).toBe('DISABLED');
  // Sends the element a plain event with the extra properties added: "playbacktargetavailability"
  // becomes "webkitplaybacktargetavailabilitychanged" with an `availability`.
  const dispatch = (type: string, more: object) =>
    player.evaluate(
      (player, [type, more]) =>
        void player
          .getHandlerElement()
          ?.dispatchEvent(Object.assign(new Event(`webkit${type}changed`), more)),
      [type, more] as const,
    );
  await dispatch('playbacktargetavailability', { availability: 'available' });
  expect(await state()).toBe('NOT_CONNECTED');
});
